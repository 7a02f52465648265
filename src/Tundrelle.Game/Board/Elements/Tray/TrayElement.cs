using Tundrelle.Game.Board.Objectives;
using Tundrelle.Game.Board.Powers;
using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Board.Elements.Tray;

/// <summary>Ice trays take the water of matched drops. A full one freezes, flies to its goal and frees its cell.</summary>
public sealed class TrayElement : Element
{
    private const int PowerScore = 4000;
    private const int QuarterScore = 3000;
    private const int IceScore = 5000;

    /// <summary>The flight of the water to the tray.</summary>
    internal const float PourSeconds = 0.4f;

    private const float CloudSeconds = 0.7f;
    private const float FreezeSeconds = 0.5f;
    private const float IceSeconds = 1;

    private readonly List<TrayCover> _trays = [];

    public override IEnumerable<int> CellCodes => [CellCode.Tray];

    public override IEnumerable<GoalLook> Goals => [new(Objective.Flower, "objFlower")];

    public override AimedPower OwnPower => field ??= new FillTrayPower(this);

    /// <summary>The trays that are not yet full, the oldest first. Snow does not keep the water out.</summary>
    public IEnumerable<TrayCover> flowerContainer => _trays.Where(static tray => tray.Cell.Find<TrayCover>() == tray && tray.Filled < TrayCover.Compartments);

    private ref int IceLeft => ref Board.Counters.Left[(int)Objective.Flower];

    public override void Place(BlockManager cell)
    {
        _trays.Add(Board.Lay(cell, new TrayCover(), CellCode.Tray, beneath: cell._Candy is null ? CellCode.PlainEmpty : CellCode.Plain));
        IceLeft++;
    }

    /// <summary>Adds a tray during play. A candy on the cell stays under it; the caller sees to the cell's layers.</summary>
    public void LayTray(BlockManager cell)
    {
        if (cell.Cover is TrayCover)
            return;
        Place(cell);
        Board.Goals.Show(Objective.Flower);
    }

    /// <summary>
    /// The player's power rains one compartment's water into the tray on a cell; nothing happens on another cell. The caller waits
    /// for it with the input gate closed, and lets the board settle afterwards.
    /// </summary>
    public IEnumerator<Wait> FillByPower(BlockManager cell)
    {
        if (cell.Cover is not TrayCover { Filled: < TrayCover.Compartments } tray)
            yield break;
        using var moving = Board.Pending.Moving();
        tray.Needed = Math.Max(0, tray.Needed - TrayCover.Quarter);
        Board.AddScore(PowerScore);
        Board.SpawnEffect("ice cubes power", cell._Block.Position with { Z = -1 });
        yield return Wait.Seconds(CloudSeconds);

        Board.PlayClip("iceCubePowerParticleSound");
        Board.SpawnEffect("power-ice-drop", cell._Block.Position with { Z = -1 });
        yield return Board.Start(fillingTray(tray));
    }

    public override LevelDocument Vary(LevelDocument level, Chance chance) => level with
    {
        Objectives = level.Objectives.Adding(Objective.Flower) with { Flowers = 1 },
    };

    /// <summary>The trays, and the compartments that they lack.</summary>
    public override string? DescribeRemains(LevelGoal goal) => goal != Objective.Flower ? null
        : IceLeft < 1 ? "" : $"{IceLeft}_{Math.Max(1, flowerContainer.Sum(static tray => tray.Needed) / TrayCover.Quarter)}";

    public override string? FindFault()
        => Board.Cells.Count(static cell => cell.Find<TrayCover>() is not null) is var trays && trays != IceLeft
            ? $"{trays} trays on the board, {IceLeft} counted" : null;

    /// <summary>Waits for the water that is on its way, shows it, and freezes a full tray.</summary>
    internal IEnumerator<Wait> fillingTray(TrayCover tray)
    {
        yield return Wait.Seconds(PourSeconds);
        while (tray.Filled * TrayCover.Quarter < TrayCover.Capacity - tray.Needed)
        {
            Board.AddScore(QuarterScore);
            Board.SpawnEffect("water splash", tray.Cell._Block.Position with { Z = -3 });
            Board.PlayClip("waterSplash");
            tray.FillNext();
        }
        if (tray.Filled == TrayCover.Compartments)
            yield return Board.Start(MakeIceCubes(tray));
    }

    private IEnumerator<Wait> MakeIceCubes(TrayCover tray)
    {
        var cell = tray.Cell;
        Board.AddScore(IceScore);
        yield return Wait.Seconds(FreezeSeconds);

        Board.SpawnEffect("ice make", cell._Block.Position with { Z = -6 });
        Board.PlayClip("iceTraySmoke");
        tray.Animate("freeze");
        IceLeft--;
        yield return Wait.Seconds(IceSeconds);

        Board.Uncover<TrayCover>(cell);
        Board.Work.LookAgain(cell);
        Collect(cell);
    }

    private void Collect(BlockManager cell)
    {
        Board.PlayClip("iceTrayCollect");
        if (!Level.Objectives.Has(Objective.Flower))
        {
            Board.SpawnEffect("ice cubes", cell._Block.Position with { Z = -5 });
            return;
        }
        Board.Flights.ToGoal(Board.Flights.Copy("collectors/ice-tray", cell._Block.Position), Objective.Flower);
        Board.Later(Flights.UsualSeconds, () => Board.SpawnEffect("ice cubes", Board.Hud.PlaceOfGoal(Objective.Flower) with { Z = -5 }));
    }
}
