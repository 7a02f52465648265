using Tundrelle.Engine.Binding;
using Tundrelle.Game.Board;
using Tundrelle.Game.Board.Effects;
using Tundrelle.Game.Board.Elements.SmallYeti;
using Tundrelle.Game.Board.Elements.Yeti;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Audio;

namespace Tundrelle.Game.Screens.Hud.Bosses;

/// <summary>What the yeti does in several steps: his entry, making and throwing a snowball, and his idle show.</summary>
public sealed partial class YetiAnimationController
{
    /// <summary>When the snowball leaves his paw in a throw clip.</summary>
    private const float ReleaseSeconds = 0.9f;

    /// <summary>Half the distance between his feet, in the units of the rig.</summary>
    private const float Stance = 150;

    private const float DropHeight = 2400;

    /// <summary>How far a snowball rises at most, and how far below the top of the picture it stays, in scene units.</summary>
    private const float Rise = 0.25f;
    private const float Headroom = 0.8f;

    /// <summary>The size of a thrown snowball when it leaves his paw, where it is larger in wide windows, and when it lands. In between it comes towards the player.</summary>
    private const float ThrownSize = 1.23f;
    private const float WideThrownSize = 1.44f;
    private const float LandingSize = 1.45f;
    private const float Approach = 0.83f;

    /// <summary>The size of its shadow when it is thrown and when it lands.</summary>
    private const float WideShadow = 3.6f;
    private const float NarrowShadow = 1.1f;

    private int _idleRounds;

    public override IEnumerator<Wait> Enter()
    {
        yield return Wait.Seconds(2.7f);
        Figure!.Active = true;
        Figure.MoveLocalTo(Vector3.Zero, 0.5f).From(new Vector3(0, DropHeight, 0)).Ease(Ease.InQuad);
        yield return Wait.Seconds(0.25f);
        React("Yeti_Jump_Down_On_Stage");
        yield return Wait.Seconds(0.25f);
        Shadow?.Active = true;
        Land();
        yield return Wait.Seconds(0.5f);
        React("Yeti_Laugh");
        yield return Wait.Seconds(1.5f);
        GamePlayUI.instance.PlayBossMusic();
    }

    public override void PassTime()
    {
        Stop(nameof(YetiIdleAnimations));
        Start(nameof(YetiIdleAnimations), YetiIdleAnimations());
    }

    /// <summary>He looks about and jumps by turns, and a small yeti raises his eyebrows. A move cuts it short: only the clip plays on.</summary>
    private IEnumerator<Wait> YetiIdleAnimations()
    {
        if (_mood == Mood.Calm && _idleRounds++ % 2 == 1)
        {
            React("Yeti_Idle_Jump_On_Stage");
            yield return Wait.Seconds(0.7f);
            if (Clip != "Yeti_Idle_Jump_On_Stage")
                yield break;
            Object.PlaySound("YetiJumpSnowAnimationSound");
            Land();
        }
        else
        {
            React("Yeti_See_Right_Left");
        }
        yield return Wait.Seconds(World.Looks.Range(1.2f, 2));
        if (InputController.canInput && GamePlay.instance?.All<SmallYetiPiece>() is [_, ..] smallYetis)
            World.Looks.Pick(smallYetis).Figure?.Play("Eyebrow_Up_Down");
    }

    private void Land()
    {
        Puff("yeti_jump", -Stance);
        Puff("yeti_jump", Stance);
        Puff("yeti_jump-environ", 0);
        Object.PlaySound("SnowballSpreadingSound");
        ShakeScreen();
    }

    private void TakeSnow(Snowball ball)
    {
        bool isBig = ball.IsBig();
        Become(isBig ? Mood.HoldsBig : Mood.HoldsSmall, isBig ? "Yeti_Take_Snow_Big" : "Yeti_Take_Snow_Small");
        Later(0.2f, () =>
        {
            Puff("yeti_ball_scrub", Stance);
            if (isBig)
                Puff("yeti_ball_scrub", -Stance);
        });
    }

    private void DropBall()
    {
        if (IsHolding)
            Become(Mood.Calm, _mood == Mood.HoldsBig ? "Yeti_Power_Create_loop_Big_R" : "Yeti_Object_Creat_reverse");
    }

    private void Aim()
    {
        if (IsHolding)
            PlayYetiAnimation(_mood == Mood.HoldsBig ? "Yeti_Aim_Big" : "Yeti_Aim_Small");
    }

    private void Throw(Snowball ball, BlockManager target)
    {
        Become(_mood == Mood.Dizzy ? Mood.Dizzy : Mood.Calm, ball.IsBig() ? "Yeti_Object_Throw_Big" : "Yeti_Object_Throw_Small");
        Later(ReleaseSeconds, () => Release(ball, target));
    }

    /// <summary>Replaces the snowball of the rig with one that flies to the cell in an arc.</summary>
    private void Release(Snowball ball, BlockManager target)
    {
        const float Seconds = YetiElement.ThrowSeconds - ReleaseSeconds;
        var start = Body!.Node("Snow_Ball")!.Position with { Z = ArcFlight.Depth };
        if (target._Block.IsDestroyed || GamePlay.instance?.SpawnEffect(ball.IsBig() ? "yeti-magic-balls-big" : "yeti-magic-balls", start) is not { } flying)
            return;
        var end = target._Block.Position with { Z = ArcFlight.Depth };
        var path = new TossPath(start, end, Math.Min(Rise, World.View.HalfHeight - Headroom - start.Y));
        var size = flying.LocalScale;
        float thrownSize = World.View.IsLandscape ? WideThrownSize : ThrownSize;
        World.Tweens.Value(flying, 0, 1, Seconds, done =>
        {
            flying.Position = path.At(done);
            flying.LocalScale = size * (float.Lerp(thrownSize, LandingSize, done) + Approach * MathF.Sin(MathF.PI * done));
        }).Ease(Ease.Linear);
        ParticleSpawner.ParticlePool.Despawn(flying, Seconds);
        if (GamePlay.instance.SpawnEffect("yeti-ball-shadow", end) is { } shadow)
        {
            shadow.ScaleTo(shadow.LocalScale * NarrowShadow, Seconds).From(shadow.LocalScale * WideShadow).Ease(Ease.InQuad);
            shadow.FadeTo(0.8f, Seconds).From(Vector3.Zero).Ease(Ease.InQuad);
            ParticleSpawner.ParticlePool.Despawn(shadow, Seconds);
        }
        Later(Seconds, ShakeScreen);
    }

    /// <summary>Shows an effect on the ground, this far to the right of his middle.</summary>
    private void Puff([NamesContent(ContentKind.Template, "ParticleSpawn/")] string effect, float aside)
        => ParticleSpawner.ParticlePool.Spawn(effect, place: (Object.Position + new Vector3(aside * Object.WorldScale.X, 0, 0)) with { Z = -1 });
}
