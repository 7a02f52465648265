using System.CommandLine;
using Tundrelle.Game;
using Tundrelle.Game.Profile.Tables;
using Tundrelle.Levels.Lines;
using Tundrelle.Play.Games;

namespace Tundrelle.Play.Judging;

/// <summary>Prints each level's win rate and whether it lies in the level's band.</summary>
internal sealed class JudgeCommand : Verb
{
    /// <summary>A hundred games give a win rate to about this many points.</summary>
    private const int Tolerance = 10;

    private readonly LevelOptions _level;
    private readonly LevelRange _range;
    private readonly Option<int> _games = Number("--games", "How many games to play on each level", 200);
    private readonly Option<int> _seed = Seed();
    private readonly Option<int> _jobs = Jobs(Environment.ProcessorCount);
    private readonly Option<bool> _interest = new("--interest")
    {
        Description = "Also measure how interesting the levels are, with half as many games of a random player",
    };

    private readonly Option<string> _log = new("--log") { Description = "Keep the verdicts in this file, and skip the levels that it holds already" };
    private readonly Option<string> _plot = new("--plot") { Description = "Draw the win rates into this SVG file" };

    public JudgeCommand() : base("judge", "Plays one level, a range or all, and prints how hard each is")
    {
        _level = new LevelOptions(this);
        _range = new LevelRange(this);
        foreach (var option in (Option[])[_games, _seed, _jobs, _interest, _log, _plot])
            Add(option);
    }

    /// <returns>0 when every level was won without an error, and nine in ten lie in their band or near it.</returns>
    protected override int Run(ParseResult arguments)
    {
        var output = arguments.InvocationConfiguration.Output;
        var (games, seed) = (arguments.GetValue(_games), arguments.GetValue(_seed));
        var (set, slots) = _range.Read(arguments);
        var named = _level.Find(arguments);
        if (named is not null)
            slots = [set.Slots.FirstOrDefault(slot => slot.FileName == named.Name) ?? new Slot(named.Name, named.Number, named.Number, Difficulty.Medium)];
        bool withInterest = arguments.GetValue(_interest);
        var log = new JudgeLog(arguments.GetValue(_log), games, seed, withInterest);
        var verdicts = new List<Verdict>();
        output.WriteLine(Verdict.Heading + (withInterest ? $"\t{Interest.Heading}" : ""));
        foreach (var slot in slots)
        {
            verdicts.Add(log.GetOrAdd(slot.Name, () => Judge(slot)));
            output.WriteLine(verdicts[^1]);
        }
        int first = 1 + set.Slots.Index().FirstOrDefault(place => place.Item == slots[0]).Index;
        if (arguments.GetValue(_plot) is { } plot)
            File.WriteAllText(plot, WinPlot.Of(verdicts, first));
        if (withInterest)
            output.WriteLine(InterestTable.Of(verdicts, first));
        return Summarise(verdicts, output) ? 0 : 1;

        Verdict Judge(Slot slot)
        {
            var level = (named ?? LevelChoice.Of(set, slot)).At(slot) with { Name = $"{slot.Name} ({verdicts.Count + 1} of {slots.Count})" };
            var (limit, jobs) = (level.Document.Limits.Limit, arguments.GetValue(_jobs));
            if (!withInterest)
                return Verdict.Of(slot.Name, DifficultyOf(slot), limit, new Series(GameResult.PlayMany(level, games, seed, jobs)));
            var watched = WatchedGame.PlayMany(level, games, seed, jobs, toResult: true);
            return Verdict.Of(slot.Name, DifficultyOf(slot), limit, new Series([.. watched.Select(static game => game.Result)])) with
            {
                Interest = Interest.Of(level, limit, watched, WatchedGame.PlayMany(level, (games + 1) / 2, seed, jobs, isRandom: true)),
            };
        }
    }

    /// <summary>A level of the map takes it from the shipped table, which follows its line.</summary>
    private static Difficulty DifficultyOf(Slot slot)
    {
        if (!slot.IsOnMap)
            return slot.Difficulty;
        var shipped = LevelTables.LevelDifficulties(ShippedContent.All).FirstOrDefault(rule => rule.Levels.Contains(slot.Number));
        return shipped is null ? slot.Difficulty : Enum.Parse<Difficulty>(shipped.levelDifficulty.ToString());
    }

    private static bool Summarise(List<Verdict> verdicts, TextWriter output)
    {
        int near = verdicts.Count(static verdict => verdict.Miss <= Tolerance);
        int failed = verdicts.Count(static verdict => verdict.Problem is not null);
        int neverWon = verdicts.Count(static verdict => verdict.Wins == 0);
        var stars = Enumerable.Range(0, 3).Select(star => verdicts.Sum(verdict => verdict.Stars[star]));
        output.WriteLine($"within {Tolerance} points of the band {near}, failed {failed}, wins with 1, 2 and 3 stars {string.Join(", ", stars)}");
        output.WriteLine($"levels {verdicts.Count}, in band {verdicts.Count(static verdict => verdict.Miss == 0)}, never won {neverWon}");
        return failed + neverWon == 0 && near * 10 >= verdicts.Count * 9;
    }
}
