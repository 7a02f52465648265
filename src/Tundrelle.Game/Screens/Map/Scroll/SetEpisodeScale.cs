namespace Tundrelle.Game.Screens.Map.Scroll;

/// <summary>Fits a block's width to an upright window. A wide window shows the land beside it, and clouds at its sides.</summary>
public sealed class SetEpisodeScale : Component
{
    /// <summary>The height of the upright layout for which <see cref="baseRatio"/> gives scale 1.</summary>
    private const float ReferenceHeight = 1136;

    public float baseRatio { get; set; } = 1.775f;

    public SceneObject? cloudContainer { get; set; }

    protected override void OnEnable()
    {
        World.View.Changed += SetScale;
        SetScale();
    }

    protected override void OnDisable() => World.View.Changed -= SetScale;

    private void SetScale()
    {
        var map = Get<EpisodeScrollManager>()!;
        bool isWide = World.View.IsLandscape;
        cloudContainer?.Active = isWide;
        map.SetScale(isWide ? 1 : UprightScale(World.View.Size), map.Zoom);
    }

    private float UprightScale(Vector2 pixels)
    {
        float canvasHeight = pixels.Y / Engine.Ui.Canvas.ScaleFor(pixels);
        return MathF.Round(baseRatio * pixels.X / pixels.Y, 2) * canvasHeight / ReferenceHeight;
    }
}
