using Tundrelle.Engine.Ui;

namespace Tundrelle.Game.Screens.Menu.Ornaments;

/// <summary>Adds a copy of a picture to its object, at the picture's own size.</summary>
[Dormant("no template has it")]
public sealed class BottomDecorate : Decoration
{
    private static readonly Vector2 s_place = new(-10, -10);

    public SceneObject? decorateObject { get => field.Live(); set; }

    protected override void OnFirstFrame()
    {
        if (decorateObject?.Clone(Object) is not { } copy)
            return;
        (copy.Active, copy.LocalScale) = (true, Vector3.One);
        copy.Get<Image>()?.SetNativeSize();
        copy.Rect?.AnchoredPosition = s_place;
    }
}
