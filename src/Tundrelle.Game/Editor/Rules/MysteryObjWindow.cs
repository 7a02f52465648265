using Tundrelle.Game.Editor.Controls;
using Tundrelle.Game.Editor.Grid;
using Tundrelle.Game.Editor.Lists;
using Tundrelle.Game.Editor.Model;
using Tundrelle.Game.Editor.Windows;
using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Editor.Rules;

/// <summary>What a mystery opens to: a positive and a negative half, each with its share and its outcomes.</summary>
public sealed class MysteryObjWindow : EditorWindow
{
    private const float HalfHeight = 205;

    private static readonly LevelValue<PrizeCounts> s_counts
        = LevelValue.Prizes.Then(static prizes => prizes.Counts, static (prizes, counts) => prizes with { Counts = counts });
    private static readonly Syntax<int?> s_count = Syntax.Optional(min: WeightedId.Unset);

    private static readonly Syntax<float?> s_share = new(
        static share => share is >= 0 ? FormattableString.Invariant($"{share}") : "",
        static text => Syntax.Optional(0, 100).Parse(text));

    private sealed record Half(WeightedList Outcomes, LevelValue<float?> Share);

    public override string Title => "MysteryObj";

    public override IEnumerable<string> OpenedFrom => [Titles.Extras];

    public override int Order => 20;

    public override Icon Icon => BoardIcons.Candy(CandyIds.BlueMystery);

    public override string Hint => "What a mystery opens to. The two shares total 100.";

    public override IEnumerable<string> Elements => ["posMystery", "negMystery", "PosMystery", "NegMystery"];

    private Half[] Halves => field ??=
    [
        new(new(this, "Positive outcomes", MysteryRows.Positive,
            LevelValue.Prizes.Then(static p => p.PositiveMystery, static (p, list) => p with { PositiveMystery = list }))
        {
            Switch = "Positive Probablity",
            IsNeeded = CounterNeed.Mystery.IsIn,
            NeededBy = "mystery",
            MayBeEmpty = true,
            Extra = ("Count", DrawCount),
        }, LevelValue.Prizes.Then(static p => p.PositiveMysteryPercent, static (p, share) => p with { PositiveMysteryPercent = share })),
        new(new(this, "Negative outcomes", MysteryRows.Negative,
            LevelValue.Prizes.Then(static p => p.NegativeMystery, static (p, list) => p with { NegativeMystery = list }))
        {
            Switch = "Negative Probablity",
            IsNeeded = CounterNeed.Mystery.IsIn,
            NeededBy = "mystery",
            MayBeEmpty = true,
        }, LevelValue.Prizes.Then(static p => p.NegativeMysteryPercent, static (p, share) => p with { NegativeMysteryPercent = share })),
    ];

    public override IEnumerable<Problem> Problems(LevelDocument level)
    {
        var problems = Halves.SelectMany(half => half.Outcomes.Problems(level));
        if (!CounterNeed.Mystery.IsIn(level) || AreSharesAsLoaded(level))
            return problems;
        Half[] used = [.. Halves.Where(static half => half.Outcomes.IsOn)];
        string[] faults = used.Length == 0 ? ["Mystery outcomes: neither half is on, so the total is 0."]
            : SharesOf(level) != 100 ? [FormattableString.Invariant($"Mystery outcomes: the shares of the halves total {SharesOf(level)}, not 100.")]
            : [.. used.Where(static half => half.Outcomes.Items.Count == 0).Select(static half => $"{half.Outcomes.Name}: nothing is chosen, so the total is 0.")];
        return [.. faults.Select(static fault => new Problem(Severity.Probability, fault)), .. problems];
    }

    /// <summary>A list cannot be read without its share, so one that has none gets 0.</summary>
    public override LevelDocument LeaveOut(LevelDocument level)
    {
        bool areSharesWrong = CounterNeed.Mystery.IsIn(level) && !AreSharesAsLoaded(level) && SharesOf(level) != 100;
        foreach (var (outcomes, share) in Halves)
        {
            level = areSharesWrong ? outcomes.Value.Set(level, []) : outcomes.LeaveOut(level);
            level = share.LeaveOutUnless(some => outcomes.Value.Get(some).Count > 0, share.Set(level, share.Get(level) ?? 0), Draft.Original);
        }
        return level;
    }

    protected override void Draw(Gui gui)
    {
        const float toTheBottom = 0, aboveOneSwitch = -42;
        foreach (var (outcomes, share) in Halves)
        {
            gui.Row(() =>
            {
                outcomes.DrawSwitch(gui);
                if (outcomes.IsOn)
                    gui.Scope(outcomes.Name, () => Field(gui, "Share", share, s_share, maxLength: 3, width: 44));
                outcomes.DrawSum(gui);
                if (outcomes == Halves[^1].Outcomes && gui.Button("Reset", ButtonLook.Danger))
                    Reset();
            });
            outcomes.DrawRows(gui, outcomes == Halves[^1].Outcomes ? toTheBottom : Halves[^1].Outcomes.IsOn ? HalfHeight : aboveOneSwitch);
        }
    }

    private static LevelValue<int?> MixerCount(int color) => s_counts.Then(
        counts => counts.Hits.ElementAtOrDefault(color),
        (counts, count) => counts with { Hits = [.. Enumerable.Range(0, Candy.Colors + 1).Select(i => i == color ? count : counts.Hits.ElementAtOrDefault(i))] });

    private float SharesOf(LevelDocument level) => Halves.Where(static half => half.Outcomes.IsOn).Sum(half => Math.Max(0, half.Share.Get(level) ?? 0));

    /// <summary>The loaded level had mysteries, the same halves and the same shares.</summary>
    private bool AreSharesAsLoaded(LevelDocument level) => CounterNeed.Mystery.IsIn(Draft.Original) && Array.TrueForAll(Halves, half =>
        half.Share.Get(level) == half.Share.Get(Draft.Original) && half.Outcomes.IsOn == half.Outcomes.Value.Get(Draft.Original).Count > 0);

    private void DrawCount(Gui gui, WeightedId outcome)
    {
        if (outcome.Id is < MysteryRows.FirstMixer or > MysteryRows.PartyPack)
        {
            gui.Text("");
            return;
        }
        var count = outcome.Id == MysteryRows.PartyPack
            ? s_counts.Then(static counts => counts.PartyPack, static (counts, number) => counts with { PartyPack = number })
            : MixerCount(outcome.Id - MysteryRows.FirstMixer);
        Field(gui, "#Count", count, s_count, maxLength: 3, width: 44);
    }

    /// <summary>The counts of mixers and party packs stay.</summary>
    private void Reset()
    {
        foreach (var (outcomes, share) in Halves)
        {
            outcomes.Reset();
            Draft.Set(share.Clear);
        }
    }
}
