using Tundrelle.Engine;
using Tundrelle.Engine.Scenes;
using Tundrelle.Game.Board;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Replays;
using Tundrelle.Game.Screens.Lives;
using Tundrelle.Game.Screens.Map;
using Tundrelle.Game.Screens.Menu;
using Tundrelle.Game.Shop;
using Tundrelle.Game.Tutorials;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Stack;
using Tundrelle.Play.Games;

namespace Tundrelle.Play.Journeys;

/// <summary>The player during one run of the program: wins the levels up to the day's last, then quits from the menu.</summary>
internal sealed class Traveller
{
    /// <summary>Seconds between two looks at the screen.</summary>
    private const double Glance = 0.7;

    /// <summary>Seconds within which menu and map open a popup that is due.</summary>
    private const double PopupTime = 2;

    /// <summary>Seconds without another window or a move, after which the player is stuck.</summary>
    private const double Patience = 120;

    /// <summary>Seconds without a new level, after which the player goes round in circles.</summary>
    private const double Endurance = 3 * 3600;

    /// <summary>Seconds without a new level, after which the player leaves an event's map, where a loss may start everything anew.</summary>
    private const double EventPatience = 3600;

    private readonly World _world;
    private readonly Answers _answers;
    private readonly int _lastLevel;
    private readonly Hand _hand;
    private readonly LessonWalker _lessons;
    private readonly LastChange<int> _level;
    private string? _error;

    public Traveller(World world, Answers answers, int lastLevel)
    {
        (_world, _answers, _lastLevel) = (world, answers, lastLevel);
        _hand = new Hand(world);
        _level = new(world);
        _lessons = new SceneObject(world, nameof(LessonWalker)).Add<LessonWalker>();
        _lessons.Object.KeepAcrossScenes();
        world.Log.Sink = text => _error ??= world.Log.ErrorCount > 0 ? text : null;
    }

    /// <summary>The player has no life and waits for the next one.</summary>
    public event Action? WaitsForLife;

    private bool IsDone => MainScene.isGameLoaded && UserProfile.lastUnlokedLevel > _lastLevel;

    private static bool IsInEvent => !NowPlaying.IsRegular;

    private static string Window => StackManager.instance.PeekScreenName();

    private static int Retries => UserProfile.instance?.GetLevelData(UserProfile.lastUnlokedLevel, "")?.LevelRetry ?? 0;

    /// <param name="killTime">Seconds after which the run is cut off.</param>
    /// <returns>What went wrong; null when the player ended the program or it was cut off.</returns>
    public string? PlayUntilQuit(double killTime)
    {
        var seen = new LastChange<(string, int)>(_world);
        while (!_world.WantsToEnd && _world.RealTime < killTime)
        {
            _world.Run(Glance);
            if ((_error ?? _lessons.Faults.FirstOrDefault()) is { } fault)
                return fault;
            if (seen.SecondsSince((Window, GamePlay.instance?.Counters.MovesMade ?? 0)) > Patience)
                return $"stuck in {Window} with the input gate {(InputController.canInput ? "open" : "shut")}; within reach: {_hand.Reachable}";
            if (_level.SecondsSince(UserProfile.lastUnlokedLevel) > Endurance)
                return $"the level is never won; last in {Window}";
            Act();
        }
        return _error;
    }

    private void Act()
    {
        if (_hand.ClickAny(Answers.AboveAllWindows) || !InputController.canInput || LessonWalker.IsLessonRunning)
            return;
        switch (Window)
        {
            case "GamePlay":
                if (!IsInEvent && Answers.GivesUp(UserProfile.lastUnlokedLevel, Retries))
                    GiveUp();
                else
                    MakeMove();
                break;
            case MainScene.ScreenName or EpisodeScreenManager.ScreenName or "BoostScreen" when IsDone:
                // A booster's help ignores the Escape key.
                if (!_hand.IsCovered("btn-play") || !_hand.ClickAny(Answers.Boosters))
                    _hand.PressBack();
                break;
            case EpisodeScreenManager.ScreenName:
                if (NoPopupOpens())
                    ActOnMap();
                break;
            case CoinShop.WindowName when _answers.WantsAdsRemoved:
                _hand.ScrollToAndClick("Remove-ads", "btn-buy");
                break;
            case MainScene.ScreenName:
                if (NoPopupOpens())
                    _hand.ClickAny(["btn-play"]);
                break;
            case var window:
                if (window == LifeScreen.WindowName && _answers.WaitsForLife())
                    WaitsForLife?.Invoke();
                _hand.ClickAny(_answers.To(window));
                break;
        }
    }

    private void ActOnMap()
    {
        if (IsInEvent)
        {
            if (_level.SecondsSince(UserProfile.lastUnlokedLevel) > EventPatience)
                _hand.PressBack();
            else
                _hand.ClickAny(_answers.OnEventMap());
        }
        else if (_answers.WantsAdsRemoved)
        {
            _hand.ClickAny(["btn-coins"]);
        }
        else if (!LookAtOffer())
        {
            _hand.ClickAny([$"Level-{UserProfile.lastUnlokedLevel}", "MovingObject_Static-above", "MovingObject_Static-below"]);
        }
    }

    private bool NoPopupOpens()
    {
        string screen = Window;
        return !_world.RunUntil(() => Window != screen, PopupTime);
    }

    private bool LookAtOffer() => _answers.UnseenOffers.Find(button => _hand.ClickAny([button])) is { } pressed && _answers.UnseenOffers.Remove(pressed);

    /// <summary>Leaves through the level's drawer, which has to be opened first.</summary>
    private void GiveUp()
    {
        if (!_hand.ClickAny(["btn-exit"]) && LevelWatch.IsOpen)
            _hand.ClickAny(["btn-settings-main"]);
    }

    private void MakeMove()
    {
        if (LevelWatch.IsOpen && GamePlay.instance is { } board)
            _hand.Swap(board);
    }

    private sealed class LastChange<T>(World world)
    {
        private T? _value;
        private double _time;

        public double SecondsSince(T value)
        {
            if (!Equals(value, _value))
                (_value, _time) = (value, world.RealTime);
            return world.RealTime - _time;
        }
    }
}
