using System.Numerics;
using ImGuiNET;
using Tundrelle.Engine;
using Tundrelle.Game.Editor.Controls;

namespace Tundrelle.Desktop.Tools;

// The controls. Most are an invisible button with a look of our own drawn on it.
internal sealed partial class DesktopGui
{
    private const float Padding = 11;
    private const float IconSide = 26;
    private const float NarrowestText = 200;

    private static readonly Vector2 s_tile = new(70, 78);

    private static ImDrawListPtr Canvas => ImGui.GetWindowDrawList();

    public override void Heading(string text)
    {
        ImGui.PushFont(_renderer.HeadingFont);
        Write(text, Theme.Bright);
        ImGui.PopFont();
    }

    public override void Text(string text, Tone tone = Tone.Plain) => Write(text, Theme.Of(tone));

    public override void Picture(Icon icon, float side = 28)
    {
        Place(side);
        var size = new Vector2(side, Math.Max(side, Theme.LineHeight));
        Draw(icon, ImGui.GetCursorScreenPos() + size / 2, side);
        ImGui.Dummy(size);
    }

    public override bool Button(string label, ButtonLook look = ButtonLook.Plain, bool isEnabled = true, Icon? icon = null)
    {
        float padding = look is ButtonLook.Tab or ButtonLook.ChosenTab ? Padding - 3 : Padding;
        var (least, most, isHovered, isClicked) = Claim(label, new(CaptionWidth(label, icon) + 2 * padding, Theme.LineHeight));
        var (ground, letters) = isEnabled ? Theme.Of(look, isHovered && !ImGui.IsItemActive()) : (Theme.Well, Theme.Disabled);
        Canvas.AddRectFilled(least, most, ground, Theme.Rounding);
        DrawCaption(label, icon, least + new Vector2(padding, 0), letters);
        return isClicked && isEnabled;
    }

    public override bool Toggle(string label, bool isOn, Icon? icon = null)
    {
        const float width = 32, radius = 9;
        var (left, isHovered, isClicked) = Marked(label, icon, width, isOn);
        Canvas.AddRectFilled(left - new Vector2(0, radius), left + new Vector2(width, radius), isOn ? Theme.Accent : isHovered ? Theme.Hovered : Theme.Control, radius);
        Canvas.AddCircleFilled(left + new Vector2(isOn ? width - radius : radius, 0), radius - 2.5f, isOn ? Theme.Letters : Theme.Faint);
        return isClicked;
    }

    public override bool Choice(string label, bool isChosen, Icon? icon = null)
    {
        const float radius = 9;
        var (left, isHovered, isClicked) = Marked(label, icon, 2 * radius, isChosen);
        var centre = left + new Vector2(radius, 0);
        Canvas.AddCircleFilled(centre, radius, isChosen ? Theme.Accent : isHovered ? Theme.Hovered : Theme.Control);
        Canvas.AddCircleFilled(centre, isChosen ? 3.5f : radius - 2, isChosen ? Theme.Letters : Theme.Well);
        return isClicked && !isChosen;
    }

    public override bool Tile(string label, string badge, Icon icon, bool isChosen)
    {
        const float side = 42;
        var (least, most, isHovered, isClicked) = Claim($"{badge} {label}", s_tile);
        if (!ImGui.IsItemVisible())
            return false;
        Canvas.AddRectFilled(least, most, isChosen ? Theme.Accent : isHovered ? Theme.Hovered : Theme.Well, Theme.Rounding);
        Draw(icon, least + new Vector2(s_tile.X / 2, 4 + side / 2), side);
        ImGui.PushFont(_renderer.SmallFont);
        var lines = Wrap(label, s_tile.X - 4);
        foreach (var (index, line) in lines.Index())
        {
            float top = side + 5 + (lines.Count == 1 ? 7 : 14 * index);
            Canvas.AddText(least + new Vector2(MathF.Round((s_tile.X - WidthOf(line)) / 2), top), Theme.Letters, line);
        }
        if (badge.Length > 0)
        {
            Canvas.AddRectFilled(least, least + new Vector2(WidthOf(badge) + 7, Theme.SmallSize + 1), Theme.Control, Theme.Rounding);
            Canvas.AddText(least + new Vector2(3, 0), Theme.Faint, badge);
        }
        ImGui.PopFont();
        if (isHovered)
            Tip(label, Theme.Letters);
        return isClicked;
    }

    public override string? TextField(string label, string text, FieldLook look)
    {
        float labelWidth = CaptionWidth(label, null) is > 0 and var caption ? caption + Theme.Gap : 0;
        string example = look.Example.Length > 0 ? $"e.g. {look.Example}" : "";
        Place(labelWidth + look.Width + (example.Length > 0 ? Theme.Gap + WidthOf(example) : 0));
        DrawCaption(label, null, ImGui.GetCursorScreenPos(), Theme.Letters);
        ImGui.SetCursorPosX(ImGui.GetCursorPosX() + labelWidth);
        ImGui.SetNextItemWidth(look.Width);
        ImGui.PushStyleColor(ImGuiCol.FrameBg, look.Fault is null ? Theme.Well : Theme.ErrorWell);
        // ImGui counts bytes, and a loaded text may be longer than one that can be typed.
        int longest = Math.Max(look.MaxLength, System.Text.Encoding.UTF8.GetByteCount(text));
        var flags = ImGuiInputTextFlags.AutoSelectAll | (look.IsSecret ? ImGuiInputTextFlags.Password : 0);
        bool isEdited = ImGui.InputText($"##{Path}{label}", ref text, (uint)longest, flags);
        ImGui.PopStyleColor();
        if (look.Fault is not null || ImGui.IsItemActive())
            Canvas.AddRect(ImGui.GetItemRectMin(), ImGui.GetItemRectMax(), look.Fault is null ? Theme.Bright : Theme.Error, Theme.Rounding);
        if (look.Fault is { } fault && ImGui.IsItemHovered())
            Tip(fault, Theme.Error);
        if (example.Length > 0)
            Within(Flow.InRow, () => Write(example, Theme.Faint, staysInLine: true));
        return isEdited ? text : null;
    }

    private static float WidthOf(string text) => text.Length > 0 ? ImGui.CalcTextSize(text).X : 0;

    private static string Shown(string label) => label.StartsWith('#') ? "" : label.TrimEnd(' ', ':');

    private static float CaptionWidth(string label, Icon? icon)
        => WidthOf(Shown(label)) + (icon is null ? 0 : Shown(label).Length > 0 ? IconSide + 5 : IconSide);

    private static void Tip(string text, uint color)
    {
        ImGui.BeginTooltip();
        ImGui.PushStyleColor(ImGuiCol.Text, color);
        ImGui.TextUnformatted(text);
        ImGui.PopStyleColor();
        ImGui.EndTooltip();
    }

    /// <summary>At most two lines; what does not fit is cut off.</summary>
    private static List<string> Wrap(string text, float width)
    {
        List<string> lines = [];
        foreach (string word in text.Split(' '))
        {
            if (lines.Count == 2 || lines.Count == 1 && WidthOf($"{lines[0]} {word}") <= width)
                lines[^1] += " " + word;
            else
                lines.Add(word);
        }
        for (int i = 0; i < lines.Count; i++)
        {
            while (WidthOf(lines[i]) > width)
                lines[i] = lines[i].TrimEnd('.')[..^1] + "..";
        }
        return lines;
    }

    private void Write(string text, uint color, bool staysInLine = false)
    {
        if (staysInLine)
            ImGui.SameLine();
        else
            Place(Math.Min(WidthOf(text), NarrowestText));
        if (_flow != Flow.Down)
            ImGui.AlignTextToFramePadding();
        ImGui.PushStyleColor(ImGuiCol.Text, color);
        ImGui.PushTextWrapPos(_isInTable || staysInLine ? -1 : 0);
        ImGui.TextUnformatted(text.Length > 0 ? text : " ");
        ImGui.PopTextWrapPos();
        ImGui.PopStyleColor();
    }

    private (Vector2 Least, Vector2 Most, bool IsHovered, bool IsClicked) Claim(string label, Vector2 size)
    {
        Place(size.X);
        bool isClicked = ImGui.InvisibleButton(Path + label, size);
        return (ImGui.GetItemRectMin(), ImGui.GetItemRectMax(), ImGui.IsItemHovered(), isClicked);
    }

    /// <summary>A caption beside the room for a mark; returns the middle of that room's left edge.</summary>
    private (Vector2 Left, bool IsHovered, bool IsClicked) Marked(string label, Icon? icon, float markWidth, bool isOn)
    {
        float caption = CaptionWidth(label, icon);
        var (least, _, isHovered, isClicked) = Claim(label, new(markWidth + (caption > 0 ? caption + 10 : 0), Theme.LineHeight));
        DrawCaption(label, icon, least + new Vector2(markWidth + 6, 0), isOn || isHovered ? Theme.Letters : Theme.Faint);
        return (least + new Vector2(0, Theme.LineHeight / 2), isHovered, isClicked);
    }

    private void DrawCaption(string label, Icon? icon, Vector2 corner, uint color)
    {
        if (icon is not null)
            Draw(icon, corner + new Vector2(IconSide, Theme.LineHeight) / 2, IconSide);
        if (Shown(label) is { Length: > 0 } text)
            Canvas.AddText(Vector2.Round(corner + new Vector2(icon is null ? 0 : IconSide + 5, (Theme.LineHeight - Theme.LetterSize) / 2)), color, text);
    }

    private void Draw(Icon icon, Vector2 centre, float side)
    {
        if (!ImGui.IsRectVisible(centre - new Vector2(side / 2), centre + new Vector2(side / 2)))
            return;
        foreach (var (picture, place, tint) in icon.Parts)
        {
            var (texture, part) = _textures.Get(picture);
            var toScreen = place * new Matrix3x2(side, 0, 0, -side, centre.X, centre.Y);
            var first = new Vector2(picture.Offset.X, picture.Size.Y - picture.Offset.Y) - picture.Pivot * picture.Size;
            Canvas.AddImageQuad(
                _renderer.IdOf(texture), At(0, 0), At(1, 0), At(1, 1), At(0, 1),
                new(part.Left, part.Top), new(part.Right, part.Top), new(part.Right, part.Bottom), new(part.Left, part.Bottom),
                Theme.Pack(new Tint(tint.R * tint.A, tint.G * tint.A, tint.B * tint.A, tint.A)));

            Vector2 At(float across, float down) => Vector2.Transform(first + picture.DrawnSize * new Vector2(across, -down), toScreen);
        }
        foreach (var text in icon.Texts)
            Draw(text, centre + text.Centre * new Vector2(side, -side), text.Size * side);
    }

    private void Draw(IconText text, Vector2 centre, float letterSize)
    {
        const float lineToLetter = 1.4f;
        float height = letterSize * lineToLetter;
        var corner = centre - ImGui.CalcTextSize(text.Text) * (height / ImGui.GetFontSize()) / 2;
        foreach (var shift in (ReadOnlySpan<Vector2>)[new(-1, 0), new(1, 0), new(0, -1), new(0, 1)])
            Canvas.AddText(ImGui.GetFont(), height, corner + shift, text.Outline.A > 0 ? Theme.Pack(text.Outline) : 0, text.Text);
        Canvas.AddText(ImGui.GetFont(), height, corner, Theme.Pack(text.Color), text.Text);
    }
}
