using Tundrelle.Game.Cloud;

namespace Tundrelle.Game.Social.Connect;

/// <summary>The coin badge of a connect button. It disappears at the first login.</summary>
public sealed class UpdateFacebookButton : Component
{
    protected override void OnEnable() => FacebookManager.instance.OnLoginCompleted += UpdateButton;

    protected override void OnDisable() => FacebookManager.instance.OnLoginCompleted -= UpdateButton;

    protected override void OnCreate() => UpdateButton(World.Preferences.GetInt(DataBaseManager.HasLoggedInKey) == 1);

    private void UpdateButton(bool hasLoggedIn)
    {
        if (hasLoggedIn)
            Object.Active = false;
    }
}
