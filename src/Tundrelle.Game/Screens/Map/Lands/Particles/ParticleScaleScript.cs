using Tundrelle.Game.Profile;
using Tundrelle.Game.Ui.Layout;

namespace Tundrelle.Game.Screens.Map.Lands.Particles;

/// <summary>Widens the decorations of a level tournament's map when the window turns wide.</summary>
[Dormant("no template has it")]
public sealed class ParticleScaleScript : Component
{
    /// <summary>The scale is rounded down to whole steps; a scale of 1 has this many.</summary>
    private const float Steps = 1136;

    private static bool IsOnTournamentMap => EpisodeScreenManager.instance is not null && NowPlaying.IsTournament;

    protected override void OnEnable() => OrientationDetector.OnOrientationChanged += Follow;

    protected override void OnDisable() => OrientationDetector.OnOrientationChanged -= Follow;

    private void Follow(ScreenOrientation orientation)
    {
        var size = World.View.Size;
        var scale = new Vector3(IsOnTournamentMap && orientation != ScreenOrientation.Portrait ? MathF.Truncate(size.X / size.Y * Steps) / Steps : 1);
        if (IsOnTournamentMap)
            Object.LocalScale = scale;
        foreach (var child in Object.Children)
            child.LocalScale = scale;
    }
}
