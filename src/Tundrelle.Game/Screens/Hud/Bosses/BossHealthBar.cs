using Tundrelle.Engine.Text;
using Tundrelle.Game.Board;
using Tundrelle.Game.Board.Elements.Shared.Bosses;
using Tundrelle.Game.Ui;

namespace Tundrelle.Game.Screens.Hud.Bosses;

/// <summary>Shows a boss's health. The red part keeps the damage of a move in sight until that move is over.</summary>
public sealed class BossHealthBar : Component
{
    /// <summary>The bar of a living boss is never shorter than its round ends.</summary>
    private const float Shortest = 0.1f;

    private const float TrailDelay = 0.8f;
    private const float SlideSeconds = 0.5f;

    public SceneObject? Content { get => field.Live(); set; }

    public SceneObject? healthBar { get => field.Live(); set; }

    public SceneObject? healthBarRed { get => field.Live(); set; }

    public SceneObject? healthBarYellow { get => field.Live(); set; }

    public Label? Text { get => field.Live(); set; }

    public SceneObject? Glow { get => field.Live(); set; }

    public static string TextOf(double health) => $"{BossElement.PercentOf(health)} %";

    /// <summary>Shows the bar as it stands, without motion.</summary>
    public void Show(double health)
    {
        StopAll();
        foreach (var bar in (ReadOnlySpan<SceneObject?>)[healthBar, healthBarRed, healthBarYellow])
            Slide(bar, health, seconds: 0);
        Text?.Text = TextOf(health);
        Glow?.Active = false;
    }

    public void ShowDamage(double health)
    {
        Slide(healthBar, health, seconds: 0);
        Slide(healthBarYellow, health, seconds: 0);
        Answer(health);
        Content?.StopTweens();
        Content?.LocalScale = Vector3.One;
        Content?.PunchScale(new Vector3(0.04f, 0.16f, 0), 0.25f, vibrations: 3);
        Start(nameof(LowerBars), LowerBars(health));
    }

    /// <summary>Shows a gain of health: with the yellow part at once, and then with the green one.</summary>
    public void ShowHealing(double health)
    {
        Slide(healthBarYellow, health, seconds: 0);
        Answer(health);
        Start(nameof(LowerBars), LowerBars(health));
    }

    public void Leave()
    {
        StopAll();
        Content?.StopTweens();
        Content?.ScaleTo(0, 0.3f).Ease(Ease.InBack).After(0.5f);
    }

    private void Answer(double health)
    {
        Stop(nameof(LowerBars));
        Text?.Text = TextOf(health);
        Glow?.Active = true;
    }

    private IEnumerator<Wait> LowerBars(double health)
    {
        yield return Wait.Until(static () => InputController.canInput || GamePlay.instance?.IsEndingMove != false);
        Slide(healthBar, health, SlideSeconds);
        yield return Wait.Seconds(TrailDelay);
        Slide(healthBarRed, health, SlideSeconds);
        Glow?.Active = false;
    }

    private void Slide(SceneObject? bar, double health, float seconds)
    {
        if (bar?.Rect is not { } box)
            return;
        float part = Shortest + (1 - Shortest) * (float)(health / BossElement.FullHealth);
        bar.StopTweens();
        bar.Active = health > 0;
        if (seconds == 0)
            Set(part);
        else
            World.Tweens.Value(bar, box.AnchorMax.X, part, seconds, Set).Ease(Ease.Linear);

        void Set(float right) => box.AnchorMax = box.AnchorMax with { X = right };
    }
}
