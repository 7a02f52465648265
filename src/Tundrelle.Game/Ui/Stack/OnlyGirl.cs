using Tundrelle.Engine.Animation;
using Tundrelle.Engine.Ui;

namespace Tundrelle.Game.Ui.Stack;

/// <summary>
/// Nobody sees the girl twice: while a window shows her, she fades out of everything below it. An <see cref="OpacityGroup"/>
/// around her, such as that of her cart, goes with her.
/// </summary>
public sealed class OnlyGirl : Decoration, IEveryTick
{
    private const string Girl = "girl";
    private const float FadeSeconds = 0.2f;

    private sealed record Place(SceneObject Window, Skeleton Figure, OpacityGroup? Group)
    {
        public bool ShowsHer => Figure.IsRunning && Figure.Object.WorldScale.X > 0;

        public float Alpha
        {
            get => Group?.Alpha ?? Figure.Alpha;
            set
            {
                if (Group is null)
                    Figure.Alpha = value;
                else
                    Group.Alpha = value;
            }
        }
    }

    /// <summary>Her places in the open windows, the top window first. One may be hidden, or belong to the other layout.</summary>
    private readonly List<Place> _places = [];
    private readonly List<SceneObject> _windows = [];

    public void Tick()
    {
        var open = StackManager.instance.GameWindowStack;
        if (!_windows.SequenceEqual(open))
            Look(open);
        SceneObject? holder = null;
        foreach (var place in _places)
        {
            if (place.Figure.IsDestroyed)
                continue;
            if (holder is null && place.ShowsHer)
                holder = place.Window;
            float alpha = holder is null || holder == place.Window ? 1 : 0;
            if (place.Alpha != alpha)
                place.Alpha = Math.Clamp(place.Alpha + MathF.CopySign(World.Delta / FadeSeconds, alpha - place.Alpha), 0, 1);
        }
    }

    private void Look(IReadOnlyList<SceneObject> open)
    {
        _windows.Clear();
        _windows.AddRange(open);
        _places.Clear();
        foreach (var window in open.Reverse())
        {
            _places.AddRange(window.GetAllBelow<Skeleton>(alsoInactive: true).Where(static figure => figure.Character?.Name == Girl)
                .Select(figure => new Place(window, figure, figure.Object.Parent?.Get<OpacityGroup>())));
        }
    }
}
