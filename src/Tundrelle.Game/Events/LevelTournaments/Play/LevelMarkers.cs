using Tundrelle.Engine.Text;
using Tundrelle.Engine.Ui;
using Tundrelle.Game.Ui;

namespace Tundrelle.Game.Events.LevelTournaments.Play;

/// <summary>The five scoops "level-1" to "level-5" that show how far a five-level run has come.</summary>
public sealed class LevelMarkers : Component
{
    private const int Levels = 5;

    /// <summary>Shows the run as it stands. Otherwise the window calls <see cref="DisplayLevelStatus"/>.</summary>
    public bool FollowsRun { get; set; } = true;

    /// <summary>Each won level shows what it has banked for a league or season.</summary>
    public bool ShowsPoints { get; set; }

    /// <summary>The part of the path that lies behind the player.</summary>
    public Image Walked { get; set; } = null!;

    public void DisplayLevelStatus(int current, bool isLost = false)
    {
        Walked.Fill = (current - 1f) / (Levels - 1);
        for (int level = 1; level <= Levels; level++)
        {
            var marker = Marker(level);
            bool isReached = level < current || level == current && !isLost;
            marker.Find<Image>("body/enable")!.PictureName = !isReached ? "level-events/scoop_ahead"
                : TournamentManager.instance.HardLevels.Contains(level) ? "level-events/scoop_hard"
                : level < current ? "level-events/scoop_done" : "level-events/scoop_current";
            marker.Find("body/checkMark")!.Active = level < current;
            marker.Find("halo")!.Active = isReached && level == current;
            if (isReached && level == current)
                marker.RestartTween("current", below: true);
            if (ShowsPoints && level < current)
                ShowPoints(marker.Find("points")!, level);
        }
    }

    public void CrossOut(int level)
    {
        Marker(level).FindBelow("failParticle")?.Active = true;
        Object.PunchAngle(2, 0.4f, vibrations: 6);
    }

    protected override void OnFirstFrame()
    {
        if (FollowsRun)
            DisplayLevelStatus(LevelTournamentManager.CurrentLevelProgress);
    }

    private SceneObject Marker(int level) => Object.Find($"level-{Math.Clamp(level, 1, Levels)}")!;

    private void ShowPoints(SceneObject column, int level)
    {
        foreach (var bank in PointBank.All(World).Where(static bank => bank.IsRunning()))
        {
            var tag = World.Spawn("Parts/LevelEvents/Points", column);
            var icon = tag.Find<Image>("img-icon")!;
            icon.PictureName = bank.Picture;
            icon.Object.Active = level == 1;
            tag.Find<Label>("txt-Score")!.Text = GameCurrency.Format(bank.OfLevel(level));
        }
    }
}
