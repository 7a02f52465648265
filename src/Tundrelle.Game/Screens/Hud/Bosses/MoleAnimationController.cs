using Tundrelle.Engine.Animation;
using Tundrelle.Engine.Binding;
using Tundrelle.Engine.Ui;
using Tundrelle.Game.Board;
using Tundrelle.Game.Board.Elements.Mole;
using Tundrelle.Game.Board.Elements.Shared.Bosses;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Audio;

namespace Tundrelle.Game.Screens.Hud.Bosses;

/// <summary>Plays the mole's clips with their sounds. After each reaction he returns to the loop of his mood.</summary>
public sealed class MoleAnimationController : BossCharacter
{
    private const float WhirlSeconds = 1.3f;
    private const float ThrowSpeed = 1.25f;
    private const float HumSeconds = 1;
    private const float SootSeconds = 2.6f;

    /// <summary>From the defeat until the helmet leaves his head, and from then until it lies on the mound.</summary>
    private const float HatLeaves = 1.62f;
    private const float HatSeconds = 1.75f;

    /// <summary>The helmet's brim above the joint of his head, and the height of its flight, in the units of the rig.</summary>
    private const float HatHeight = 190;
    private const float HatRise = 560;

    /// <summary>How far it leans on the mound, and where it lies there.</summary>
    private const float HatTilt = 9;
    private static readonly Vector3 s_hatPlace = new(14, 84, 0);

    private enum Mood { Calm, Charging, Dizzy, Beaten }

    private Mood _mood;
    private bool _fallsBack;

    /// <summary>When dizzy, he groans once in each move that hits him.</summary>
    private bool _mayGroan;

    public Skeleton? Body { get => field.Live(); set; }

    /// <summary>What he stands on beside a board.</summary>
    public SceneObject? Drift { get => field.Live(); set; }

    public SceneObject? Tornado { get => field.Live(); set; }

    public SceneObject? Mound { get => field.Live(); set; }

    /// <summary>The magic in his paw.</summary>
    public SceneObject? Lightning { get => field.Live(); set; }

    public SceneObject? dizzyAnim { get => field.Live(); set; }

    /// <summary>The helmet he leaves behind.</summary>
    public SceneObject? Hat { get => field.Live(); set; }

    /// <summary>What a rocket leaves on his face.</summary>
    public SceneObject? Soot { get => field.Live(); set; }

    private string Clip => Body!.CurrentClip;

    private bool IsThrowing => Clip is "Mole_Object_Throw" or "Mole_Object_reverse";

    public override void Join(BossElement boss)
    {
        base.Join(boss);
        Drift?.Get<Image>()?.PictureName = $"boss_drift_{boss.Board.Hud.Topping}";
        var mole = (MoleElement)boss;
        mole.Paw = Lightning;
        mole.Charging += Charge;
        mole.Throwing += Throw;
        mole.CalledOff += CallOff;
        mole.Laughing += () => React("Mole_Laugh");
        Body!.Completed += OnAnimationComplete;
    }

    public override IEnumerator<Wait> Enter()
    {
        yield return Wait.Seconds(2.3f);
        var tornado = Tornado!;
        tornado.Active = true;
        tornado.MoveLocalTo(Vector3.Zero, WhirlSeconds).From(new Vector3(2400, 200, 0)).Ease(Ease.OutBack);
        Object.PlaySound(MoleAudio._mole_tornado);
        yield return Wait.Seconds(WhirlSeconds - 0.3f);
        Mound!.Active = true;
        Object.PlaySound(MoleAudio._mole_Entrystageup);
        yield return Wait.Seconds(0.3f);
        ParticleSpawner.ParticlePool.Spawn("mole_dust", place: Lightning!.Position with { X = Object.Position.X, Z = -1 });
        Object.PlaySound(MoleAudio._mole_tornadoToNormal);
        Object.PlaySound(MoleAudio._mole_moleEntrymusic);
        tornado.Active = false;
        Figure!.Active = true;
        Figure.ScaleTo(1, 0.5f).From(new Vector3(0.7f, 1.25f, 1)).Ease(Ease.OutElastic);
        yield return Start(MoleJumpAnim());
    }

    public override void Cheer()
    {
        _mood = Mood.Calm;
        PlayMoleAnimation("Mole_Cheer_Jump");
    }

    /// <summary>Starts a clip with its sound, and shows the magic and the stars as it needs them. A defeated mole only falls.</summary>
    public void PlayMoleAnimation([NamesContent(ContentKind.Clip, "mole/")] string AnimationName, bool ShouldPlayInLoop = false)
    {
        if (Clip == "Mole_Fall_Down")
            return;
        Body!.TimeScale = AnimationName == "Mole_Object_Throw" ? ThrowSpeed : 1;
        Body.Play(AnimationName, ShouldPlayInLoop);
        Lightning!.Active = AnimationName.Contains("Creat", StringComparison.Ordinal) || AnimationName == "Mole_Object_Throw";
        dizzyAnim!.Active = _mood == Mood.Dizzy;
        Stop(nameof(PlayMoleSoundInLoop));
        if (AnimationName == "Mole_Object_Creat_loop")
            Start(nameof(PlayMoleSoundInLoop), PlayMoleSoundInLoop());
        var (sound, delay) = AnimationName switch
        {
            "Mole_Laugh" => (MoleAudio._mole_hahaha, 0.2f),
            "Mole_Come_On" => (MoleAudio._mole_Comeonvoice, 0.2f),
            "Mole_Hit_start" or "Mole_Blast" => (MoleAudio._mole_IcecreamHitmole, 0f),
            "Mole_Dizziness_start" => (MoleAudio._mole_Dizziness, 0.2f),
            "Mole_Dizziness_loop" when _mayGroan => (MoleAudio._mole_Dizziness, 0f),
            "Mole_Object_reverse" => (MoleAudio._mole_Throw_Power, 0f),
            "Mole_Cheer_Jump" => (MoleAudio._mole_LevelFailedmolehappy, 0f),
            "Mole_Fall_Down" => (MoleAudio._mole_Death, 0f),
            _ => ("", 0f),
        };
        if (sound.Length > 0)
            Later(delay, () => Object.PlaySound(sound));
        _mayGroan &= sound != MoleAudio._mole_Dizziness;
    }

    protected override void Flinch(bool isFirst)
    {
        _mayGroan |= isFirst;
        if (Clip is "Mole_Object_Throw" or "Mole_Dizziness_start")
            return;
        _fallsBack = !isFirst && !_fallsBack;
        PlayMoleAnimation(_mood == Mood.Charging ? "Mole_Hit_loop_Power_Creating"
            : isFirst ? "Mole_Hit_start" : _fallsBack ? "Mole_Hit_loop" : "Mole_Hit_loop_Back");
    }

    protected override void Recoil()
    {
        _mayGroan = true;
        var soot = Soot!;
        soot.StopTweens();
        soot.Active = true;
        soot.FadeTo(0, 0.7f).From(Vector3.One).After(SootSeconds);
        if (!IsThrowing)
            PlayMoleAnimation("Mole_Blast");
    }

    protected override void Daze()
    {
        if (_mood == Mood.Dizzy)
            return;
        _mood = Mood.Dizzy;
        if (Clip != "Mole_Blast")
            PlayMoleAnimation("Mole_Dizziness_start");
    }

    protected override void Recover()
    {
        if (_mood != Mood.Dizzy)
            return;
        _mood = Mood.Calm;
        PlayMoleAnimation("Mole_Dizziness_reverse");
    }

    protected override void Feast()
    {
        CallOff();
        Recover();
    }

    protected override void Taunt() => PlayMoleAnimation("Mole_Come_On");

    protected override void Collapse()
    {
        _mood = Mood.Beaten;
        PlayMoleAnimation("Mole_Fall_Down");
        Later(HatLeaves, ThrowHat);
    }

    /// <summary>His helmet flies off as he hops, and comes down on his mound when he is gone.</summary>
    private void ThrowHat()
    {
        var (hat, head) = (Hat!, Body!.Node("helmet")!);
        hat.Active = true;
        hat.Position = head.ToWorld(new Vector3(0, HatHeight, 0));
        var path = new TossPath(hat.LocalPosition, s_hatPlace, HatRise);
        World.Tweens.Value(hat, 0, 1, HatSeconds, done =>
        {
            hat.LocalPosition = path.At(done);
            hat.LocalAngle = HatTilt - 720 * (1 - done);
        }).Ease(Ease.Linear).OnEnd(() =>
        {
            hat.PunchScale(new Vector3(0.16f, -0.24f, 0), 0.4f, vibrations: 4);
            hat.PunchAngle(12, 0.7f, vibrations: 5);
            Mound!.PunchScale(new Vector3(0.05f, -0.1f, 0), 0.35f, vibrations: 3);
        });
    }

    /// <summary>The second call, a second before the throw, finds him charged: he takes aim.</summary>
    private void Charge()
    {
        if (_mood == Mood.Charging)
            PlayMoleAnimation("Mole_Object_Creat_Aim");
        if (_mood != Mood.Calm)
            return;
        _mood = Mood.Charging;
        if (!IsThrowing)
            PlayMoleAnimation("Mole_Object_Creat_start");
    }

    private void CallOff()
    {
        if (_mood != Mood.Charging)
            return;
        _mood = Mood.Calm;
        PlayMoleAnimation("Mole_Object_Creat_reverse");
    }

    private void Throw()
    {
        _mood = Mood.Calm;
        PlayMoleAnimation("Mole_Object_Throw");
    }

    /// <summary>Plays a clip, but only while nothing else is going on.</summary>
    private void React([NamesContent(ContentKind.Clip, "mole/")] string clip)
    {
        if (_mood == Mood.Calm)
            PlayMoleAnimation(clip);
    }

    private void OnAnimationComplete(string clip)
    {
        if (clip is "Mole_Idle" or "Mole_Object_Creat_loop" or "Mole_Dizziness_loop")
            return;
        if (clip == "Mole_Cheer_Jump" && GamePlay.instance?.Outcome.gameOver == true)
        {
            // He jumps until the player decides, but shouts only once.
            Body!.Play(clip);
            return;
        }
        string next = (clip, _mood) switch
        {
            ("Mole_Object_Throw", _) => "Mole_Object_reverse",
            ("Mole_Object_Creat_start" or "Mole_Object_Creat_Aim" or "Mole_Hit_loop_Power_Creating", Mood.Charging) => "Mole_Object_Creat_loop",
            (_, Mood.Charging) => "Mole_Object_Creat_start",
            (_, Mood.Dizzy) => "Mole_Dizziness_loop",
            ("Mole_Hit_start" or "Mole_Hit_loop" or "Mole_Hit_loop_Back" or "Mole_Blast", _) => "Mole_Hit_reverse",
            _ => "Mole_Idle",
        };
        PlayMoleAnimation(next, next is "Mole_Idle" or "Mole_Object_Creat_loop" or "Mole_Dizziness_loop");
    }

    private IEnumerator<Wait> MoleJumpAnim()
    {
        yield return Wait.Seconds(0.5f);
        React("Mole_Laugh");
        yield return Wait.Seconds(2);
        if (Clip == "Mole_Idle")
            React("Mole_Come_On");
        yield return Wait.Seconds(0.5f);
        GamePlayUI.instance.PlayBossMusic();
    }

    private IEnumerator<Wait> PlayMoleSoundInLoop()
    {
        while (true)
        {
            if (!PlayState.isGamePaused)
                Object.PlaySound(MoleAudio._mole_Power);
            yield return Wait.Seconds(HumSeconds);
        }
    }
}
