using Tundrelle.Engine.Visuals;
using Tundrelle.Game.Board;
using Tundrelle.Game.Editor.Model;
using Tundrelle.Game.Level.Documents;
using Tundrelle.Game.Level.Reading;
using Tundrelle.Game.Replays;

namespace Tundrelle.Game.Editor.Grid;

/// <summary>
/// A level as the game would lay it out, before anything moves. The board is built in a scratch world, so the editor shows every
/// element with the game's own views and starts no game.
/// </summary>
/// <param name="Items">Back to front; they belong to the scratch world. The board's centre is the origin.</param>
/// <param name="RandomCandies">The cells that start with a candy of any colour, which is not among the items.</param>
/// <param name="WithoutCandy">The cells that start without a candy, whatever the level paints there.</param>
internal sealed record Preview(DrawItem[] Items, IReadOnlyList<CellPosition> RandomCandies, IReadOnlyList<CellPosition> WithoutCandy)
{
    /// <summary>Long enough for the views to take their first pose.</summary>
    private const double SettleSeconds = 0.05;

    /// <summary>The longest game time that a board may take to open; an unfinished one may never settle.</summary>
    private const double OpeningSeconds = 15;

    /// <summary>A level that the game refuses is shown with its cells, candies and sticks alone.</summary>
    public static Preview Of(LevelDocument level)
    {
        var editor = World.Current;
        var shown = InsideTheBoard(level);
        try
        {
            return TryBuild(shown, editor) ?? TryBuild(LevelDraft.Empty with { Grid = shown.Grid }, editor) ?? new([], [], []);
        }
        finally
        {
            editor.Enter();
        }
    }

    /// <summary>Null when the preset candies stay, or when the game refuses the level.</summary>
    public static string? PresetFaultOf(LevelDocument level) => Judge(level, open => PresetCandies.FaultOf(level.Grid, open));

    /// <summary>The falling candies alone meet the goals, before the first move.</summary>
    public static bool IsWonByOpening(LevelDocument level) => Judge(level, static open => open(1).Outcome.askedOnce);

    /// <param name="judge">Gets a function that opens the board with a seed, in a scratch world.</param>
    private static T? Judge<T>(LevelDocument level, Func<Func<ulong, GamePlay>, T> judge)
    {
        var editor = World.Current;
        try
        {
            return judge(seed => Open(LevelDocument.Read(Completed(level).Write(), "level"), editor, seed));
        }
        catch (LevelDocumentException)
        {
            return default;
        }
        finally
        {
            editor.Enter();
        }
    }

    private static GamePlay Open(LevelDocument level, World editor, ulong seed)
    {
        LevelSupport.Check(level, "level");
        var scratch = new World(new WorldOptions { Content = editor.Content, Seed = seed, Headless = true });
        var watch = new LevelWatch();
        GameProcess.Begin(scratch, level, "level");
        scratch.RunUntil(() => watch.IsSettled, OpeningSeconds);
        return GamePlay.instance!;
    }

    private static LevelDocument Completed(LevelDocument level) => SaveDefaults.Apply(level, new LevelDraft(LevelDraft.Empty));

    private static Preview? TryBuild(LevelDocument level, World editor)
    {
        var scratch = new World(new WorldOptions { Content = editor.Content, Headless = false, TextMeasure = editor.Options.TextMeasure });
        GamePlay board;
        try
        {
            board = BoardText.Build(scratch, LevelDocument.Read(Completed(level).WriteUnchecked(), "level"));
        }
        catch (LevelDocumentException)
        {
            return null;
        }
        scratch.Run(SettleSeconds);
        List<CellPosition> random = [], without = [];
        foreach (var cell in board.Cells)
        {
            if (cell._Candy is not { } candy)
            {
                without.Add(new(cell._RowID, cell._ColumnID));
            }
            else if (candy.IsPlain && candy.Piece is null && level.Grid[cell._RowID, cell._ColumnID].Candy == LevelCell.RandomCandy)
            {
                candy.Object.Active = false;
                random.Add(new(cell._RowID, cell._ColumnID));
            }
        }
        board.Session._GarbaseRoot.Active = false;
        return new(scratch.DrawOrder.Read().ToArray(), random, without);
    }

    /// <summary>What shows on the board, without the parts that lie outside it and the rules that may be unfinished.</summary>
    private static LevelDocument InsideTheBoard(LevelDocument level)
    {
        var (grid, objects, belts) = (level.Grid, level.Objects, level.Conveyors);
        var shown = objects with
        {
            Princesses = [.. objects.Princesses.Where(item => Fits(item.Place))],
            Rings = [.. objects.Rings.Where(item => Fits(item.Place) && item.Pieces.Count > 0)],
            BigBombs = [.. objects.BigBombs.Where(item => Fits(item.Place) && item.Pieces.Count > 0)],
            Cones = [.. objects.Cones.Where(item => Fits(item.Place))],
            PositiveAreas = [.. objects.PositiveAreas.Where(Fits)],
            Bears = [.. objects.Bears.Where(item => Fits(item.Place))],
            Worms = [.. objects.Worms.Where(Fits)],
        };
        var goals = LevelDraft.Empty.Objectives;
        if (level.Objectives.Has(Objective.Princess) && shown.Princesses.Count > 0)
            goals = goals.Adding(Objective.Princess);
        if (level.Objectives.Has(Objective.Bears) && shown.Bears.Count > 0)
            goals = goals.Adding(Objective.Bears);
        return LevelDraft.Empty with
        {
            Grid = level.WithoutSticksOutside().Grid,
            Limits = level.Limits,
            Objectives = goals,
            Objects = shown,
            Counters = level.Counters,
            Diamonds = new() { OnBoard = level.Diamonds.OnBoard },
            Teleports = [.. level.Teleports.Chunk(2).Where(pair => pair.Length == 2 && pair.All(grid.Contains)).SelectMany(static pair => pair)],
            Conveyors = belts with
            {
                Rows = [.. belts.Rows.Where(belt => belt.Line < grid.Rows)],
                Columns = [.. belts.Columns.Where(belt => belt.Line < grid.Columns)],
            },
        };

        bool Fits(Placement place) => grid.Contains(place.Anchor) && place.Rows.Number > 0 && place.Columns.Number > 0;
    }
}
