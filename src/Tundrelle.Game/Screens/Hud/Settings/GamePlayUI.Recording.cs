using Tundrelle.Engine.Binding;

namespace Tundrelle.Game.Screens.Hud;

/// <summary>The designers' mode for recording videos of a level, in which nothing but the game shows.</summary>
public sealed partial class GamePlayUI
{
    public static bool isVideoRecordEnabled => World.Current.Preferences.GetString("isVideoRecordEnabled", "false") == "true";

    /// <summary>An invisible button over the girl and her parasol.</summary>
    public SceneObject? UmbrellaTop { get => field.Live(); set; }

    [Bound]
    public void OnUmbrellaTopPressed() => ShowCreatorTab();

    private void HideForRecording()
    {
        if (!isVideoRecordEnabled)
            return;
        UmbrellaTop?.Active = true;
        PowerPanelBottom?.Object.LocalScale = Vector3.Zero;
        SettingsPanel?.Object.LocalScale = Vector3.Zero;
    }

    private void ShowCreatorTab()
    {
        if (isVideoRecordEnabled)
            Object.Parent?.Find("CreatorUI")?.Active = true;
    }
}
