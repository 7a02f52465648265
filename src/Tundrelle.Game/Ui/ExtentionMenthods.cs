using System.Globalization;
using Tundrelle.Game.Ui.Transitions;

namespace Tundrelle.Game.Ui;

/// <summary>Small helpers that many screens use.</summary>
public static class ExtentionMenthods
{
    public static int TryParseInt(string? Value, int defaultValueToReturn)
        => int.TryParse(Value, CultureInfo.InvariantCulture, out int number) ? number : defaultValueToReturn;

    [Dormant("each file format has its own reader of numbers")]
    public static float TryParseFloat(string? Value, float defaultValueToReturn)
        => float.TryParse(Value, NumberStyles.Float, CultureInfo.InvariantCulture, out float number) ? number : defaultValueToReturn;

    /// <summary>Plays the opening of a window; false when it has none.</summary>
    public static bool OnWindowSpawned(this SceneObject thisWindow)
    {
        if (thisWindow.Get<WindowTransition>() is not { } transition)
            return false;
        transition.OnWindowSpawn();
        return true;
    }

    /// <summary>Plays the closing of a window, which then removes itself; false when it has none.</summary>
    public static bool OnWindowDepawned(this SceneObject thisWindow)
    {
        if (thisWindow.Get<WindowTransition>() is not { } transition)
            return false;
        transition.OnWindowDespawn();
        return true;
    }

    /// <summary>Activates a dark backdrop and fades it in; does nothing without a <see cref="FadeAlpha"/>.</summary>
    [Dormant("backdrops fade by their own tweens")]
    public static void FadeInAlpha(this SceneObject BlackBG, float time, float AlphaValue)
    {
        if (BlackBG.Get<FadeAlpha>() is not { } fade)
            return;
        BlackBG.Active = true;
        fade.FadeInAlpha(time, AlphaValue);
    }

    /// <inheritdoc cref="FadeAlpha.FadeOutAlpha"/>
    [Dormant("backdrops fade by their own tweens")]
    public static void FadeOutAlpha(this SceneObject BlackBG, float time, float delay, bool DestroyBlackBg)
        => BlackBG.Get<FadeAlpha>()?.FadeOutAlpha(time, delay, DestroyBlackBg);
}
