using Tundrelle.Game.Board.Elements.Shared.Collectors;
using Tundrelle.Game.Board.Gravity.Top;
using Tundrelle.Game.Board.Numbers;
using Tundrelle.Game.Level.Documents;
using static Tundrelle.Game.Board.Cells.Trait;

namespace Tundrelle.Game.Board.Elements.Mixer;

/// <summary>Mixers fill with the removed candies of their colour, and a full one blasts the square around it.</summary>
public sealed class MixerElement : CollectorElement<MixerPiece>
{
    /// <summary>For mixers and jars, which share a kind.</summary>
    internal const Trait KindTraits = Swaps | Clicks | LetsFire | StaysPlain | HintGives | StaysInView | HammerProof | Exchanged | SparedByChocolate | BarsFrogs;

    private const int FirstFileId = 21;
    private const int FirstTopKind = 12;
    private const int BlastScore = 5000;
    private const int BlastSize = 3;
    private const float SwellSeconds = 0.5f;

    /// <summary>This many arrivals in a cascade step are heard, each a note higher.</summary>
    private const int Notes = 9;

    private CountList _counts = null!;
    private int _notesPlayed;

    public static LevelGoal Order => LevelGoal.Order(22);

    public override IEnumerable<(CandyKind, Trait)> Traits => [(CandyKind.ColorBlast, KindTraits)];

    public override IEnumerable<int> FileIds => InAllColors(FirstFileId);

    public override IEnumerable<TopKind> TopKinds => InAllColors(FirstTopKind, TopRule.Single);

    public override IEnumerable<GoalLook> Goals => [new(Order, "objHoneyComb") { InColor = static color => $"Game-Objectives/mixer_{color}" }];

    public override void Begin() => _counts = new CountList(Level.Counters.ColorBlasts);

    public override void Place(BlockManager cell, Candy candy, int fileId) => GenerateColorBlastCandy(candy, fileId - FirstFileId + 1, _counts.Next());

    public override void Enter(TopArrival arrival, int kind) => GenerateColorBlastCandy(arrival.Candy, kind - FirstTopKind + 1, Board.Top.NextCount(kind));

    /// <param name="candyNo">Its colour; 0 for any of the level's.</param>
    public MixerPiece GenerateColorBlastCandy(Candy candy, int candyNo, int? counter)
        => Board.Dress(candy, new MixerPiece(counter ?? CountList.Usual), CandyKind.ColorBlast, color: candyNo);

    public override void BeginPass()
    {
        base.BeginPass();
        _notesPlayed = 0;
        if (!World.IsHeadless)
            RattleFullest();
    }

    public override int Worth(BlockManager cell) => WorthAsFood(cell);

    public override int? UnitsLeft(LevelGoal goal, int pieces) => goal == Order ? NeedOf(pieces) : null;

    internal void Feed(Meal meal)
    {
        if (meal.Candy.Piece is MixerPiece)
            return;
        Share(meal.Candy.Color, meal.Units, (mixer, units) =>
        {
            Board.PlayClip("honeyCombCandyAnimStart");
            Fly(Candy.PictureOf(meal.Candy.Color), meal.Cell, mixer, NextFlightSeconds(), () => TakeIn(mixer, units));
        });
    }

    /// <summary>The full mixers burst one after another; then all that they have reached goes.</summary>
    internal IEnumerator<Wait>? Burst() => TakeFull() is { Count: > 0 } full ? Burst(full) : null;

    protected override bool IsOpen(BlockManager cell) => cell._BlockType.CanMatch;

    private IEnumerator<Wait> Burst(List<(MixerPiece, BlockManager)> full)
    {
        List<BlockManager> area = [];
        foreach (var (mixer, cell) in full)
        {
            int color = mixer.Candy.Color;
            Board.Counters.Count(Order);
            Board.AddScore(BlastScore);
            mixer.Animate("candyDeath");
            Board.PlayClip("honeyCombScaleAnim");
            yield return Wait.Seconds(SwellSeconds);

            Board.PlayClip("honeyCombBlastSound");
            Board.SpawnEffect($"mixer_blast_{color}", cell._Block.Position with { Z = -1 });
            Board.SpawnEffect($"mixer_parts_{color}", cell._Block.Position with { Z = -5 });
            mixer.View?.Destroy();
            area.AddRange(Board.GetSquareMatrix(cell, BlastSize, isBlastParticle: false, destroySelf: true));
        }
        Board.addToMatchedBlock(area, checkForAdjacent: false);
        yield return Board.Start(Board.UpdateMatchBlocks());
        Board.Pass.downgradedBlocks.Clear();
    }

    /// <summary>Rattles the mixer of each colour that is next to burst.</summary>
    private void RattleFullest()
    {
        for (int color = 1; color <= Candy.Colors; color++)
            Fullest(color)?.Animate("start");
    }

    private void TakeIn(MixerPiece mixer, int units)
    {
        if (++_notesPlayed <= Notes)
            Board.PlayClip($"honeyCombCandyCollect{_notesPlayed}");
        if (Splashes(mixer))
        {
            Board.PlayClip("honeyCombSplash");
            mixer.Animate("candyMix");
            Board.SpawnEffect($"mixer-mix-{mixer.Candy.Color}", mixer.Candy.Object.Position with { Z = -1 });
        }
        mixer.Receive(units);
    }
}
