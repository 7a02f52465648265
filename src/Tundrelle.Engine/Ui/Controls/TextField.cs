using Tundrelle.Engine.Binding;
using Tundrelle.Engine.Input;

namespace Tundrelle.Engine.Ui.Controls;

/// <summary>Lets the player type one line of text, or several. Text that does not fit scrolls with the caret.</summary>
public sealed partial class TextField : Control
{
    private readonly EditedText _edited = new();

    /// <summary>The text and its caret without what an input method is composing; null while it composes nothing.</summary>
    private (string Text, int Caret)? _settled;

    /// <summary>Setting it puts the caret at the end. <see cref="MaxLength"/> applies only to what the player enters.</summary>
    public string Text
    {
        get => _edited.Text;
        set
        {
            _settled = null;
            _edited.Set(value);
            Rebuild();
        }
    }

    /// <summary>Lines wrap, and Enter starts a new one.</summary>
    public bool IsMultiline { get; set; }

    /// <summary>Shows a dot for each letter.</summary>
    public bool IsPassword { get; set; }

    /// <summary>The greatest <see cref="string.Length"/> that the player can reach by typing or pasting.</summary>
    public int MaxLength { get; set; } = 1000;

    /// <summary>The bound method that gets the text after each edit.</summary>
    public ValueCall<string> Change { get; set; }

    /// <summary>The bound method that gets the text when Enter is pressed in a single line.</summary>
    public ValueCall<string> Submit { get; set; }

    public event Action<string>? Changed;

    internal override void OnText(string text) => Edit(() =>
    {
        RemoveComposed();
        _edited.Insert(text, MaxLength, IsMultiline);
    });

    internal override void OnComposed(string? text)
    {
        if (text is null)
        {
            _settled = null;
            return;
        }
        Edit(() =>
        {
            RemoveComposed();
            if (text.Length == 0)
                return;
            _settled = (Text, _edited.Caret);
            _edited.Insert(text, MaxLength, IsMultiline);
        });
    }

    internal override bool OnKey(Key key)
    {
        if (_layout is not { } layout)
            return false;
        // Some systems report the keys that an input method uses, too.
        if (_settled is not null)
            return true;
        int caret = _edited.Caret, line = layout.LineOf(caret);
        switch (key)
        {
            case Key.Backspace or Key.Delete:
                Edit(() => _edited.Remove(key == Key.Delete ? caret : caret - 1));
                break;
            case Key.Paste:
                OnText(World.Clipboard.Text);
                break;
            case Key.Enter when IsMultiline:
                OnText("\n");
                break;
            case Key.Enter:
                if (MayAct)
                    Submit.Run(this, Text);
                break;
            case Key.Left or Key.Right:
                MoveCaret(caret + (key == Key.Left ? -1 : 1));
                break;
            case Key.Home or Key.End:
                MoveCaret(key == Key.Home ? layout.StartOf(line) : layout.EndOf(line));
                break;
            case Key.Up or Key.Down when IsMultiline:
                MoveCaret(PositionAt(layout, line + (key == Key.Up ? -1 : 1), layout.Width(layout.StartOf(line), caret)));
                break;
            default:
                // The blank itself arrives as text.
                return key == Key.Space;
        }
        return true;
    }

    private void Edit(Action edit)
    {
        string before = Text;
        edit();
        if (Text == before)
            return;
        Rebuild();
        Changed?.Invoke(Text);
        Change.Run(this, Text);
    }

    private void RemoveComposed()
    {
        if (_settled is var (text, caret))
        {
            _edited.Set(text);
            _edited.Caret = caret;
        }
        _settled = null;
    }

    private void MoveCaret(int position)
    {
        _edited.Caret = position;
        Show();
    }
}
