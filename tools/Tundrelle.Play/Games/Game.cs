using Tundrelle.Engine;
using Tundrelle.Game;
using Tundrelle.Game.Board;
using Tundrelle.Game.Board.Cells;
using Tundrelle.Game.Board.Input;
using Tundrelle.Game.Level.Records;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Screens.Hud;
using Tundrelle.Game.Ui;

namespace Tundrelle.Play.Games;

/// <summary>One level played from its start to its result in a world of its own, by the game's own code.</summary>
internal sealed class Game
{
    /// <summary>No wait of the game is longer; what is not settled by then never will be.</summary>
    private const double Patience = 300;

    private readonly GamePlayInput _input;

    /// <param name="isSeen">Everything moves that a window would show.</param>
    public Game(LevelChoice level, ulong seed, bool isSeen = false)
    {
        World = new World(new WorldOptions { Seed = seed, Content = ShippedContent.All, Headless = !isSeen });
        World.Log.Sink = text => Problems.Add(text);
        UserProfile.CurrentLevel = level.Number;
        GamePlayUI.instance.LevelWon += won => Won = won;
        GamePlayUI.instance.LevelLost += () => IsLost = true;
        var session = GameProcess.Begin(World, level.Document, level.Name);
        _input = session.Object.Add<GamePlayInput>();
        Settle();
    }

    public World World { get; }

    public GamePlay Board => GamePlay.instance!;

    /// <summary>What the game reported on the way; a sound game reports nothing.</summary>
    public List<string> Problems { get; } = [];

    /// <summary>The result of a won level.</summary>
    public LevelData? Won { get; private set; }

    public bool IsLost { get; private set; }

    public bool IsOver => Won is not null || IsLost;

    public int Moves { get; private set; }

    public ulong Hash => StateHash.Of(Board);

    /// <summary>Makes a move and waits until the board is still or the level over; false when the board never gets there.</summary>
    public bool Move(PlayerMove move)
    {
        World.Enter();
        var from = Board.CellAt(move.Row, move.Column)!;
        Moves++;
        if (move.IsTap)
            GameProcess.instance!.Start(GameProcess.instance.triggerThis(from));
        else
            _input.swipeChecking(from, Board.CellAt(move.ToRow, move.ToColumn));
        return Settle();
    }

    private bool Settle() => World.RunUntil(() => IsOver || GameProcess.instance!.introDone
        && InputController.canInput && !GamePlayUI.instance.isGamePaused
        && !Board.Work.isAutoMatchOn && !Board.Work.shuffling && !Board.Outcome.gameOver && !Board.Outcome.askedOnce, Patience);
}

/// <summary>A swap of two neighbouring cells, or a tap when both are the same.</summary>
internal readonly record struct PlayerMove(int Row, int Column, int ToRow, int ToColumn)
{
    public bool IsTap => Row == ToRow && Column == ToColumn;

    public static PlayerMove Of(BlockManager from, BlockManager? to)
        => new(from._RowID, from._ColumnID, (to ?? from)._RowID, (to ?? from)._ColumnID);

    public override string ToString() => $"{Row},{Column}-{ToRow},{ToColumn}";

    public static PlayerMove Parse(string text)
    {
        int[] parts = text.Split(',', '-') is { Length: 4 } items ? Array.ConvertAll(items, int.Parse) : throw new FormatException($"'{text}' is no move.");
        return new PlayerMove(parts[0], parts[1], parts[2], parts[3]);
    }
}
