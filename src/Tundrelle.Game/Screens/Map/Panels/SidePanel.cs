using Tundrelle.Game.Ui.Languages;

namespace Tundrelle.Game.Screens.Map.Panels;

/// <summary>A column at one side of the map that holds the <see cref="MapEvents.SideButtons"/> of that side.</summary>
public sealed class SidePanel : Component
{
    private const float RefreshSeconds = 0.25f;

    private readonly Dictionary<SideButton, SceneObject> _spawned = [];

    public MapSide side { get; set; }

    protected override void OnEnable() => Start(FollowFeatures());

    private IEnumerator<Wait> FollowFeatures()
    {
        var buttons = World.Shared<MapEvents>().SideButtons;
        while (true)
        {
            for (int i = 0; i < buttons.Count; i++)
            {
                if (buttons[i].Side == side)
                    Refresh(buttons[i]);
            }
            yield return Wait.Seconds(RefreshSeconds);
        }
    }

    private void Refresh(SideButton button)
    {
        if (!_spawned.TryGetValue(button, out var thing))
        {
            _spawned[button] = thing = World.Spawn(button.Template, Object);
            thing.Name = button.Name;
            thing.SetLayerBelow(Object.Layer);
            thing.FollowLanguage();
        }
        thing.Active = button.IsShown?.Invoke() ?? true;
    }
}
