using Tundrelle.Game.Board.Elements.Snow;
using Tundrelle.Game.Board.Elements.Yeti;
using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Tests.Board.Elements;

/// <summary>Boards on which the yeti fights.</summary>
internal static class YetiBoard
{
    /// <summary>Five by five, without a match.</summary>
    public const string Calm = "1 2 3 4 5\n3 4 5 1 2\n5 1 2 3 4\n2 3 4 5 1\n4 5 1 2 3";

    /// <param name="schedule">[0] for a yeti who never attacks.</param>
    public static GamePlay Read(int[] schedule, WeightedId[]? attacks = null, int[]? jumps = null, string drawing = Calm, bool isSeen = false)
        => ElementBoard.Read(drawing, level => level with
        {
            Limits = level.Limits with { Limit = 50, Colors = 7 },
            Objectives = level.Objectives with { Set = new HashSet<Objective> { Objective.SecondBoss } },
            Bosses = new BossRules
            {
                Yeti = new Boss { AttackIntervals = schedule, Health = 100, Attacks = attacks ?? [] },
                SmallYetiMoves = jumps ?? [],
            },
        }, isSeen: isSeen);

    public static YetiElement Yeti(this GamePlay board) => board.Elements.Get<YetiElement>();

    public static SnowElement Snow(this GamePlay board) => board.Elements.Get<SnowElement>();

    /// <summary>The layers of snow on each cell, rows separated by spaces.</summary>
    public static string SnowLayers(this GamePlay board)
        => string.Join(' ', board._BlockList.Select(static row => string.Concat(row.Select(static cell => cell.Find<SnowCover>()?.curruntLayer ?? 0))));
}
