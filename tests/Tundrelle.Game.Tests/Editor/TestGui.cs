using Tundrelle.Game.Editor.Controls;

namespace Tundrelle.Game.Tests.Editor;

/// <summary>
/// The designers' GUI without a window. A control is named by its label, with as many of its scopes in front as make it unique:
/// "Colors" or "Blue/Count". While a dialog is open only its controls exist.
/// </summary>
internal sealed class TestGui(World world) : Gui
{
    private readonly List<Control> _controls = [];
    private readonly List<string> _texts = [];
    private readonly List<Icon> _pictures = [];
    private (string Id, string? Text)? _input;

    /// <param name="Value">The text of a field, or "on" and "off".</param>
    public sealed record Control(string Id, string Value = "", bool IsEnabled = true, FieldLook? Look = null, Icon? Icon = null);

    /// <summary>The title of the open dialog.</summary>
    public string? DialogTitle { get; private set; }

    public IReadOnlyList<Control> Controls => _controls;

    /// <summary>Of the controls, and those that stand alone.</summary>
    public IEnumerable<Icon> Icons => _controls.Select(static control => control.Icon).OfType<Icon>().Concat(_pictures);

    /// <summary>All texts and headings, one in each line.</summary>
    public string Texts => string.Join('\n', _texts);

    public Control this[string name]
    {
        get
        {
            var found = Find(name);
            Assert.True(found.Count == 1, $"'{name}' names {found.Count} of: {string.Join(", ", _controls.Select(static control => control.Id))}");
            return found[0];
        }
    }

    public bool Has(string name) => Find(name).Count > 0;

    public bool IsOn(string name) => this[name].Value == "on";

    public void Click(string name) => Act(name, null);

    /// <summary>Replaces a field's text, as far as the field accepts it.</summary>
    public void Type(string name, string text) => Act(name, text);

    /// <summary>One step of the world and one pass of its screens.</summary>
    public void Pass()
    {
        world.Step();
        BeginPass(world.View);
        DialogTitle = null;
        _controls.Clear();
        _texts.Clear();
        _pictures.Clear();
        GuiScreen.DrawAll(world, this);
        Assert.Empty(_controls.GroupBy(static control => control.Id).Where(static same => same.Count() > 1).Select(static same => same.Key));
    }

    public override void Row(Action content) => content();

    public override void Scroll(string id, float height, Action content) => content();

    public override void Heading(string text) => _texts.Add(text);

    public override void Text(string text, Tone tone = Tone.Plain) => _texts.Add(text);

    public override void Picture(Icon icon, float side = 28) => _pictures.Add(icon);

    public override bool Button(string label, ButtonLook look = ButtonLook.Plain, bool isEnabled = true, Icon? icon = null)
        => Add(new(IdOf(label), IsEnabled: isEnabled, Icon: icon)) && isEnabled;

    public override bool Toggle(string label, bool isOn, Icon? icon = null) => Add(new(IdOf(label), isOn ? "on" : "off", Icon: icon));

    public override bool Choice(string label, bool isChosen, Icon? icon = null) => Toggle(label, isChosen, icon) && !isChosen;

    public override bool Tile(string label, string badge, Icon icon, bool isChosen) => Toggle($"{badge} {label}".Trim(), isChosen, icon);

    public override string? TextField(string label, string text, FieldLook look)
        => Add(new(IdOf(label), text, Look: look)) && _input?.Text is { } typed ? typed[..Math.Min(typed.Length, look.MaxLength)] : null;

    protected override void DrawPanel(string id, GuiArea area, Action content) => content();

    protected override void DrawDialog(string title, Action content)
    {
        DialogTitle = title;
        _controls.Clear();
        _texts.Clear();
        Scope(title, content);
    }

    protected override void DrawTable(IReadOnlyList<string> headers, IEnumerable<Action> lines, float? height)
    {
        foreach (var line in lines)
            line();
    }

    private string IdOf(string label) => Path + label.TrimStart('#').TrimEnd(' ', ':');

    private bool Add(Control control)
    {
        _controls.Add(control);
        return _input?.Id == control.Id;
    }

    private List<Control> Find(string name)
        => _controls.FindAll(control => control.Id == name) is [_] exact ? exact : _controls.FindAll(control => control.Id.EndsWith("/" + name, StringComparison.Ordinal));

    private void Act(string name, string? text)
    {
        _input = (this[name].Id, text);
        Pass();
        _input = null;
        Pass();
    }
}
