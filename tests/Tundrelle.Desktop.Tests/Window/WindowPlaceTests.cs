using System.Text;
using Microsoft.Xna.Framework;
using Tundrelle.Desktop.Window;
using Tundrelle.Engine.Storage;
using Tundrelle.Game.Accounts.Legal;

namespace Tundrelle.Desktop.Tests.Window;

public sealed class WindowPlaceTests
{
    /// <summary>A large screen with a smaller one to its right.</summary>
    private static readonly Rectangle[] s_screens = [new(0, 0, 1920, 1080), new(1920, 200, 1280, 720)];

    [Theory]
    [InlineData("1500 0 700 1000 0", true)]
    [InlineData("2000 250 700 600 0", true)]
    [InlineData("2000 250 700 1000 0", false)]
    [InlineData("2000 100 700 600 0", false)]
    [InlineData("3000 250 700 600 0", false)]
    [InlineData("-400 0 700 1000 0", false)]
    [InlineData("500 1000 700 1000 0", false)]
    public void A_window_comes_back_to_its_place_only_if_a_screen_shows_it_there(string saved, bool isShown)
    {
        var store = new MemoryStore();
        store.Write(PlayerFiles.WindowPlace, Encoding.UTF8.GetBytes(saved));
        Assert.Equal(isShown, WindowPlace.Read(store, s_screens) is not null);
    }

    [Fact]
    public void A_window_whose_lower_part_would_be_off_the_screen_moves_up()
    {
        var store = new MemoryStore();
        new WindowPlace(100, 500, 700, 1000, false).Write(store);
        Assert.Equal(new WindowPlace(100, 80, 700, 1000, false), WindowPlace.Read(store, s_screens));
    }

    [Fact]
    public void The_game_also_starts_while_another_program_holds_the_file()
    {
        string folder = Directory.CreateTempSubdirectory("place").FullName;
        try
        {
            using var store = new DiskStore(folder);
            using var held = new FileStream(Path.Combine(folder, PlayerFiles.WindowPlace), FileMode.Create, FileAccess.Write, FileShare.None);
            Assert.Null(WindowPlace.Read(store, s_screens));
        }
        finally
        {
            Directory.Delete(folder, recursive: true);
        }
    }

    [Theory]
    [InlineData(false, true)]
    [InlineData(true, false)]
    [InlineData(true, true)]
    public void A_window_comes_back_maximized_and_in_full_screen_as_it_was(bool isFullScreen, bool isMaximized)
    {
        var (store, place) = (new MemoryStore(), new WindowPlace(0, 20, 1920, 1060, isFullScreen, isMaximized));
        place.Write(store);
        Assert.Equal(place, WindowPlace.Read(store, s_screens));
    }

    /// <summary>Some window managers no longer report a window as maximized once it has been minimized.</summary>
    [Fact]
    public void A_maximized_window_that_was_minimized_is_still_remembered_as_it_was_before()
    {
        var place = new WindowPlace(100, 80, 700, 900, false);
        foreach (var state in (WindowState[])[WindowState.Maximized, WindowState.Minimized, WindowState.Normal])
        {
            place = place.ChangedTo(state, new(0, 30, 1920, 1050));
            Assert.Equal((100, 80, 700, 900, true), (place.Left, place.Top, place.Width, place.Height, place.IsMaximized));
        }
        Assert.Equal(new WindowPlace(300, 80, 720, 900, false), place.ChangedTo(WindowState.Normal, new(300, 80, 720, 900)));
    }
}
