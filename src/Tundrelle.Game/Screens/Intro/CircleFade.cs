using Tundrelle.Engine.Ui;

namespace Tundrelle.Game.Screens.Intro;

/// <summary>A part of the intro's portal that grows while a counter runs from 100 to 300.</summary>
public abstract class PortalZoom : Component
{
    protected const float FirstCount = 100;
    private const float LastCount = 300;
    private const float Delay = 1.2f;
    private const float SecondsPerCount = 0.035f;

    protected override void OnFirstFrame() => Start(ScaleIntroScreen());

    protected abstract void Show(float count);

    private IEnumerator<Wait> ScaleIntroScreen()
    {
        Show(FirstCount);
        yield return Wait.Seconds(Delay);
        for (float count = FirstCount; count <= LastCount; count += World.Delta / SecondsPerCount)
        {
            Show(count);
            yield return Wait.NextFrame;
        }
    }
}

/// <summary>The swirl: it rushes towards the player and fades out at the end.</summary>
public sealed class CircleFade : PortalZoom
{
    private const float Growth = 0.0275f;
    private const float FadeStart = 221;
    private const float FadeCounts = 26;

    protected override void Show(float count)
    {
        Object.LocalScale = new Vector3(1 + Growth * (count - FirstCount));
        Get<Image>()!.Alpha = 1 - Math.Clamp((count - FadeStart) / FadeCounts, 0, 1);
    }
}

/// <summary>The sky inside the portal: it opens slowly, then faster and faster.</summary>
public sealed class CircleFade1 : PortalZoom
{
    /// <summary>From each count on, the scale grows by this much more for each count.</summary>
    private static readonly (float From, float Step)[] s_speedUps = [(136, 0.005f), (171, 0.045f), (201, 0.02f), (251, 0.03f)];

    protected override void Show(float count) => Object.LocalScale = new Vector3(s_speedUps.Sum(speedUp => Math.Max(0, count - speedUp.From) * speedUp.Step));
}
