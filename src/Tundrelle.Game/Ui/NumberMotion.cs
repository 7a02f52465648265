using System.Globalization;
using Tundrelle.Engine.Text;

namespace Tundrelle.Game.Ui;

/// <summary>Animations for changing numbers. A headless world only sets the text.</summary>
public static class NumberMotion
{
    private const float Swollen = 1.35f;
    private const float SettleSeconds = 0.28f;
    private const float Overshoot = 2.5f;

    /// <summary>Scales the label up and lets it spring back.</summary>
    public static void Bump(this Label number)
    {
        if (number.World.IsHeadless)
            return;
        number.Object.LocalScale = new(Swollen);
        number.Object.ScaleTo(1, SettleSeconds).Ease(Ease.OutBack, Overshoot).InRealTime();
    }

    /// <summary>Counts the label to a new value. Stop the returned tween before setting another text.</summary>
    public static Tween? CountTo(this Label number, int from, int to, float seconds)
    {
        if (!number.World.IsHeadless)
            return number.World.Tweens.Value(number.Object, 0, 1, seconds, part => Show(from + (int)((to - from) * part))).Ease(Ease.OutCubic).InRealTime();
        Show(to);
        return null;

        void Show(int value) => number.Text = value.ToString("N0", CultureInfo.InvariantCulture);
    }
}
