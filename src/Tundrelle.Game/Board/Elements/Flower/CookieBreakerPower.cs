using Tundrelle.Game.Board.Powers;
using Tundrelle.Game.Level.Documents;
using Tundrelle.Game.Profile;

namespace Tundrelle.Game.Board.Elements.Flower;

/// <summary>The player's power that turns one flower cookie into a doll. It does nothing once the level asks for no more cookie men.</summary>
internal sealed class CookieBreakerPower(FlowerElement flowers) : AimedPower(flowers.Board, PowerId.CookieBreaker)
{
    private const float SwingSeconds = 0.4f;
    private const float RestSeconds = 0.85f;

    public override float? HoldSeconds => null;

    public override bool Accepts(BlockManager cell) => Holds(cell, CandyKind.Flower);

    public override IEnumerator<Wait> Strike(BlockManager cell)
    {
        Record(UpdatedLevelDataField.CookieBreaker);
        Board.SpawnView("Prefabs/GamePlay/mallet_animation", cell._Block);
        yield return Wait.Seconds(SwingSeconds);
        if (Board.Rules.IsOpen(Objective.SpecialObject))
        {
            Board.SpawnEffect("cookie man power", cell._Block.Position with { Z = -5 });
            Board.PlayClip("cookieBreak");
            flowers.ConvertToCookieDoll(cell);
            Board.AddScore(FlowerPiece.DollScore);
        }
        yield return Wait.Seconds(RestSeconds);
    }
}
