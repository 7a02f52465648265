using Tundrelle.Game.Board.Elements.Key;
using Tundrelle.Game.Board.Elements.Shared.Collectors;
using Tundrelle.Game.Board.Numbers;
using static Tundrelle.Game.Board.Cells.Trait;

namespace Tundrelle.Game.Board.Elements.Lock;

/// <summary>A lock holds up its column until enough keys of its colour have gone. No number in a level file places one.</summary>
public sealed class LockElement : CollectorElement<LockPiece>
{
    private const int OpenScore = 2000;

    public override IEnumerable<(CandyKind, Trait)> Traits
        => [(CandyKind.Lock, Swaps | StaysPlain | StopsFalls | StopsSlides | Shields | StaysInView | HammerProof | SparedByChocolate | BarsFrogs | BarsIceBags
            | StopsMonsters)];

    /// <param name="candyNo">Its colour; 0 for any of the level's.</param>
    [Dormant("no level drops it in")]
    public LockPiece GenerateLock(Candy lockCandy, int candyNo, int counter = CountList.Usual)
        => Board.Dress(lockCandy, new LockPiece(counter), CandyKind.Lock, color: candyNo);

    internal void Feed(BlockManager cell, KeyPiece key)
        => Share(key.Candy.Color, 1, (padlock, _) => Fly(key.Picture, cell, padlock, FlightSeconds, () => TakeIn(padlock)));

    /// <summary>Removes the open locks, as plain candies of their colour.</summary>
    internal IEnumerator<Wait>? Open() => TakeFull() is { Count: > 0 } full ? Open(full) : null;

    private IEnumerator<Wait> Open(List<(LockPiece, BlockManager)> full)
    {
        foreach (var (padlock, cell) in full)
        {
            Board.AddScore(OpenScore);
            Board.SpawnEffect($"lock{padlock.Candy.Color}", cell._Block.Position with { Z = -1 });
            Board.PlayClip(GamePlaySounds.wireCandyBreak);
            Board.Undress(padlock.Candy);
            yield return Board.Start(Board.DestroyThisCandy(cell));
            if (cell._BlockType.IsPlayable)
                Board.Work.LookAgain(cell);
        }
    }

    private void TakeIn(LockPiece padlock)
    {
        Board.Flights.PlayHit();
        padlock.Animate("unlock");
        padlock.Receive(1);
    }
}
