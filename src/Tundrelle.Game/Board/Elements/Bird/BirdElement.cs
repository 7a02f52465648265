using Tundrelle.Game.Board.Elements.Shared.LargeObjects;
using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Board.Elements.Bird;

/// <summary>Birds under glass; level files call them princesses. One whose panes are all broken flies to the goal.</summary>
public sealed class BirdElement : LargeElement<Bird>
{
    private const int ScoreForCell = 500;
    private const int PaneWorth = 14;

    public override IEnumerable<GoalLook> Goals => [new(Objective.Princess, "objPrincess")];

    protected override CellCode Code => Level.Objects.PrincessesHaveTwoLayers ? GlassCover.TwoLayers : GlassCover.OneLayer;

    /// <summary>Birds that are not a goal stay on the board for good.</summary>
    protected override bool MayLeave => Board.Rules.IsOpen(Objective.Princess);

    public override LevelDocument Vary(LevelDocument level, Chance chance) => level with
    {
        Objectives = level.Objectives.Adding(Objective.Princess),
        Objects = level.Objects with
        {
            Princesses = [.. AnyPlaces(level.Grid, chance, Bird.Shapes).Select(place => new FlippableObject(place, chance.Coin()))],
            PrincessesAreObjective = chance.Range(0, 8) > 0,
            PrincessesHaveTwoLayers = chance.Coin(),
            FillPrincesses = chance.Coin(),
        },
    };

    public override void Begin()
    {
        base.Begin();
        Board.Counters.Left[(int)Objective.Princess] = Standing.Count;
        // The goal shows the bird that most of them are.
        if (Standing.GroupBy(static bird => bird.Shape).MaxBy(static kind => kind.Count()) is { } most)
            Board.Goals.SetPicture(Objective.Princess, $"birds/princess{most.Key}");
        if (Level.Objects.PrincessesAreObjective)
            Board.PlayClip("birdSound");
        else
            Board.Rules.Meet(Objective.Princess);
    }

    public override int Worth(BlockManager cell) => cell.Cover is GlassCover && MayLeave ? PaneWorth : 0;

    public override int WorthBeside(BlockManager cell, int color) => Worth(cell);

    /// <summary>Does a bird still stand on this cell, under glass or not?</summary>
    public bool Holds(BlockManager cell) => Standing.Any(bird => bird.Cells.Contains(cell));

    /// <summary>Lets the free birds fly, and meets the goal with the last.</summary>
    public IEnumerator<Wait> checkForPrincessObjectiveCompletion()
    {
        yield return Board.Start(Release());
        if (Standing.Count == 0)
            Board.Goals.Meet(Objective.Princess);
    }

    protected override IEnumerable<Bird> Read()
        => Level.Objectives.Has(Objective.Princess) ? Level.Objects.Princesses.Select(static placed => new Bird(placed)) : [];

    protected override Cover MakeCover(Bird item)
    {
        item.Panes++;
        return new GlassCover(item, Level.Objects.FillPrincesses);
    }

    protected override SceneObject MakeView(Bird item)
    {
        var drawn = Bird.FootprintOf(item.Shape, default);
        var view = Spawn(item, "Prefabs/GamePlay/princess", drawn.Rows, drawn.Columns);
        view.Get<BirdView>()!.Show(item, isUnderCandies: Level.Objects.FillPrincesses);
        return view;
    }

    protected override IEnumerator<Wait> End(Bird item)
    {
        var view = Lift(item.View);
        view?.ScaleTo(view.LocalScale * 1.3f, 0.1f).Only(Axes.XY);
        view?.Get<BirdView>()!.Flutter();
        yield return Wait.Seconds(0.1f);
        ShowEffect("bird blast effect", view);
        Board.PlayClip("birdSound");
        yield return Wait.Seconds(0.6f);
        Board.Counters.Left[(int)Objective.Princess]--;
        FlyToGoal(view, Objective.Princess, Math.Max(item.Footprint.Rows, item.Footprint.Columns));
        Board.AddScore(ScoreForCell * item.Cells.Count);
        Board.addToMatchedBlock(item.Cells, checkForAdjacent: false);
        Free(item);
    }
}
