using Tundrelle.Engine.Ui;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Screens.Map.Panels;

/// <summary>
/// Holds the <see cref="MapEvents.SideButtons"/> of one side of the map, in columns as high as its box. Buttons that do not fit shrink a little,
/// and then take a further column.
/// </summary>
public sealed class SidePanel : Component
{
    private const float RefreshSeconds = 0.25f;
    private const float Spacing = 2, ColumnPitch = 120;

    private const float SmallestScale = 0.85f;

    private readonly Dictionary<SideButton, SceneObject> _spawned = [];

    public MapSide side { get; set; }

    protected override void OnEnable()
    {
        Object.Rect!.Resized += Arrange;
        Arrange();
        Start(FollowFeatures());
    }

    protected override void OnDisable() => Object.Rect!.Resized -= Arrange;

    private static float HeightOf(IEnumerable<Rectangle> column) => column.Sum(static button => button.Size.Y + Spacing);

    private IEnumerator<Wait> FollowFeatures()
    {
        var buttons = World.Shared<MapEvents>().SideButtons;
        while (true)
        {
            bool hasChanged = false;
            for (int i = 0; i < buttons.Count; i++)
                hasChanged |= buttons[i].Side == side && Refresh(buttons[i]);
            if (hasChanged)
                Arrange();
            yield return Wait.Seconds(RefreshSeconds);
        }
    }

    /// <returns>True if the button has come or gone.</returns>
    private bool Refresh(SideButton button)
    {
        bool isShown = (button.StaysInThemeEpisode || NowPlaying.IsRegular) && button.IsShown?.Invoke() != false;
        if (!_spawned.TryGetValue(button, out var thing))
        {
            // A button's pictures load a whole sheet, so it is made only when it first shows.
            if (!isShown)
                return false;
            _spawned[button] = thing = Object.SpawnPart(button.Template, button.Name);
        }
        else if (thing.Active == isShown)
        {
            return false;
        }
        thing.Active = isShown;
        return true;
    }

    private void Arrange()
    {
        var box = Object.Rect!;
        Rectangle[] shown =
        [
            .. World.Shared<MapEvents>().SideButtons.Select(_spawned.GetValueOrDefault).OfType<SceneObject>()
                .Where(static button => button.Active).Select(static button => button.Rect!),
        ];
        if (shown.Length == 0 || box.Size.Y <= 0)
            return;

        int count = (int)MathF.Ceiling(HeightOf(shown) * SmallestScale / box.Size.Y);
        Rectangle[][] columns = [.. shown.Chunk((shown.Length + count - 1) / count)];
        // Upright, larger ones would stand on the road.
        float scale = Math.Min(World.View.IsLandscape ? 1 : SmallestScale, box.Size.Y / columns.Max(HeightOf));
        Object.LocalScale = new Vector3(scale, scale, 1);

        var top = new Vector2(0.5f, 1);
        foreach (var (index, column) in columns.Index())
        {
            float x = index * (side == MapSide.Left ? ColumnPitch : -ColumnPitch), y = 0;
            foreach (var button in column)
            {
                button.Place(top, top, button.Pivot, new Vector2(x, y - button.Max.Y), button.Size);
                y -= button.Size.Y + Spacing;
            }
        }
    }
}
