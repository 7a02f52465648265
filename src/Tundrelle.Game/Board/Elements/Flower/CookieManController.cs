using Tundrelle.Engine.Animation;
using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Board.Elements.Flower;

/// <summary>A collected cookie man: he walks to the moves counter, jumps for joy and somersaults into his goal's icon.</summary>
public sealed class CookieManController : Decoration
{
    /// <summary>World units per second.</summary>
    private const float Speed = 4;

    private const float SomersaultSeconds = 1;

    /// <summary>Where he stops, relative to the moves counter.</summary>
    private static readonly Vector3 s_uprightStop = new(1, -1.1f, 0);
    private static readonly Vector3 s_wideStop = new(1.5f, -1.8f, 0);

    public Skeleton? CookieKid { get; set; }

    public void Leave(GamePlay board) => Start(Walk(board));

    private IEnumerator<Wait> Walk(GamePlay board)
    {
        var stop = (board.Hud.PlaceOfMoves + (World.View.IsLandscape ? s_wideStop : s_uprightStop)) with { Z = Object.Position.Z };
        float seconds = Vector3.Distance(Object.Position, stop) / Speed;
        Object.MoveTo(stop, seconds).Ease(Ease.Linear).InRealTime();
        yield return Wait.RealSeconds(seconds);
        yield return Start(JumpIntoGoal(board));
    }

    private IEnumerator<Wait> JumpIntoGoal(GamePlay board)
    {
        CookieKid!.Play("wave");
        yield return Wait.Seconds(0.5f);
        CookieKid.Play("cooki_man_animation");
        board.PlayClip("cookieManJump", 0.1f);
        yield return Wait.Seconds(1.1f);

        CookieKid.Play(World.View.IsLandscape ? "cooki man Jump Rotate_L_animation" : "cooki man Jump Rotate_R_animation");
        var icon = board.Hud.PlaceOfGoal(Objective.SpecialObject) with { Z = Object.Position.Z };
        board.Hud.AwaitAtGoals(SomersaultSeconds);
        Object.MoveAlong(SomersaultSeconds, (Object.Position + icon) / 2 + 0.7f * Vector3.UnitY, icon).Ease(Ease.InOutSine);
        Object.ScaleTo(Object.LocalScale * 0.5f, SomersaultSeconds).Ease(Ease.InQuad);
        yield return Wait.Seconds(SomersaultSeconds);
        board.Hud.HitGoal(Objective.SpecialObject);
        board.SpawnEffect("objective collect1", icon);
        Object.Destroy();
    }
}
