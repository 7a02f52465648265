using Tundrelle.Engine.Animation;
using Tundrelle.Engine.Binding;
using Tundrelle.Game.Board;
using Tundrelle.Game.Board.Elements.Shared.Bosses;
using Tundrelle.Game.Board.Elements.Yeti;
using Tundrelle.Game.Screens.Hud.Scenery;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Audio;

namespace Tundrelle.Game.Screens.Hud.Bosses;

/// <summary>Plays the yeti's clips with their sounds. After each reaction he returns to the loop of his mood.</summary>
public sealed partial class YetiAnimationController : BossCharacter
{
    private const string Idle = "Yeti_Idle";
    private const int IdlesBeforeBlink = 3;
    private const float PatSeconds = 1;

    private enum Mood { Calm, HoldsBig, HoldsSmall, Dizzy, Sad, Cheering }

    private Mood _mood;
    private int _idlesSinceBlink;
    private bool _fallsBack;

    public Skeleton? Body { get => field.Live(); set; }

    public SceneObject? Shadow { get => field.Live(); set; }

    protected override string FallSound => "YetiFallSound";

    protected override string LandingSound => "YetiLandSound";

    private string Clip => Body!.CurrentClip;

    private bool IsHolding => _mood is Mood.HoldsBig or Mood.HoldsSmall;

    private bool IsThrowing => Clip.StartsWith("Yeti_Object_Throw", StringComparison.Ordinal);

    public override void Join(BossElement boss)
    {
        base.Join(boss);
        var yeti = (YetiElement)boss;
        yeti.Preparing += TakeSnow;
        yeti.Aiming += Aim;
        yeti.Throwing += Throw;
        yeti.CalledOff += DropBall;
        yeti.Laughing += () => React("Yeti_Laugh");
        yeti.Bereaved += Mourn;
        Body!.Completed += OnAnimationComplete;
        yeti.Board.InputTaken += (_, _) => Stop(nameof(YetiIdleAnimations));
        GamePlayUI.instance.Object.GetBelow<GamePlayBackgroundUpdator>()?.SetYetiBase();
    }

    public override void Cheer() => Become(Mood.Cheering, "Yeti_Cheer_Jump");

    /// <summary>Starts a clip with its sound. A defeated yeti only falls.</summary>
    public void PlayYetiAnimation([NamesContent(ContentKind.Clip, "yeti/")] string AnimationName, bool ShouldPlayInLoop = false)
    {
        if (Clip == "Yeti_Fall_Down")
            return;
        if (AnimationName != Idle)
            _idlesSinceBlink = 0;
        Body!.Play(AnimationName, ShouldPlayInLoop);
        Stop(nameof(PlayYetiSoundInLoop));
        if (ShouldPlayInLoop && IsHolding)
            Start(nameof(PlayYetiSoundInLoop), PlayYetiSoundInLoop());
        var (sound, delay) = AnimationName switch
        {
            "Yeti_Laugh" or "Yeti_Come_On" => ("YetiLaughSound", 0.1f),
            "Yeti_Take_Snow_Big" or "Yeti_Take_Snow_Small" => ("YetiTakingSnowSound", 0.5f),
            "Yeti_Object_Throw_Big" or "Yeti_Object_Throw_Small" => ("SnowballThrownInAirSound", ReleaseSeconds),
            "Yeti_Jump_Down_On_Stage" => ("YetiEntryJumpSound", 0f),
            "Yeti_Dizziness_start" => ("YetiGroanSound", 0f),
            "Yeti_Cheer_Jump" => ("YetiCheerSound", 0f),
            "Yeti_Fall_Down" => ("YetiDefeatSound", 0f),
            _ => ("", 0f),
        };
        if (sound.Length > 0)
            Later(delay, () => Object.PlaySound(sound));
    }

    protected override void Flinch(bool isFirst)
    {
        if (IsThrowing || Clip == "Yeti_Dizziness_start")
            return;
        _fallsBack = !isFirst && !_fallsBack;
        PlayYetiAnimation(_mood switch
        {
            Mood.HoldsBig => isFirst ? "Yeti_Hit_loop_Big_Power_Pose" : "Yeti_Hit_loop_Big_Power",
            Mood.HoldsSmall => isFirst ? "Yeti_Hit_loop_Small_Power_Pose" : "Yeti_Hit_loop_Small_Power",
            _ => isFirst ? "Yeti_Hit_start" : _fallsBack ? "Yeti_Hit_loop" : "Yeti_Hit_loop_Back",
        });
    }

    protected override void Daze()
    {
        if (IsHolding)
            Puff("yeti_ball_scrub", 0);
        if (_mood != Mood.Dizzy)
            Become(Mood.Dizzy, "Yeti_Dizziness_start");
    }

    protected override void Recover()
    {
        if (_mood == Mood.Dizzy)
            Become(Mood.Calm, "Yeti_Dizziness_reverse");
    }

    protected override void Taunt() => React("Yeti_Come_On");

    protected override void Collapse()
    {
        Shadow?.Active = false;
        Become(Mood.Sad, "Yeti_Fall_Down");
    }

    private void Become(Mood mood, [NamesContent(ContentKind.Clip, "yeti/")] string clip)
    {
        _mood = mood;
        PlayYetiAnimation(clip);
    }

    /// <summary>Plays a clip, but only while nothing else is going on.</summary>
    private void React([NamesContent(ContentKind.Clip, "yeti/")] string clip)
    {
        if (_mood == Mood.Calm && !IsThrowing)
            PlayYetiAnimation(clip);
    }

    private void Mourn(bool isLast)
    {
        if (isLast)
            Become(Mood.Sad, IsHolding ? "Yeti_Power_Create_loop_Big_R" : "Yeti_Sad_P");
        else
            React("Yeti_Afraid");
    }

    private void OnAnimationComplete(string clip)
    {
        if (_mood == Mood.Cheering && GamePlay.instance?.Outcome.gameOver != true)
            _mood = Mood.Calm;
        var (next, loops) = (clip, _mood) switch
        {
            (_, Mood.Cheering) => ("Yeti_Cheer_Jump", true),
            (_, Mood.Dizzy) => ("Yeti_Dizziness_loop", true),
            ("Yeti_Power_Create_loop_Big_R", Mood.Sad) => ("Yeti_Sad_P", false),
            (_, Mood.Sad) => ("Yeti_Sad_L", true),
            ("Yeti_Hit_loop_Big_Power_Pose" or "Yeti_Hit_loop_Big_Power", _) => ("Yeti_Hit_loop_Big_Power_Reverse", false),
            ("Yeti_Hit_loop_Small_Power_Pose" or "Yeti_Hit_loop_Small_Power", _) => ("Yeti_Hit_loop_Small_Power_Reverse", false),
            ("Yeti_Hit_start" or "Yeti_Hit_loop" or "Yeti_Hit_loop_Back", _) => ("Yeti_Hit_reverse", false),
            (_, Mood.HoldsBig) => ("Yeti_Power_Create_loop_Big", true),
            (_, Mood.HoldsSmall) => ("Yeti_Power_Create_loop_Small", true),
            _ => (_idlesSinceBlink++ == IdlesBeforeBlink ? "Yeti_Idle_Eye_Blink" : Idle, false),
        };
        if (next == clip && loops)
            Body!.Play(next, loops);
        else
            PlayYetiAnimation(next, loops);
    }

    private IEnumerator<Wait> PlayYetiSoundInLoop()
    {
        while (true)
        {
            if (!PlayState.isGamePaused)
                Object.PlaySound("YetiCreatingSnowballSound");
            yield return Wait.Seconds(PatSeconds);
        }
    }
}
