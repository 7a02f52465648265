using Tundrelle.Engine;
using Tundrelle.Engine.Scenes;
using Tundrelle.Game;
using Tundrelle.Game.Ads.Rewarded;
using Tundrelle.Game.Board;
using Tundrelle.Game.Board.Input;
using Tundrelle.Game.Board.State;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Profile.Records;
using Tundrelle.Game.Replays;
using Tundrelle.Levels.Lines;

namespace Tundrelle.Play.Games;

/// <summary>One level played from its start to its result in a world of its own, by the game's own code.</summary>
internal sealed class LevelGame
{
    private readonly LevelWatch _level;
    private readonly GamePlayInput _input;

    /// <param name="isSeen">Also runs the animations and effects that a headless world skips.</param>
    /// <param name="withPowers">Adds the profile of a new player, which holds the stock of powers.</param>
    /// <param name="equip">Gives the level its boosters and trophy powers.</param>
    /// <param name="losesMoves">Starts a level of the map with the moves that most players get.</param>
    public LevelGame(
        LevelChoice level, ulong seed, bool isSeen = false, bool withPowers = false, Action<GameProcess>? equip = null, bool losesMoves = false)
    {
        World = new World(new WorldOptions { Seed = seed, Content = ShippedContent.All, Headless = !isSeen, RulesOnly = !isSeen });
        World.Log.Sink = text => Problems.Add(text);
        if (withPowers)
            new SceneObject(World, nameof(UserProfile)).Add<UserProfile>();
        UserProfile.CurrentLevel = level.Number;
        Constants.showHelp = false;
        _level = new LevelWatch();
        LevelEvents.Current.ClosingBegan += board => ScoreInPlay = board.Counters.levelScore;
        if (losesMoves && level.Slot is { IsOnMap: true } slot)
            LevelEvents.Current.MovesToTakeOff = document => MoveReduction.Of(document, slot.Number, slot.Difficulty == Difficulty.Hard);
        var session = GameProcess.Begin(World, level.Document, level.Name);
        equip?.Invoke(session);
        _input = session.Object.Add<GamePlayInput>();
        Settle();
    }

    public World World { get; }

    public GamePlay Board => GamePlay.instance!;

    /// <summary>The warnings and errors that the game logged; normally none.</summary>
    public List<string> Problems { get; } = [];

    /// <summary>The result of a won level.</summary>
    public LevelData? Won => _level.Won;

    /// <summary>The score at which the goals were met; null until they are.</summary>
    public int? ScoreInPlay { get; private set; }

    /// <summary>False ends a won game as soon as its goals are met.</summary>
    public bool PlaysClosing { get; init; } = true;

    public bool IsOver => _level.IsOver || !PlaysClosing && ScoreInPlay is not null;

    public int Moves { get; private set; }

    public ulong Hash => StateHash.Of(Board);

    /// <summary>Makes a move and runs until the board has settled or the level is over; false on a timeout.</summary>
    public bool Move(PlayerMove move)
    {
        Begin(move);
        return Settle();
    }

    /// <summary>Makes a move without letting time pass.</summary>
    public void Begin(PlayerMove move)
    {
        World.Enter();
        Moves++;
        move.Make(Board, _input);
    }

    /// <summary>Lets time pass without a move, and then until the board is still; false on a timeout.</summary>
    public bool Think(float seconds)
    {
        World.LeapUntil(static () => false, seconds);
        return Settle();
    }

    public bool Settle() => World.LeapUntil(() => IsOver || _level.IsSettled, LevelWatch.Patience);
}
