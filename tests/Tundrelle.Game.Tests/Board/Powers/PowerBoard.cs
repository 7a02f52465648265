using Tundrelle.Engine.Scenes;
using Tundrelle.Game.Level.Documents;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Tests.Board.Elements;
using Tundrelle.Game.Ui;

namespace Tundrelle.Game.Tests.Board.Powers;

/// <summary>Boards whose player has the two powers of each kind that a new profile holds.</summary>
internal static class PowerBoard
{
    /// <inheritdoc cref="ElementBoard.Read"/>
    public static GamePlay Read(string drawing, Func<LevelDocument, LevelDocument>? change = null) => ElementBoard.Read(drawing, change).WithProfile();

    public static GamePlay WithProfile(this GamePlay board)
    {
        new SceneObject(board.World, nameof(UserProfile)).Add<UserProfile>();
        board.World.Step();
        return board;
    }

    public static int Stock(int power) => UserProfile.instance!.GetPowerCount(power);

    /// <summary>Presses a power's button and waits out the pause of the press.</summary>
    public static void Press(this GamePlay board, int power)
    {
        board.Session.CheckServerPowerCount(power);
        board.World.Run(0.6);
    }

    /// <summary>Arms a power, taps the cells and waits until the next move may begin or the level is won.</summary>
    public static void Use(this GamePlay board, int power, params (int Row, int Column)[] taps)
    {
        board.Press(power);
        foreach (var (row, column) in taps)
            board.Powers.Tap(board.CellAt(row, column)!);
        Assert.Null(board.Powers.Armed);
        board.Rest();
        Assert.True(board.World.RunUntil(() => !PlayState.isPowerInUse || board.Outcome.askedOnce, 2));
    }
}
