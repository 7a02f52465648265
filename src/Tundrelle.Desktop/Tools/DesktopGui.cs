using System.Numerics;
using ImGuiNET;
using Microsoft.Xna.Framework.Graphics;
using Tundrelle.Desktop.Drawing;
using Tundrelle.Engine;
using Tundrelle.Engine.Storage;
using Tundrelle.Game.Editor.Controls;

namespace Tundrelle.Desktop.Tools;

/// <summary>The designers' GUI in the window, made with Dear ImGui. This part runs its frames and lays controls out.</summary>
internal sealed partial class DesktopGui : Gui, IDisposable
{
    private const float DialogWidth = 520;
    private const ImGuiWindowFlags Fixed = ImGuiWindowFlags.NoTitleBar | ImGuiWindowFlags.NoResize | ImGuiWindowFlags.NoMove | ImGuiWindowFlags.NoNavFocus;

    private readonly nint _context = ImGui.CreateContext();
    private readonly ImGuiRenderer _renderer;
    private readonly PictureTextures _textures;
    private Flow _flow;
    private bool _isInTable;
    private bool _hasDialog;
    private bool _hadDialog;

    public unsafe DesktopGui(GraphicsDevice device, PictureTextures textures)
    {
        _renderer = new ImGuiRenderer(device, ContentRoot.File("fonts/Nunito-ExtraBold.ttf"));
        _textures = textures;
        var io = ImGui.GetIO();
        io.NativePtr->IniFilename = null;
        io.BackendFlags |= ImGuiBackendFlags.RendererHasVtxOffset;
        ImGuiInput.Connect();
        Theme.Apply();
    }

    /// <summary>Where the next control goes.</summary>
    private enum Flow
    {
        Down,
        NextCell,
        RowStart,
        InRow,
    }

    /// <summary>A text field has the keyboard.</summary>
    public static bool TakesKeys => ImGui.GetIO().WantTextInput;

    /// <summary>Lets the world's screens draw and act; false when the frame looks like the last one.</summary>
    public bool Pass(World world, float seconds)
    {
        BeginPass(world.View);
        _renderer.BeginFrame(Scale, Corner);
        (_hadDialog, _hasDialog) = (_hasDialog, false);
        var io = ImGui.GetIO();
        (io.DisplaySize, io.DeltaTime) = (Size, Math.Clamp(seconds, 0.001f, 0.1f));
        ImGui.NewFrame();
        GuiScreen.DrawAll(world, this);
        ImGui.Render();
        return _renderer.EndFrame(ImGui.GetDrawData());
    }

    public void Show() => _renderer.Show();

    /// <param name="pixel">From the window's upper left corner.</param>
    public void Point(Vector2 pixel, bool isDown) => ImGuiInput.Point((pixel - Corner) / Scale, isDown);

    public void Dispose()
    {
        _renderer.Dispose();
        ImGui.DestroyContext(_context);
    }

    public override void Row(Action content)
    {
        if (_flow is Flow.RowStart or Flow.InRow)
        {
            content();
            return;
        }
        Place(0);
        Within(Flow.RowStart, content);
    }

    public override void Scroll(string id, float height, Action content)
    {
        Place(0);
        ImGui.BeginChild(Path + id, new Vector2(0, height), border: false, ImGuiWindowFlags.NavFlattened);
        Within(Flow.Down, content);
        ImGui.EndChild();
    }

    protected override void DrawPanel(string id, GuiArea area, Action content)
    {
        ImGui.SetNextWindowPos(new Vector2(area.Left, area.Top));
        ImGui.SetNextWindowSize(new Vector2(area.Width, area.Height));
        ImGui.Begin(Path + id, Fixed | ImGuiWindowFlags.NoBringToFrontOnFocus);
        ImGui.BeginDisabled(_hadDialog);
        Within(Flow.Down, content);
        ImGui.EndDisabled();
        ImGui.End();
    }

    protected override void DrawDialog(string title, Action content)
    {
        _hasDialog = true;
        float width = Math.Min(DialogWidth, Size.X - 4 * Theme.Gap);
        ImGui.SetNextWindowPos(Size / 2, ImGuiCond.Always, new Vector2(0.5f));
        ImGui.SetNextWindowSizeConstraints(new Vector2(width, 0), new Vector2(width, Size.Y - 4 * Theme.Gap));
        ImGui.PushStyleVar(ImGuiStyleVar.WindowPadding, new Vector2(24, 20));
        ImGui.PushStyleVar(ImGuiStyleVar.ItemSpacing, new Vector2(Theme.Gap, 14));
        ImGui.Begin($"dialog {title}", Fixed | ImGuiWindowFlags.AlwaysAutoResize | ImGuiWindowFlags.NoBackground);
        var (canvas, least) = (ImGui.GetWindowDrawList(), ImGui.GetWindowPos());
        canvas.PushClipRectFullScreen();
        canvas.AddRectFilled(Vector2.Zero, Size, Theme.Dim);
        canvas.AddRectFilled(least, least + ImGui.GetWindowSize(), Theme.Panel, 2 * Theme.Rounding);
        canvas.AddRect(least, least + ImGui.GetWindowSize(), Theme.Hovered, 2 * Theme.Rounding);
        canvas.PopClipRect();
        Within(Flow.Down, () =>
        {
            Heading(title);
            content();
        });
        ImGui.End();
        ImGui.PopStyleVar(2);
    }

    protected override void DrawTable(IReadOnlyList<string> headers, IEnumerable<Action> lines, float? height)
    {
        Place(0);
        var flags = ImGuiTableFlags.RowBg | ImGuiTableFlags.SizingFixedFit | ImGuiTableFlags.PadOuterX | (height is null ? ImGuiTableFlags.NoClip : ImGuiTableFlags.ScrollY);
        if (!ImGui.BeginTable(Path, headers.Count, flags, new(0, height ?? 0)))
            return;
        if (height is not null)
            ImGui.TableSetupScrollFreeze(0, 1);
        for (int column = 0; column < headers.Count; column++)
            ImGui.TableSetupColumn($"{column}", column == headers.Count - 1 ? ImGuiTableColumnFlags.WidthStretch : ImGuiTableColumnFlags.WidthFixed);
        if (headers.Any(static header => header.Length > 0))
        {
            // An ordinary row, because a column does not grow to fit the texts of a header row.
            ImGui.TableNextRow();
            ImGui.TableSetBgColor(ImGuiTableBgTarget.RowBg0, ImGui.GetColorU32(ImGuiCol.TableHeaderBg));
            Within(Flow.NextCell, () => headers.ToList().ForEach(header => Text(header, Tone.Faint)));
        }
        foreach (var line in lines)
        {
            ImGui.TableNextRow();
            Within(Flow.NextCell, line);
        }
        ImGui.EndTable();
    }

    private void Within(Flow flow, Action content)
    {
        var outer = (_flow, _isInTable);
        (_flow, _isInTable) = (flow, flow == Flow.NextCell || flow == Flow.RowStart && _isInTable);
        content();
        (_flow, _isInTable) = outer;
    }

    /// <summary>Moves the cursor to where a control of this width begins. A row in a table's cell does not wrap.</summary>
    private void Place(float width)
    {
        if (_flow == Flow.NextCell)
        {
            ImGui.TableNextColumn();
        }
        else if (_flow == Flow.RowStart)
        {
            _flow = Flow.InRow;
        }
        else if (_flow == Flow.InRow)
        {
            float rightEdge = ImGui.GetWindowPos().X + ImGui.GetWindowContentRegionMax().X;
            if (_isInTable || ImGui.GetItemRectMax().X + Theme.Gap + width <= rightEdge)
                ImGui.SameLine();
        }
    }
}
