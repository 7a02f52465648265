using Tundrelle.Engine;
using Tundrelle.Game.Editor.Controls;

namespace Tundrelle.Play.Damage;

/// <summary>Looks at the level editor, and clicks and types anywhere in it.</summary>
internal sealed class RandomDesigner(World world, Chance chance) : Gui
{
    private readonly Spoiler _spoiler = new(chance);

    /// <summary>One of this many controls is used in each pass; 0 only looks.</summary>
    public int Rarity { get; set; }

    private bool IsUsed => Rarity > 0 && chance.Range(0, Rarity) == 0;

    /// <summary>One step of the world and one pass of its screens.</summary>
    public void Pass()
    {
        world.Step();
        BeginPass(world.View);
        GuiScreen.DrawAll(world, this);
    }

    public override void Row(Action content) => content();

    public override void Scroll(string id, float height, Action content) => content();

    public override void Heading(string text) { }

    public override void Text(string text, Tone tone = Tone.Plain) { }

    public override void Picture(Icon icon, float side = 28) { }

    public override bool Button(string label, ButtonLook look = ButtonLook.Plain, bool isEnabled = true, Icon? icon = null) => isEnabled && IsUsed;

    public override bool Toggle(string label, bool isOn, Icon? icon = null) => IsUsed;

    public override bool Choice(string label, bool isChosen, Icon? icon = null) => !isChosen && IsUsed;

    public override bool Tile(string label, string badge, Icon icon, bool isChosen) => IsUsed;

    public override string? TextField(string label, string text, FieldLook look)
        => IsUsed && _spoiler.AnyValue is var typed ? typed[..Math.Min(typed.Length, look.MaxLength)] : null;

    protected override void DrawPanel(string id, GuiArea area, Action content) => content();

    protected override void DrawDialog(string title, Action content) => content();

    protected override void DrawTable(IReadOnlyList<string> headers, IEnumerable<Action> lines, float? height)
    {
        foreach (var line in lines)
            line();
    }
}
