using static Tundrelle.Game.Board.Cells.Trait;

namespace Tundrelle.Game.Board.Elements.Key;

/// <summary>Keys match as candies of their colour, pay well, and open the locks of that colour.</summary>
public sealed class KeyElement : Element
{
    private const int FirstFileId = 42;
    private const int KeyWorth = 6;

    public override IEnumerable<(CandyKind, Trait)> Traits => [(CandyKind.Key, AsCandy | StaysPlain | HammerProof | BarsFrogs)];

    public override IEnumerable<int> FileIds => InAllColors(FirstFileId);

    public override void Place(BlockManager cell, Candy candy, int fileId) => GenerateKey(candy, fileId - FirstFileId + 1);

    /// <param name="candyNo">Its colour; 0 for any of the level's.</param>
    public KeyPiece GenerateKey(Candy keyCandy, int candyNo) => Board.Dress(keyCandy, new KeyPiece(), CandyKind.Key, color: candyNo);

    /// <summary>A swap that lines a candy up with nothing but keys earns a bonus.</summary>
    public override void OnSwapMatch(List<List<BlockManager>> match)
    {
        if (match.TrueForAll(static list => list.TrueForAll(static cell => cell._Candy?.Piece is KeyPiece)))
            Board.AddScore(match.Sum(static list => list.Count) switch { 2 => 1000, 3 => 2000, 4 => 2500, _ => 0 });
    }

    public override int Worth(BlockManager cell) => cell._Candy?.Piece is KeyPiece ? KeyWorth : 0;
}
