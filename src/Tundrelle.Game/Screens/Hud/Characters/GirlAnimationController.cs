using Tundrelle.Engine.Animation;
using Tundrelle.Engine.Binding;
using Tundrelle.Game.Board;
using Tundrelle.Game.Ui.Audio;

namespace Tundrelle.Game.Screens.Hud.Characters;

/// <summary>
/// Plays the girl's reactions to the board, one clip at a time with its sound, and returns to her idle clip. After a
/// win only dance clips play.
/// </summary>
public sealed class GirlAnimationController : Component
{
    private const string Idle = "Girl_Idle";
    private const string Dance = "Girl_Dance_loop";

    /// <summary>Seconds after a voice sound in which cheers play without sound.</summary>
    private const float SilentSeconds = 10;

    private double _silentUntil;

    private Skeleton Girl => Get<Skeleton>()!;

    private static bool IsWon => GamePlay.instance?.Outcome.gameComplete == true;

    /// <summary>Plays a clip once. Asking for the clip that is playing does not restart it.</summary>
    public void PlayGirlAnimation([NamesContent(ContentKind.Clip, "girl/")] string name)
    {
        var girl = Girl;
        if (!IsRunning || girl.CurrentClip == name || IsWon && (girl.CurrentClip == Dance || !name.StartsWith("Girl_Dance", StringComparison.Ordinal)))
            return;
        girl.TimeScale = name == "Girl_Skid" ? 2 : 1;
        girl.Play(name);
        PlayGirlSound(name);
    }

    /// <summary>The goals of the level are met: she marvels at them, until she leaps and dances.</summary>
    public void Marvel()
    {
        if (!IsRunning)
            return;
        Girl.TimeScale = 1;
        Girl.Play("Girl_Surprised");
    }

    /// <summary>Ends the dance of an armed power.</summary>
    public void EndDance()
    {
        if (IsRunning && !IsWon && Girl.CurrentClip is Dance or "Girl_Dance_start")
            Girl.Play("Girl_Dance_Reverse");
    }

    protected override void OnEnable() => Girl.Completed += OnAnimationComplete;

    protected override void OnDisable() => Girl.Completed -= OnAnimationComplete;

    private void OnAnimationComplete(string clip)
    {
        switch (clip)
        {
            case "Girl_Dance_start":
                Girl.Play(Dance, loops: true);
                break;
            case "Girl_Afraid":
                Later(1, Recover);
                break;
            case Idle or Dance or "Girl_Sad":
                break;
            case var _ when IsWon:
                Girl.Play("Girl_Dance_start");
                break;
            default:
                Girl.TimeScale = 1;
                Girl.Play(Idle, loops: true);
                break;
        }
    }

    private void Recover()
    {
        if (Girl.CurrentClip == "Girl_Afraid")
            Girl.Play("Girl_Afraid_Reverse");
    }

    private void PlayGirlSound(string clip)
    {
        bool isCheer = clip is "Girl_Happy" or "Girl_Extreme_Happy";
        if (isCheer && World.Time < _silentUntil)
            return;
        if (isCheer || clip is "Girl_Hi" or "Girl_Bell_Total")
            _silentUntil = World.Time + SilentSeconds;
        var (sound, delay) = clip switch
        {
            "Girl_Hi" => ("_girl_Hello", 0.7f),
            "Girl_Skid" => ("_girl_ComingWithCart", 0f),
            "Girl_Bell_Total" => ("_girl_Bell", 0.7f),
            "Girl_Happy" or "Girl_Extreme_Happy" => ("_girl_HappyJump", 0.3f),
            "Girl_Afraid" => ("_girl_MovesLeft", 0.5f),
            "Girl_Dance_start" => ("_girl_Dance", 0f),
            _ => ("", 0f),
        };
        if (sound.Length > 0)
            Later(delay, () => Object.PlaySound(sound));
    }
}
