using Tundrelle.Engine.Binding;
using Tundrelle.Game.Board.Elements.Shared.Bosses;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Audio;

namespace Tundrelle.Game.Screens.Hud.Bosses;

/// <summary>A boss on the stage of the HUD. It acts out what its element reports; no rule waits for it.</summary>
public abstract class BossCharacter : Component
{
    /// <summary>The belly above the feet, in the units of the rig: what hits it there leaves the face in view.</summary>
    private const float BellyHeight = 115;

    /// <summary>A candy that lands so soon after another adds no blow of its own to what the boss shows.</summary>
    private const float BlowSeconds = 0.24f;

    private const float StaggerSeconds = 1.4f;
    private const float TipSeconds = 0.31f;

    private double _blowEnds;

    /// <summary>What falls off the stage at the defeat; the rest of the template is scenery and stays.</summary>
    public SceneObject? Figure { get => field.Live(); set; }

    /// <summary>Its template has something to stand on in upright windows, in place of the stage's hill.</summary>
    public bool BringsGround { get; set; }

    /// <summary>Plays while the defeated boss drops.</summary>
    [NamesContent(ContentKind.Sound)]
    protected virtual string FallSound => MoleAudio._mole_falling;

    [NamesContent(ContentKind.Sound)]
    protected virtual string LandingSound => MoleAudio._mole_hitToSurface;

    /// <summary>Listens to a boss for the rest of its level. A boss with events of its own adds them here.</summary>
    public virtual void Join(BossElement boss)
    {
        boss.Body = new SceneObject(World, "body", Object) { LocalPosition = new Vector3(0, BellyHeight, 0) };
        boss.Flinched += Feel;
        boss.Stunned += Daze;
        boss.Woke += Recover;
        boss.Fed += Feast;
        boss.Healed += Taunt;
        boss.Defeated += () => Start(Fall());
    }

    /// <summary>The objective popup has opened: the boss arrives, and starts its music when it is there.</summary>
    public abstract IEnumerator<Wait> Enter();

    /// <summary>The player has lost.</summary>
    public abstract void Cheer();

    /// <summary>The player has not moved for a while.</summary>
    public virtual void PassTime() { }

    /// <param name="isFirst">It is the first blow of the move.</param>
    protected abstract void Flinch(bool isFirst);

    /// <summary>Comes after the flinch of every blow while the boss is stunned.</summary>
    protected abstract void Daze();

    protected abstract void Recover();

    /// <summary>A worm has arrived.</summary>
    protected virtual void Feast() => Recover();

    /// <summary>The worm has healed it.</summary>
    protected abstract void Taunt();

    /// <summary>It is defeated; 1.4 s later the <see cref="Figure"/> tips over and drops.</summary>
    protected abstract void Collapse();

    /// <summary>The whole level screen trembles.</summary>
    protected static void ShakeScreen() => GamePlayUI.instance.BossStage?.Shake();

    private void Feel(bool isFirst)
    {
        if (!isFirst && World.Time < _blowEnds)
            return;
        _blowEnds = World.Time + BlowSeconds;
        Flinch(isFirst);
    }

    private IEnumerator<Wait> Fall()
    {
        Collapse();
        yield return Wait.Seconds(StaggerSeconds);
        var figure = Figure!;
        figure.TurnTo(-60, 1).Ease(Ease.Linear);
        yield return Wait.Seconds(TipSeconds);
        Object.PlaySound(FallSound);
        var ground = figure.Position with { Y = -World.View.HalfHeight };
        figure.MoveToFront();
        figure.MoveTo(ground - new Vector3(0, 4, 0), 1).Ease(Ease.InCubic);
        yield return Wait.Seconds(BossElement.FallSeconds - StaggerSeconds - TipSeconds);
        figure.Active = false;
        Object.PlaySound(LandingSound);
        ParticleSpawner.ParticlePool.Spawn("mole_dust", place: ground + Vector3.UnitX);
        ShakeScreen();
    }
}
