using Tundrelle.Engine.Ui;

namespace Tundrelle.Game.Events.Trophies;

/// <summary>Makes its image show the player's crown.</summary>
public sealed class TrophySwitch : Component
{
    /// <summary>Hides the image unless the crown's powers come into the current level.</summary>
    public bool onlyInPlay { get; set; }

    /// <param name="crown">1 bronze, 2 silver, 3 gold.</param>
    public void Show(int crown) => Get<Image>()!.PictureName = $"boosters/crown_{Math.Max(1, crown)}";

    protected override void OnEnable()
    {
        var trophies = TrophyTournamentManager.instance;
        Show(trophies.GetCurrentTrophyNO(isUpdated: onlyInPlay));
        Get<Image>()!.Enabled = !onlyInPlay || trophies.IsCrownInPlay;
    }
}
