using System.Numerics;
using ImGuiNET;
using Tundrelle.Engine;
using Tundrelle.Game.Editor.Controls;

namespace Tundrelle.Desktop.Tools;

/// <summary>The colours and measures of the designers' tools: dark and quiet, so that the game's pictures stand out.</summary>
internal static class Theme
{
    public const float LetterSize = 19;
    public const float HeadingSize = 22;
    public const float SmallSize = 15;
    public const float LineHeight = 30;
    public const float Gap = 8;
    public const float Rounding = 6;

    public static readonly uint Panel = Color("#1D2539");
    public static readonly uint Well = Color("#121828");
    public static readonly uint Line = Color("#323E5C");
    public static readonly uint Control = Color("#303C5A");
    public static readonly uint Hovered = Color("#40507A");
    public static readonly uint Accent = Color("#2F7FE0");
    public static readonly uint Bright = Color("#6DB4FF");
    public static readonly uint Letters = Color("#E6ECF8");
    public static readonly uint Faint = Color("#93A4C3");
    public static readonly uint Error = Color("#FF8090");
    public static readonly uint ErrorWell = Color("#4A1F2E");
    public static readonly uint Disabled = Color("#5A6888");
    public static readonly uint Dim = Color("#080B14B0");

    private static readonly uint s_good = Color("#6FDCA0");
    private static readonly uint s_warning = Color("#FFC966");
    private static readonly uint s_accentHovered = Color("#4A96F2");
    private static readonly uint s_dangerHovered = Color("#7A2D42");

    public static uint Of(Tone tone) => tone switch
    {
        Tone.Faint => Faint,
        Tone.Good => s_good,
        Tone.Warning => s_warning,
        Tone.Error => Error,
        _ => Letters,
    };

    public static (uint Ground, uint Letters) Of(ButtonLook look, bool isHovered) => look switch
    {
        ButtonLook.Primary or ButtonLook.ChosenTab => (isHovered ? s_accentHovered : Accent, uint.MaxValue),
        ButtonLook.Danger => (isHovered ? s_dangerHovered : ErrorWell, isHovered ? Letters : Error),
        ButtonLook.Tab => isHovered ? (Control, Letters) : (Well, Faint),
        _ => (isHovered ? Hovered : Control, Letters),
    };

    public static void Apply()
    {
        var style = ImGui.GetStyle();
        (style.WindowPadding, style.ItemSpacing, style.CellPadding) = (new(12, 11), new(Gap, Gap), new(6, 4));
        style.FramePadding = new Vector2(8, (LineHeight - LetterSize) / 2);
        style.FrameRounding = style.ScrollbarRounding = style.PopupRounding = Rounding;
        (style.WindowBorderSize, style.FrameBorderSize, style.ScrollbarSize, style.DisabledAlpha) = (1, 1, 12, 1);
        (ImGuiCol, uint)[] colors =
        [
            (ImGuiCol.Text, Letters), (ImGuiCol.WindowBg, Panel), (ImGuiCol.PopupBg, Well), (ImGuiCol.Border, Line), (ImGuiCol.FrameBg, Well),
            (ImGuiCol.ScrollbarBg, 0), (ImGuiCol.ScrollbarGrab, Control), (ImGuiCol.ScrollbarGrabHovered, Hovered), (ImGuiCol.ScrollbarGrabActive, Accent),
            (ImGuiCol.TableHeaderBg, Well), (ImGuiCol.TableRowBgAlt, Color("#FFFFFF08")), (ImGuiCol.TextSelectedBg, Accent), (ImGuiCol.NavHighlight, 0),
        ];
        foreach (var (place, color) in colors)
            style.Colors[(int)place] = ImGui.ColorConvertU32ToFloat4(color);
    }

    public static uint Pack(Tint tint)
        => (uint)(tint.R * 255) | (uint)(tint.G * 255) << 8 | (uint)(tint.B * 255) << 16 | (uint)(tint.A * 255) << 24;

    private static uint Color(string text) => Pack(Tint.Parse(text));
}
