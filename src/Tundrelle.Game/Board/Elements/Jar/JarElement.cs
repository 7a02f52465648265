using Tundrelle.Game.Board.Elements.IceBag;
using Tundrelle.Game.Board.Elements.Mixer;
using Tundrelle.Game.Board.Elements.Pretzel;
using Tundrelle.Game.Board.Elements.Shared.Collectors;
using Tundrelle.Game.Board.Gravity.Top;
using Tundrelle.Game.Board.Numbers;
using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Board.Elements.Jar;

/// <summary>Jars fill with the removed pretzels, and a full one flies to its order.</summary>
public sealed class JarElement : CollectorElement<JarPiece>
{
    private const int TopId = 94;
    private const int BadgeScore = 400;
    private const int FullScore = 2500;
    private const float SealSeconds = 0.5f;
    private const float CollectSeconds = 1;

    private CountList _counts = null!;

    public static LevelGoal Order => LevelGoal.Order(48);

    public override IEnumerable<(CandyKind, Trait)> Traits => [(CandyKind.ColorBlast, MixerElement.KindTraits)];

    public override IEnumerable<int> FileIds => [153];

    public override IEnumerable<TopKind> TopKinds => [new(TopId)];

    public override IEnumerable<GoalLook> Goals => [new(Order, "pretzelJar") { Message = "txt_levelObj", IsForTable = true }];

    public override void Begin() => _counts = new CountList(Level.Counters.Jars);

    public override void Place(BlockManager cell, Candy candy, int fileId) => GenerateJar(candy, _counts.Next());

    public override void Enter(TopArrival arrival, int kind) => GenerateJar(arrival.Candy, Board.Top.NextCount(kind));

    public JarPiece GenerateJar(Candy candy, int counter) => Board.Dress(candy, new JarPiece(counter), CandyKind.ColorBlast);

    /// <summary>A board without a jar gets the next one at once.</summary>
    internal void Force()
    {
        if (Board.Top.Slots.Any(static slot => slot is { Kind: TopId, Left: > 0 }) && !Board.Has<JarPiece>())
            Board.Top.MoveToFront(TopId);
    }

    internal void Feed(BlockManager cell, PretzelPiece pretzel)
    {
        if (pretzel.Amount > 1 && Board.Has<JarPiece>())
            Board.AddScore(BadgeScore);
        Share(color: null, pretzel.Amount, (jar, units) =>
        {
            jar.Animate("Honey_Jar_Up");
            Board.PlayClip("pretzelJarOpen", limit: true);
            Board.PlayClip("pretzelDestroy", limit: true);
            Fly(pretzel.Picture, cell, jar, NextFlightSeconds(), () => TakeIn(jar, units));
        });
    }

    internal IEnumerator<Wait>? Collect() => TakeFull() is { Count: > 0 } full ? Collect(full) : null;

    public override int? UnitsLeft(LevelGoal goal, int pieces) => goal == Order ? NeedOf(pieces) : null;

    /// <summary>A frozen jar takes nothing until it has thawed.</summary>
    protected override bool IsOpen(BlockManager cell) => cell._BlockType != CellCode.Frozen;

    private IEnumerator<Wait> Collect(List<(JarPiece Jar, BlockManager Cell)> full)
    {
        foreach (var (jar, cell) in full)
        {
            Board.Counters.Count(Order);
            Board.AddScore(FullScore);
            jar.Animate("seal");
            yield return Wait.Seconds(SealSeconds);

            Board.SpawnEffect("pretzel_collect", cell._Block.Position with { Z = -1 });
            if (Level.Objectives.Asks(Order))
                FlyToOrder(cell);
            jar.View?.Destroy();
            jar.Candy.Kind = CandyKind.Plain;

            // The hit only breaks a wire, and the candy stays.
            if (cell._BlockType.IsWired)
                Board.Undress(jar.Candy);
        }
        Board.addToMatchedBlock(full.ConvertAll(static entry => entry.Cell), checkForAdjacent: false);
        yield return Board.Start(Board.UpdateMatchBlocks());
    }

    private void FlyToOrder(BlockManager cell)
    {
        Board.PlayClip(IceBagSounds.iceBagCountUpdate);
        Board.PlayClip(IceBagSounds.iceBagProcessDone);
        Board.PlayClip(IceBagSounds.iceBagCollect, Delay: 0.2f);
        Board.Flights.ToGoal(Board.Flights.Copy("collectors/jarCollect", cell._Block.Position), Order, CollectSeconds);
    }

    private void TakeIn(JarPiece jar, int units)
    {
        Board.PlayClip("pretzelGoInJar");
        if (Splashes(jar))
            Board.SpawnEffect("pretzel_jar_in", jar.Candy.Object.Position with { Z = -1 });
        jar.Animate("HoneyJumpIn");
        jar.Receive(units);
    }
}
