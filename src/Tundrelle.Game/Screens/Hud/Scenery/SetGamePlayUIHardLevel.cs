using Tundrelle.Engine.Pictures;
using Tundrelle.Engine.Text;
using Tundrelle.Engine.Visuals;
using Tundrelle.Game.Profile;

namespace Tundrelle.Game.Screens.Hud.Scenery;

/// <summary>Gives one picture or text of the HUD its hard-level look whenever it appears, and its own look back in other levels.</summary>
public sealed class SetGamePlayUIHardLevel : Component
{
    private (Picture? Picture, TextStyle? Style)? _normal;

    public Picture? Picture { get; set; }

    public TextStyle? Style { get; set; }

    /// <summary>A child that only hard levels show.</summary>
    public SceneObject? Shows { get => field.Live(); set; }

    /// <summary>Applies the look of the current level.</summary>
    public void SetUI()
    {
        var (image, label) = (Get<PictureVisual>(), Get<Label>());
        var normal = _normal ??= (image?.Picture, label?.Style);
        bool isHard = UserProfile.IsCurrentLevelHard;
        if (Picture is not null)
            image?.Picture = isHard ? Picture : normal.Picture;
        if (Style is not null)
            label?.Style = isHard ? Style : normal.Style!;
        Shows?.Active = isHard;
    }

    protected override void OnEnable() => SetUI();
}
