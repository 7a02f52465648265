using Tundrelle.Game.Board.Elements.Shared.MarkedCandies;
using static Tundrelle.Game.Board.Cells.Trait;

namespace Tundrelle.Game.Board.Elements.Bomb;

/// <summary>A candy that counts the moves down and ends the level at 0. No level file can place it.</summary>
public sealed class BombElement : Element
{
    public override IEnumerable<(CandyKind, Trait)> Traits => [(CandyKind.CountdownBomb, AsCandy | BesideBomb | HammerProof)];

    /// <summary>At 0, bombs do not count down.</summary>
    private int MovesToBlast => Level.Counters.Bomb ?? 0;

    public void GenerateBomb(Candy candy) => Board.Dress(candy, new BombPiece(MovesToBlast), CandyKind.CountdownBomb);

    public void CheckForBomb()
    {
        if (MovesToBlast == 0)
            return;
        foreach (var bomb in Board.All<BombPiece>())
        {
            if (bomb.CountDown() != 0)
                continue;
            if (!Board.Rules.AllMet)
            {
                Board.Outcome.gameOver = true;
                Board.SpawnEffect("cookie_bomb_plate", bomb.Front);
                Board.PlayClip("bigBombFullBreak", limit: true);
            }
            else
            {
                Board.Win();
            }
        }
    }

    private sealed class BombPiece(int moves) : NumberedPiece(moves)
    {
        public override string Picture => $"Candy_{Candy.Color}_Timer";

        protected override string Caption => $"{Math.Max(0, Number)}";

        public int CountDown()
        {
            Number--;
            Show();
            Flinch();
            return Number;
        }

        public override IEnumerator<Wait>? OnRemove(BlockManager cell, Hit hit)
        {
            Pop(cell);
            return null;
        }

        protected override SceneObject MakeView() => Spawn("Prefabs/GamePlay/bombCounter");
    }
}
