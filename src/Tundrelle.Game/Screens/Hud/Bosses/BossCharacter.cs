using Tundrelle.Engine.Animation;
using Tundrelle.Engine.Binding;
using Tundrelle.Engine.Ui;
using Tundrelle.Game.Board.Elements.Shared.Bosses;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Audio;

namespace Tundrelle.Game.Screens.Hud.Bosses;

/// <summary>A boss on the stage of the HUD. It acts out what its element reports; no rule waits for it.</summary>
public abstract class BossCharacter : Component
{
    /// <summary>The belly above the feet, in the units of the rig: what hits it there leaves the face in view.</summary>
    private const float BellyHeight = 115;

    /// <summary>The boss shows no new blow for a candy that lands within this time of another.</summary>
    private const float BlowSeconds = 0.24f;

    /// <summary>Seconds after a rocket's blast in which the boss shows no other blow.</summary>
    private const float BlastSeconds = 1.1f;

    /// <summary>Seconds from the defeat until the boss leaves the ground, and from then until it begins to drop.</summary>
    private const float StaggerSeconds = 1.4f;
    private const float TipSeconds = 0.31f;

    /// <summary>How high it hops off the stage, and how far to the side and below the picture it lands, in scene units.</summary>
    private const float Hop = 0.9f;
    private const float Drift = 0.9f;
    private const float WideDrift = 0.4f;
    private const float Depth = 1.6f;

    /// <summary>Blows within this time of one another count together, like the candies of one match.</summary>
    private const float MatchSeconds = 0.5f;

    /// <summary>A match that takes this percentage of his health shows at full strength.</summary>
    private const double FullWeight = 12;

    /// <summary>The size of the impact behind him, from the lightest to the heaviest match.</summary>
    private const float LeastImpact = 0.4f;
    private const float GrowSeconds = 0.12f;
    private const float FadeSeconds = 0.2f;

    private double _health;
    private double _weight;
    private double _matchEnds;
    private double _blowEnds;
    private double _blastEnds;

    /// <summary>What falls off the stage at the defeat; the rest of the template is scenery and stays.</summary>
    public SceneObject? Figure { get => field.Live(); set; }

    /// <summary>Flares up behind the figure when a match hits it.</summary>
    public SceneObject? Impact { get => field.Live(); set; }

    /// <summary>What it stands on above the board; nothing if the stage's hill carries it there.</summary>
    public List<SceneObject> HighGround { get; set; } = [];

    /// <summary>What it stands on beside the board.</summary>
    public List<SceneObject> LowGround { get; set; } = [];

    /// <summary>Plays while the defeated boss drops.</summary>
    [NamesContent(ContentKind.Sound)]
    protected virtual string FallSound => MoleAudio._mole_falling;

    [NamesContent(ContentKind.Sound)]
    protected virtual string LandingSound => MoleAudio._mole_hitToSurface;

    /// <summary>Listens to a boss for the rest of its level. A boss with events of its own adds them here.</summary>
    public virtual void Join(BossElement boss)
    {
        boss.Body = new SceneObject(World, "body", Object) { LocalPosition = new Vector3(0, BellyHeight, 0) };
        _health = boss.Health;
        boss.Flinched += Feel;
        boss.Damaged += () => Weigh(boss.Health);
        boss.Healed += () => _health = boss.Health;
        boss.Blasted += Burst;
        boss.Stunned += Daze;
        boss.Woke += Recover;
        boss.Fed += Feast;
        boss.Healed += Taunt;
        boss.Defeated += () => Start(Fall());
    }

    public void StandAboveBoard(bool isAbove)
    {
        foreach (var thing in HighGround)
            thing.Active = isAbove;
        foreach (var thing in LowGround)
            thing.Active = !isAbove;
    }

    /// <summary>The objective popup has opened: the boss arrives, and starts its music when it is there.</summary>
    public abstract IEnumerator<Wait> Enter();

    /// <summary>The player has lost.</summary>
    public abstract void Cheer();

    /// <summary>The player has not moved for a while.</summary>
    public virtual void PassTime() { }

    /// <param name="isFirst">It is the first blow of the move.</param>
    protected abstract void Flinch(bool isFirst);

    /// <summary>A rocket throws it back.</summary>
    protected virtual void Recoil() => Flinch(isFirst: true);

    /// <summary>Comes after the flinch at every blow while the boss is stunned.</summary>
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

    /// <summary>It hops up, and drops in an arc while it turns once about its belly.</summary>
    private void Tumble(SceneObject figure, Vector3 end, float seconds)
    {
        var belly = new Vector2(0, BellyHeight * figure.WorldScale.Y);
        var start = figure.Position;
        var path = new TossPath(start + new Vector3(belly, 0), end, Hop);
        World.Tweens.Value(figure, 0, 1, seconds, done =>
        {
            float angle = -360 * done * done;
            figure.LocalAngle = angle;
            figure.Position = path.At(done) - new Vector3(Vector2.Transform(belly, Matrix3x2.CreateRotation(float.DegreesToRadians(angle))), 0);
        }).Ease(Ease.Linear);
    }

    private void Burst()
    {
        _blastEnds = World.Time + BlastSeconds;
        Recoil();
        ShakeScreen();
    }

    private void Feel(bool isFirst)
    {
        if (World.Time < _blastEnds || !isFirst && World.Time < _blowEnds)
            return;
        _blowEnds = World.Time + BlowSeconds;
        Flinch(isFirst);
    }

    /// <summary>Each blow of a match adds to what the others have shown.</summary>
    private void Weigh(double health)
    {
        double damage = _health - health;
        _health = health;
        _weight = World.Time < _matchEnds ? _weight + damage : damage;
        _matchEnds = World.Time + MatchSeconds;
        if (World.Time >= _blastEnds)
            Jolt((float)Math.Sqrt(Math.Min(1, _weight / FullWeight)));
    }

    /// <param name="strength">Up to 1.</param>
    private void Jolt(float strength)
    {
        if (Impact is not { } impact || Figure?.GetBelow<Skeleton>()?.Object is not { } body)
            return;
        if (!impact.Active)
        {
            impact.Active = true;
            impact.LocalScale = new Vector3(LeastImpact / 2, LeastImpact / 2, 1);
            impact.LocalAngle = World.Looks.Range(0, 360);
        }
        impact.StopTweens();
        impact.Get<Image>()!.Alpha = 1;
        impact.ScaleTo(float.Lerp(LeastImpact, 1, strength), GrowSeconds).Ease(Ease.OutBack);
        impact.FadeTo(0, FadeSeconds).After(GrowSeconds).OnEnd(() => impact.Active = false);
        body.StopTweens();
        body.LocalScale = Vector3.One;
        body.PunchScale(new Vector3(0.2f, -0.2f, 0) * strength, 0.4f, vibrations: 4);
    }

    private IEnumerator<Wait> Fall()
    {
        Collapse();
        yield return Wait.Seconds(StaggerSeconds);
        var figure = Figure!;
        var ground = new Vector3(figure.Position.X + (World.View.IsLandscape ? WideDrift : Drift), -World.View.HalfHeight, figure.Position.Z);
        Tumble(figure, ground - new Vector3(0, Depth, 0), BossElement.FallSeconds - StaggerSeconds);
        yield return Wait.Seconds(TipSeconds);
        Object.PlaySound(FallSound);
        figure.MoveToFront();
        yield return Wait.Seconds(BossElement.FallSeconds - StaggerSeconds - TipSeconds);
        figure.Active = false;
        Object.PlaySound(LandingSound);
        ParticleSpawner.ParticlePool.Spawn("mole_dust", place: ground + Vector3.UnitX);
        ShakeScreen();
    }
}
