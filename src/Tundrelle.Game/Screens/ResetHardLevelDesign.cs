using Tundrelle.Engine.Pictures;
using Tundrelle.Engine.Text;
using Tundrelle.Engine.Visuals;
using Tundrelle.Game.Profile;

namespace Tundrelle.Game.Screens;

/// <summary>Switches a level popup between its normal and its hard look. It stands on a child of the popup's panel.</summary>
public sealed class ResetHardLevelDesign : Component
{
    private const float ParticleDelay = 0.3f;

    private (Picture? Panel, Picture? Header, TextStyle Title)? _normal;

    public Picture? HardLevelMainContent { get; set; }

    public Picture? HardLevelHeader { get; set; }

    public TextStyle HardTitle { get; set; } = TextStyle.Plain;

    /// <summary>The caption of a hard level.</summary>
    public SceneObject? txtHard { get => field.Live(); set; }

    public SceneObject? txtHardParticle { get => field.Live(); set; }

    protected override void OnEnable()
    {
        if (Object.Parent?.Get<PictureVisual>() is not { } panel || panel.Object.Find<PictureVisual>("img-ribbon") is not { } header
            || header.Object.GetBelow<Label>() is not { } title)
        {
            return;
        }
        var normal = _normal ??= (panel.Picture, header.Picture, title.Style);
        bool isHard = UserProfile.IsCurrentLevelHard;
        (panel.Picture, header.Picture, title.Style) = isHard ? (HardLevelMainContent, HardLevelHeader, HardTitle) : normal;
        txtHard?.Active = isHard;
        txtHardParticle?.Active = false;
        if (isHard)
            Later(ParticleDelay, EnableHardParticle);
    }

    protected override void OnDisable() => CancelCalls();

    private void EnableHardParticle() => txtHardParticle?.Active = true;
}
