namespace Tundrelle.Game.Screens.Menu;

/// <summary>Shows the "new" badge of a button, its child "replay_icon", until a preference says that the player has looked.</summary>
[Dormant("no template has it")]
public sealed class ManageBadges : Component
{
    public string preferenceName { get; set; } = "";

    private SceneObject? Badge => Object.Find("replay_icon");

    public void DisableBadge() => Badge?.Active = false;

    protected override void OnEnable() => Badge?.Active = World.Preferences.GetInt(preferenceName) == 0;
}
