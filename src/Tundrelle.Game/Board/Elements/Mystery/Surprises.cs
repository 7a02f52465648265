using Tundrelle.Game.Board.Elements.Mixer;
using Tundrelle.Game.Board.Elements.PartyPack;
using Tundrelle.Game.Board.Elements.Shared.Hazards;
using Tundrelle.Game.Board.Elements.SurpriseCandy;
using Tundrelle.Game.Board.Match;
using Tundrelle.Game.Board.Numbers;
using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Board.Elements.Mystery;

/// <summary>Draws a prize or a hazard from the level's lists and applies it to a cell.</summary>
public sealed class Surprises(GamePlay board)
{
    /// <summary>A level without a list draws evenly from 0 to these.</summary>
    private const int LastUnlistedPrize = 65;
    private const int LastUnlistedHazard = 29;

    private readonly Odds _bugPrizes = new(board.Level.Prizes.PositiveBug);
    private readonly Odds _bugHazards = new(board.Level.Prizes.NegativeBug);
    private readonly Odds _mysteryPrizes = new(board.Level.Prizes.PositiveMystery);
    private readonly Odds _mysteryHazards = new(board.Level.Prizes.NegativeMystery);

    /// <summary>The chance in percent that a mystery holds a prize.</summary>
    public float posMysteryProb { get; } = PrizeShare(board.Level.Prizes);

    /// <summary>The counts of the objects among the prizes; they apply only in a level that lists prizes for mysteries.</summary>
    private PrizeCounts? Counts => board.Level.Prizes is { PositiveMystery.Count: > 0 } prizes ? prizes.Counts : null;

    public void generateAsPerPro(BlockManager b, SurpriseKind type)
    {
        var chance = board.World.Rules;
        bool isMystery = type == SurpriseKind.Mystery;
        if (isMystery ? chance.Range(0, 100) < posMysteryProb : type == SurpriseKind.PositiveBug)
            positiveGenerations(b, (isMystery ? _mysteryPrizes : _bugPrizes).DrawOrAny(chance, 0, LastUnlistedPrize));
        else
            nagativeGenerations(b, (isMystery ? _mysteryHazards : _bugHazards).DrawOrAny(chance, 0, LastUnlistedHazard));
    }

    /// <summary>The prizes come in runs of eight: the first keeps the candy's colour, the others give it the colours 1 to 7.</summary>
    public void positiveGenerations(BlockManager b, int caseId)
    {
        var candy = HazardTable.GiveCandy(board, b);
        switch (caseId)
        {
            case >= 1 and <= 7:
                board.changeCandyColor(candy, caseId);
                break;
            case 8:
                MakeSpecial(b, SpecialType.ColorBomb, 0);
                break;
            case >= 9 and <= 16:
                MakeSpecial(b, board.AnyStripe(), caseId - 9);
                break;
            case >= 17 and <= 24:
                MakeSpecial(b, SpecialType.Wrapped, caseId - 17);
                break;
            case >= 33 and <= 40:
                MakeMixer(candy, caseId - 33);
                break;
            case 41:
                board.Elements.Get<PartyPackElement>().GeneratePartypackObj(candy, Counts?.PartyPack);
                board.Goals.RaiseTarget(SurpriseCandyElement.Order);
                break;
            case >= 42 and <= 48:
                board.Goals.RaiseTarget(SurpriseCandyElement.Order);
                break;
            case >= 66 and <= 73:
                MakeSpecial(b, SpecialType.Plus, caseId - 66);
                break;
            case >= 74 and <= 81:
                MakeSpecial(b, SpecialType.StripeSide, caseId - 74);
                break;
            case >= 82 and <= 89:
                MakeSpecial(b, SpecialType.StripeUp, caseId - 82);
                break;
        }
        board.Work.LookAgain(b);
    }

    public void nagativeGenerations(BlockManager b, int caseId) => HazardTable.Apply(board, b, caseId, HazardSource.Surprise);

    /// <summary>
    /// A side without a list, or with 0, is off. An unset side gets what the other leaves of 100; two set ones share the rest equally.
    /// </summary>
    private static float PrizeShare(Prizes prizes)
    {
        float good = prizes.PositiveMystery.Count > 0 ? prizes.PositiveMysteryPercent ?? 0 : 0;
        float bad = prizes.NegativeMystery.Count > 0 ? prizes.NegativeMysteryPercent ?? 0 : 0;
        return (good, bad) switch
        {
            (0, _) => 0,
            (_, 0) => 100,
            (WeightedId.Unset, WeightedId.Unset) => 50,
            (WeightedId.Unset, _) => 100 - bad,
            (_, WeightedId.Unset) => good,
            _ => good + (100 - good - bad) / 2,
        };
    }

    /// <param name="color">0 for any of the level's.</param>
    private void MakeMixer(Candy candy, int color)
    {
        int? count = Counts?.Hits.ElementAtOrDefault(color);
        board.Elements.Get<MixerElement>().GenerateColorBlastCandy(candy, color, count < 0 ? null : count);
        board.Goals.RaiseTarget(MixerElement.Order);
    }

    private void MakeSpecial(BlockManager cell, SpecialType type, int color)
        => board.Start(board.AddPowerEffectToCandy(cell, type, generatedByMove: false, candyNo: color));
}
