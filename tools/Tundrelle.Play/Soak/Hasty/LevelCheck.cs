using Tundrelle.Engine;
using Tundrelle.Game.Ads;
using Tundrelle.Game.Board;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Profile.Lives;
using Tundrelle.Game.Replays;
using Tundrelle.Game.Screens.Hud;
using Tundrelle.Game.Screens.Map;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Play.Soak.Hasty;

/// <summary>What must hold in one level and on the map after it, whatever the player does, and when.</summary>
internal sealed class LevelCheck
{
    /// <summary>Steps for which the open level may be without its music or show a wrong number.</summary>
    private const int Grace = 120;

    private readonly World _world;
    private int _won;
    private int _lost;
    private int? _lives;
    private int? _livesAfter;
    private int _odd;
    private string? _fault;

    /// <summary>Seconds, moves, powers, coins and lives together: any gift raises it.</summary>
    private int _wealth;
    private bool _isVideoOwed;

    public LevelCheck(World world)
    {
        _world = world;
        LevelEvents.Current.Won += _ => _won++;
        LevelEvents.Current.Lost += () => _lost++;
        AdMobController.instance.OnAdVideoCompleted += () => _isVideoOwed = StackManager.instance.PeekScreenName() == "GamePlay";
        if (GamePlay.instance is not null)
            _lives = LifeController.instance.livesCount;
    }

    /// <summary>The level has been played, and the map is open again.</summary>
    public bool IsOver => _lives is not null && GamePlay.instance is null && StackManager.instance.PeekScreenName() == EpisodeScreenManager.ScreenName;

    /// <summary>Call it after each step.</summary>
    public string? FindFault()
    {
        if (GamePlay.instance is not { } board)
        {
            _livesAfter ??= IsOver ? LifeController.instance.livesCount : null;
            return _fault;
        }
        _lives ??= LifeController.instance.livesCount;
        FollowVideo(board);
        _odd = LevelWatch.IsOpen && FindOddity(board) is { } oddity ? _odd + 1 : LevelWatch.IsOpen ? 0 : _odd;
        if (_odd > Grace)
            _fault ??= FindOddity(board);
        return _fault;
    }

    public string? FindFaultOnMap()
    {
        if (_won + _lost != 1)
            return $"the level was won {_won} times and lost {_lost} times";
        if (_world.Sounds.Volume != 1 || GameUIController.instance.UIBGSound is not { IsPlaying: true })
            return "the map has no music";
        if (_world.TimeScale != 1)
            return $"the time runs {_world.TimeScale} times as fast";
        if (PlayState.PausedBy.Count > 0)
            return $"paused by [{string.Join(", ", PlayState.PausedBy)}]";
        if (PlayState.isHelpOnScreen || InputController.instance.isHelpOn)
            return "the back key is held";
        // Lives can be bought, and with infinite ones the level has cost none.
        return _won > 0 && _livesAfter <= _lives && _lives < LifeController.instance.maxLivesCount ? "the win gave no life back" : null;
    }

    private string? FindOddity(GamePlay board)
    {
        var hud = GamePlayUI.instance;
        if (_world.Sounds.Volume != 1 || hud.gameplayBG is not { IsPlaying: true })
            return "the level has no music";
        if (_world.TimeScale != 1)
            return $"the time runs {_world.TimeScale} times as fast";
        return board.Rules.IsTimed || hud.ShownMoves == board.Counters.moveCount
            ? null : $"the level shows {hud.ShownMoves} moves, and {board.Counters.moveCount} are left";
    }

    /// <summary>A video that was watched in a running level must have brought something before that level is lost.</summary>
    private void FollowVideo(GamePlay board)
    {
        int wealth = Math.Max(0, board.Counters.timeCounter) + board.Counters.moveCount + UserProfile.CurrencyBalance + LifeController.instance.livesCount
            + UserProfile.instance!.PowerDetails.Sum(static power => power.powerCount);
        _isVideoOwed &= wealth <= _wealth;
        _wealth = wealth;
        if (_isVideoOwed && board.Outcome.gameOver)
            _fault ??= "the level was lost before its video had brought anything";
    }
}
