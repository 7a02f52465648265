using Tundrelle.Game.Board.Elements.Shared.Collectors;
using Tundrelle.Game.Board.Match;
using Tundrelle.Game.Board.Numbers;
using Tundrelle.Game.Level.Documents;
using static Tundrelle.Game.Board.Cells.Trait;

namespace Tundrelle.Game.Board.Elements.Charger;

/// <summary>A charger stays in its place and takes one unit from each removed candy of its colour. Full, it fires the special that it holds.</summary>
public sealed class ChargerElement : CollectorElement<ChargerPiece>
{
    private const int FirstFileId = 167;
    private const int FullScore = 1000;
    private const float FuseSeconds = 0.75f;

    /// <summary>The level's number for a plus candy; the others are those of <see cref="SpecialType"/>.</summary>
    private const int PlusNumber = 4;

    /// <summary>A candy that became a special is counted again when it fires, but feeds only once.</summary>
    private readonly HashSet<Candy> _doneForPowerCharger = [];

    private CountList _counts = null!;
    private CountList _powers = null!;

    public override IEnumerable<(CandyKind, Trait)> Traits
        => [(CandyKind.PowerCharger, StopsFalls | StopsSlides | Shields | HammerProof | SparedByChocolate | BarsFrogs | BarsIceBags | StopsMonsters)];

    public override IEnumerable<int> FileIds => InAllColors(FirstFileId);

    public override long State => _doneForPowerCharger.Count;

    /// <summary>A list of counts that is too short is filled up with ones.</summary>
    public override void Begin()
    {
        var counts = Level.Counters.PowerChargers;
        _counts = new CountList(counts, counts.Count > 0 ? 1 : CountList.Usual);
        _powers = new CountList(Level.Counters.PowerChargerPowers, fallback: 0);
    }

    public override void Place(BlockManager cell, Candy candy, int fileId) => GeneratePowerCharger(candy, fileId - FirstFileId + 1, _counts.Next());

    public ChargerPiece GeneratePowerCharger(Candy candy, int candyNo, int counter)
    {
        var power = _powers.Next() switch
        {
            0 => (SpecialType)World.Rules.Range(1, PlusNumber),
            PlusNumber => SpecialType.Plus,
            var number => (SpecialType)number,
        };
        return Board.Dress(candy, new ChargerPiece(counter, power), CandyKind.PowerCharger, color: candyNo);
    }

    public override void OnRecycled(Candy candy) => _doneForPowerCharger.Remove(candy);

    public override int Worth(BlockManager cell) => WorthAsFood(cell);

    public override LevelDocument Vary(LevelDocument level, Chance chance)
        => level with { Counters = level.Counters with { PowerChargers = [chance.Range(1, 20), 6], PowerChargerPowers = [chance.Range(1, PlusNumber + 1)] } };

    internal void Feed(Meal meal)
    {
        if (_doneForPowerCharger.Contains(meal.Candy))
            return;
        Share(meal.Candy.Color, 1, (charger, _) =>
        {
            _doneForPowerCharger.Add(meal.Candy);
            Fly(Candy.PictureOf(meal.Candy.Color), meal.Cell, charger, NextFlightSeconds(), () => TakeIn(charger));
        });
    }

    /// <summary>The full chargers become specials. One that lies in a match is left to that match, the others fire.</summary>
    internal IEnumerator<Wait>? Discharge() => TakeFull() is { Count: > 0 } full ? Discharge(full) : null;

    private IEnumerator<Wait> Discharge(List<(ChargerPiece, BlockManager)> full)
    {
        foreach (var (charger, cell) in full)
        {
            Board.Undress(charger.Candy);
            Board.AddScore(FullScore);
            Board.Start(Board.AddPowerEffectToCandy(cell, charger.Power, generatedByMove: false));
            Board.SpawnEffect($"power_charger_{charger.Candy.Color}", cell._Block.Position with { Z = -1.1f });
            Board.PlayClip("powerChargerBlastSound");
        }
        List<BlockManager> firing = [];
        foreach (var (_, cell) in full)
            (Board.GetAllMatchedAdjacentCandys(cell).Count == 0 ? firing : Board.Work.affectedBlockTemp).AddOnce(cell);
        Board.addToMatchedBlock(firing, checkForAdjacent: false);
        yield return Wait.Seconds(FuseSeconds);
        yield return Board.Start(Board.UpdateMatchBlocks());
    }

    private void TakeIn(ChargerPiece charger)
    {
        Board.Flights.PlayHit();
        if (Splashes(charger))
            Board.SpawnEffect($"charger_spark_{charger.Candy.Color}", charger.Candy.Object.Position with { Z = -1 });
        charger.Animate("charge");
        charger.Receive(1);
    }
}
