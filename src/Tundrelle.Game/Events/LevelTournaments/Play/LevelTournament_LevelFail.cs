using Tundrelle.Game.Profile;
using Tundrelle.Game.Screens.Results;
using Tundrelle.Game.Ui.Audio;

namespace Tundrelle.Game.Events.LevelTournaments.Play;

/// <summary>Stands beside the <see cref="LevelFail"/> of a five-level run: crosses the lost level out, and makes level 1 the next try.</summary>
public sealed class LevelTournament_LevelFail : Component
{
    private const float CrossDelay = 1;

    public LevelMarkers LevelContainer { get; set; } = null!;

    protected override void OnFirstFrame()
    {
        int lost = UserProfile.CurrentLevel;
        UserProfile.CurrentLevel = 1;
        LevelContainer.DisplayLevelStatus(lost, isLost: true);
        Later(CrossDelay, () =>
        {
            LevelContainer.CrossOut(lost);
            Object.PlaySound("CrossMarkAudio");
        });
    }
}
