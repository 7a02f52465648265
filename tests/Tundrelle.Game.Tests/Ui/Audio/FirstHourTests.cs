using Tundrelle.Engine.Sounds;
using Tundrelle.Game.Screens.LevelStart.Boosters;
using Tundrelle.Game.Screens.Map;
using Tundrelle.Game.Tests.Screens;
using Tundrelle.Game.Tests.Screens.Hud;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Tests.Ui.Audio;

/// <summary>Notes which seconds of each piece of music are heard.</summary>
public sealed class FirstHourTests : ISoundOutput
{
    private readonly HashSet<(SoundClip Piece, int Second)> _heard = [];

    float ISoundOutput.Volume { set { } }

    ISoundVoice? ISoundOutput.Start(string file, float volume, bool loops) => loops ? new Voice(_heard, file, 0) : null;

    ISoundVoice? ISoundOutput.StartLoop(string file, float volume, float from) => new Voice(_heard, file, from);

    [Fact]
    public void A_player_hears_twenty_minutes_of_different_music_in_the_first_twenty_levels()
    {
        var game = new LevelScreen(level: 1, soundOutput: this);
        MapEvents.Current.PopupSources.Clear();
        MapLoop.LeaveLevel();
        game.WaitForInput(EpisodeScreenManager.ScreenName);
        game.Choose(1);
        for (int level = 1; level <= 20; level++)
        {
            GoOn(game.World);
            game.WaitForBoard();
            game.World.Run(70 + level * 37 % 90);
            LevelScreen.Win();
            game.WaitFor("LevelComplete");
        }
        Assert.InRange(_heard.Count, 20 * 60, 21 * 60);
    }

    /// <summary>To the next level, with a look at each window on the way.</summary>
    private static void GoOn(World world)
    {
        while (LevelScreen.Top != "GamePlay")
        {
            world.Run(10);
            var window = StackManager.instance.PeekScreen()!;
            window.GetBelow<BoosterHelp>()?.onHideBoostHelp();
            if ((window.FindBelow("btn-next") ?? window.FindBelow("btn-play")) is { } button)
                world.Input.ReportClick(world.View.ToPixel(button.Position));
            world.Run(1);
        }
    }

    private sealed class Voice(HashSet<(SoundClip Piece, int Second)> heard, string file, float from) : ISoundVoice
    {
        private readonly SoundClip _piece = ShippedContent.All.Sounds.All.First(piece => piece.Files.Contains(file));
        private readonly double _start = World.Current.RealTime;

        float ISoundVoice.Volume { set { } }

        public void Stop()
        {
            for (double time = _start; time < World.Current.RealTime; time++)
                heard.Add((_piece, (int)((from + time - _start) % _piece.Seconds)));
        }
    }
}
