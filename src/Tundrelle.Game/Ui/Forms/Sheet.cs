using System.Numerics;
using Tundrelle.Engine.Binding;
using Tundrelle.Engine.Input;
using Tundrelle.Game.Ui.Languages;

namespace Tundrelle.Game.Ui.Forms;

/// <summary>A question from a stand-in for an outside service. It lies above all windows, takes its own input and stops the game's time.</summary>
public abstract class Sheet : Component, IOwnInput, IEveryTick
{
    /// <summary>Seconds without any press before answers count: whoever hammers on the button that leads here has not read the question.</summary>
    private const float ReadingTime = 0.5f;

    private Action? _confirm;
    private Action? _cancel;
    private float _timeScale;
    private double _pressedAt;
    private bool _isRead;

    [Bound]
    public void OnConfirmPressed() => AnswerPress(_confirm);

    [Bound]
    public void OnCancelPressed() => AnswerPress(_cancel);

    public void Tick()
    {
        if (World.Input.WasPressed(Key.Escape))
            AnswerPress(_cancel);
    }

    /// <summary>Shows a sheet. Exactly one of the two answers is called.</summary>
    protected static T Open<T>([NamesContent(ContentKind.Template)] string template, Action confirm, Action cancel) where T : Sheet
    {
        var world = World.Current;
        var sheet = world.Spawn(template, GameUIController.instance.UICanvas).Get<T>()!;
        sheet.Object.FollowLanguage();
        (sheet._confirm, sheet._cancel, sheet._pressedAt) = (confirm, cancel, world.RealTime);
        (sheet._timeScale, world.TimeScale) = (world.TimeScale, 0);
        InputController.instance.HoldBackKey(sheet, true);
        GameUIController.instance.PlayPopupSound();
        return sheet;
    }

    protected override void OnEnable() => World.Input.Down += OnPress;

    protected override void OnDisable() => World.Input.Down -= OnPress;

    protected override void OnDestroy()
    {
        // The scene was unloaded before the player answered.
        Answer(_cancel);
    }

    private void AnswerPress(Action? answer)
    {
        OnPress(default);
        if (_isRead)
            Answer(answer);
    }

    private void OnPress(Vector2 place)
    {
        _isRead |= World.RealTime - _pressedAt >= ReadingTime;
        _pressedAt = World.RealTime;
    }

    private void Answer(Action? answer)
    {
        if (answer is null)
            return;
        _confirm = _cancel = null;
        World.TimeScale = _timeScale;
        InputController.instance.HoldBackKey(this, false);
        if (World.Pointer.Clicked is { } button)
            GameUIController.instance.OnButtonTap(button);
        Object.Destroy();
        answer();
    }
}
