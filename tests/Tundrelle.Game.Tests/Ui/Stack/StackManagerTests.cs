using Tundrelle.Engine.Input;
using Tundrelle.Engine.Scenes;
using Tundrelle.Engine.Text;
using Tundrelle.Engine.Ui;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Stack;
using Tundrelle.Game.Ui.Transitions;

namespace Tundrelle.Game.Tests.Ui.Stack;

public class StackManagerTests
{
    private readonly World _world = new(new WorldOptions { Content = ShippedContent.All });
    private readonly List<string> _heard = [];

    public StackManagerTests()
    {
        StackManager.OnScreenStatusUpdatedEvent += (opened, name) => _heard.Add($"{(opened ? "+" : "-")}{name} on {Stack.PeekScreenName()}");
    }

    private static StackManager Stack => StackManager.instance;

    [Fact]
    public void A_window_opens_over_the_others_and_the_back_key_closes_it()
    {
        Screen("GamePlay");
        Stack.SpawnUIScreen("GamePlay");
        var lower = Stack.SpawnUIScreen("CommonPopup")!;
        var popup = Stack.SpawnUIScreen("CommonPopup")!;
        Assert.Equal([lower, popup], Stack.GameWindowStack.Skip(1));
        Assert.True(lower.IsActiveInScene);

        _world.Input.Report(Key.Escape);
        _world.Step();
        Assert.Same(lower, Stack.PeekScreen());
        _world.Run(0.35);
        Assert.False(popup.IsDestroyed);
        _world.Run(0.1);
        Assert.True(popup.IsDestroyed);
        Assert.Equal(["+GamePlay on GamePlay", "+CommonPopup on GamePlay", "+CommonPopup on CommonPopup", "-CommonPopup on CommonPopup"], _heard);
    }

    [Fact]
    public void A_full_screen_hides_the_one_below_and_gives_it_back_if_it_agrees()
    {
        var menu = Screen("MainMenu").Object;
        var map = Screen("EpisodeScreen");
        Stack.SpawnUIScreen("MainMenu");
        Stack.SpawnUIScreen("EpisodeScreen");
        Assert.Equal((false, true), (menu.Active, map.Object.Active));

        map.Agrees = false;
        Stack.OnBackButtonPressed(true);
        Assert.Equal("EpisodeScreen", Stack.PeekScreenName());

        map.Agrees = true;
        Stack.OnBackButtonPressed(true);
        Assert.Equal((true, false), (menu.Active, map.Object.Active));
        Assert.Equal([menu], Stack.GameWindowStack);
        Assert.Equal(["+MainMenu on MainMenu", "-EpisodeScreen on MainMenu"], _heard[2..]);
    }

    [Fact]
    public void A_result_takes_its_level_along_and_leads_to_the_map()
    {
        foreach (string name in (string[])["EpisodeScreen", "BoostScreen", "GamePlay"])
            Screen(name);
        var result = Screen("LevelComplete");
        result.Get<PrespawedScreen>()!.isScreen = false;
        result.Closed = static () => Stack.ReturnTo("EpisodeScreen", loadTime: 1);
        foreach (string name in (string[])["EpisodeScreen", "BoostScreen", "GamePlay", "LevelComplete"])
            Stack.SpawnUIScreen(name);
        Assert.Equal(["GamePlay", "LevelComplete"], Stack.GameWindowStack.Where(w => w.Active).Select(w => w.Name));

        Stack.OnBackButtonPressed(true);
        Assert.Equal(["EpisodeScreen"], Stack.GameWindowStack.Select(w => w.Name));
        Assert.Equal(["EpisodeScreen"], Stack.prespawedScreens.Where(s => s.Object.Active).Select(s => s.screenName));
    }

    [Fact]
    public void A_level_waits_while_a_message_shows()
    {
        Screen("GamePlay");
        Stack.SpawnUIScreen("GamePlay");
        Stack.ShowMessage("txt_error", "msg_internet");
        var popup = Stack.PeekScreen()!;
        Assert.Equal("There is no internet connection.", popup.FindBelow("txt-content")!.Get<Label>()!.Text);
        Assert.True(PlayState.isGamePaused);

        popup.FindBelow("btn-positive")!.Get<Button>()!.Press();
        _world.Run(0.45);
        Assert.Same(popup, Stack.PeekScreen());
        _world.Run(0.6);
        Assert.Equal("GamePlay", Stack.PeekScreenName());
        Assert.False(PlayState.isGamePaused);
    }

    [Fact]
    public void A_message_leaves_the_level_to_a_window_further_below_that_pauses_it()
    {
        foreach (string name in (string[])["Spin_Help", "QuitConfirm-Game", "CommonPopup"])
            Stack.SpawnUIScreen(name);
        Stack.OnBackButtonPressed(true);
        _world.Run(1);
        Assert.Equal(("QuitConfirm-Game", true), (Stack.PeekScreenName(), PlayState.isGamePaused));
    }

    [Fact]
    public void A_name_without_a_window_opens_nothing()
    {
        _world.Log.Sink = _ => { };
        Assert.Null(Stack.SpawnUIScreen("NoSuchScreen"));
        Assert.Null(Stack.PeekScreen());
        Assert.Empty(_heard);
        Stack.OnBackButtonPressed(true);
    }

    private Answer Screen(string name)
    {
        var screen = new SceneObject(_world, name, GameUIController.instance.UICanvas, active: false);
        screen.Add<PrespawedScreen>();
        return screen.Add<Answer>();
    }

    private sealed class Answer : Component, INavigationController, IWindowClosed
    {
        public bool Agrees { get; set; } = true;

        public Action? Closed { get; set; }

        public bool OnBackButton() => Agrees;

        public void OnWindowClosed() => Closed?.Invoke();
    }

    [Theory]
    [InlineData("msg_internet", true)]
    [InlineData("txt_error", false)]
    public void Only_the_message_of_a_lost_connection_draws_over_later_windows(string message, bool isInFront)
    {
        Stack.ShowMessage("txt_error", message);
        Stack.SpawnUIScreen("QuitConfirm-Level");
        _world.Run(1);
        var front = _world.Pointer.ObjectAt(_world.View.Size / 2)!;
        Assert.Equal(isInFront, front.GetAbove<CommonPopup>() is not null);
    }

    [Fact]
    public void The_button_of_a_message_never_closes_a_window_that_opened_later()
    {
        Stack.ShowConnectionError();
        var button = Stack.PeekScreen()!.FindBelow("btn-positive")!.Get<Button>()!;
        var later = Stack.SpawnUIScreen("QuitConfirm-Level")!;
        button.Press();
        _world.Run(1);
        Assert.Equal([later], Stack.GameWindowStack);
    }

    [Fact]
    public void A_template_is_spawned_a_second_time_only_on_request()
    {
        Assert.Equal("Veil", Stack.SpawnPrefabFromResources("Parts/Veil", SpawnIfDuplicate: false)!.Name);
        Assert.Null(Stack.SpawnPrefabFromResources("Parts/Veil", SpawnIfDuplicate: false));
        Assert.NotNull(Stack.SpawnPrefabFromResources("Parts/Veil", SpawnIfDuplicate: true));
        Assert.Empty(Stack.GameWindowStack);
    }
}
