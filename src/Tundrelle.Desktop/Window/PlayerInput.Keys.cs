using Microsoft.Xna.Framework.Input;
using Tundrelle.Desktop.Outside;
using Tundrelle.Desktop.Tools;
using Tundrelle.Engine.Input;

namespace Tundrelle.Desktop.Window;

/// <summary>Reports keys, typed text, and what an input method is still composing.</summary>
internal sealed partial class PlayerInput
{
    private static readonly Dictionary<Keys, Key> s_keys = new()
    {
        [Keys.Escape] = Key.Escape,
        [Keys.Enter] = Key.Enter,
        [Keys.Space] = Key.Space,
        [Keys.Tab] = Key.Tab,
        [Keys.Back] = Key.Backspace,
        [Keys.Delete] = Key.Delete,
        [Keys.Left] = Key.Left,
        [Keys.Right] = Key.Right,
        [Keys.Up] = Key.Up,
        [Keys.Down] = Key.Down,
        [Keys.Home] = Key.Home,
        [Keys.End] = Key.End,
        [Keys.PageUp] = Key.PageUp,
        [Keys.PageDown] = Key.PageDown,
    };

    /// <summary>Keys that came while an input method was composing, and what they type. They count after the text that they end.</summary>
    private readonly Queue<Action> _waiting = [];

    /// <summary>What an input method is composing. The focused field shows it.</summary>
    private string _composed = "";

    /// <summary>What the field kept when the player went on while it was still being composed. Some input methods type it afterwards.</summary>
    private string _kept = "";
    private bool _mustReset;
    private LetterOf _letter;

    /// <summary>Whose the next typed character is.</summary>
    private enum LetterOf
    {
        InputMethod,
        Key,
        Shortcut,
    }

    private bool GuiTakesKeys => Gui is not null && DesktopGui.TakesKeys;

    public void Press(Keys key)
    {
        // What came before the key goes first.
        Stroke stroke;
        while (Strokes.Take(out stroke) && stroke.Kind != StrokeKind.Key)
            Report(stroke);
        bool isShortcut = IsShortcut(stroke.Held), isLetter = IsLetter(key);
        var known = MeaningOf(key, stroke, isShortcut);
        // With another alphabet, a shortcut also types its letter.
        _letter = !isLetter ? LetterOf.InputMethod : !isShortcut ? LetterOf.Key : key == Keys.None ? LetterOf.Shortcut : LetterOf.InputMethod;
        // The editor's fields take no text while Ctrl is held.
        bool endsText = known is not null || isLetter && !isShortcut && key != Keys.None || GuiTakesKeys && key is Keys.LeftControl or Keys.RightControl;
        // Linux reports only the keys that an input method does not use.
        if (OperatingSystem.IsLinux() && _composed.Length > 0 && endsText)
            _waiting.Enqueue(Act);
        else
            Act();

        void Act()
        {
            if (Gui is not null)
                ImGuiInput.Press(key, stroke.Held);
            if (!GuiTakesKeys && known is { } used)
                game.Report(used);
        }
    }

    public void Release(Keys key)
    {
        if (Gui is null)
            return;
        if (_waiting.Count > 0)
            _waiting.Enqueue(() => ImGuiInput.Report(key, isDown: false));
        else
            ImGuiInput.Report(key, isDown: false);
    }

    /// <summary>AltGr is reported as Ctrl and Alt on Windows, and types characters.</summary>
    private static bool IsShortcut(Modifiers held)
        => (held & (OperatingSystem.IsMacOS() ? Modifiers.Command : Modifiers.Control)) != 0 && (held & Modifiers.Alt) == 0;

    /// <summary>Does the key type a character? Those of other alphabets have no name.</summary>
    private static bool IsLetter(Keys key)
        => key is Keys.None or Keys.Space or (>= Keys.D0 and <= Keys.Z) or (>= Keys.NumPad0 and <= Keys.Divide) or >= Keys.OemSemicolon;

    private static Key? MeaningOf(Keys key, Stroke stroke, bool isShortcut)
    {
        bool hasShift = (stroke.Held & Modifiers.Shift) != 0;
        // Layouts of other alphabets have no V. There its usual place counts.
        bool isV = key == Keys.V || key == Keys.None && stroke.IsV;
        return isV && isShortcut || key == Keys.Insert && hasShift ? Key.Paste
            : key == Keys.Tab && hasShift ? Key.BackTab
            : s_keys.TryGetValue(key, out var known) ? known : null;
    }

    /// <summary>Reports clicks and text since the last key; true if there were any.</summary>
    private bool ReportStrokes()
    {
        bool hasAny = false;
        for (; Strokes.Take(out var stroke); hasAny = true)
            Report(stroke);
        X11Keys.Settle();
        GoOn();
        if (_mustReset)
            Sdl.ResetInputMethod();
        (_mustReset, _letter) = (false, LetterOf.InputMethod);
        return hasAny;
    }

    private void Report(Stroke stroke)
    {
        switch (stroke.Kind)
        {
            case StrokeKind.Press or StrokeKind.Release:
                ReportClick(stroke.Place, stroke.Kind == StrokeKind.Press);
                break;
            case StrokeKind.Text:
                Type(stroke.Text);
                break;
            case StrokeKind.Composed:
                Compose(stroke.Text);
                break;
        }
    }

    private void Type(string text)
    {
        var letter = _letter;
        _letter = LetterOf.InputMethod;
        if (letter == LetterOf.Shortcut)
            return;
        if (letter == LetterOf.Key && _waiting.Count > 0)
        {
            _waiting.Enqueue(Send);
        }
        else if (letter == LetterOf.InputMethod && _kept.StartsWith(text, StringComparison.Ordinal))
        {
            _kept = _kept[text.Length..];
        }
        else
        {
            _composed = "";
            Send();
        }

        void Send()
        {
            if (GuiTakesKeys)
                ImGuiInput.Type(text);
            else
                game.ReportText(text);
        }
    }

    private void Compose(string text)
    {
        if (_composed.Length == 0)
            GoOn();
        (_composed, _mustReset, _letter) = (text, false, LetterOf.InputMethod);
        if (text.Length > 0)
            _kept = "";
        if (!GuiTakesKeys)
            game.ReportComposed(text);
    }

    /// <summary>Reports the keys that waited for the input method. If it still has not ended, they end the composition.</summary>
    private void GoOn()
    {
        if (_waiting.Count > 0)
            EndComposing();
        while (_waiting.TryDequeue(out var act))
            act();
    }

    /// <summary>Whoever goes on while an input method is composing means what the field shows.</summary>
    private void EndComposing()
    {
        if (_composed.Length == 0)
            return;
        (_composed, _kept, _mustReset) = ("", _composed, true);
        if (GuiTakesKeys)
            ImGuiInput.TypeAhead(_kept);
        else
            game.ReportComposed(null);
    }
}
