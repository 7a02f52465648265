using Tundrelle.Engine.Ui;

namespace Tundrelle.Game.Ui.Languages;

/// <summary>Shows the picture that was drawn for the player's language, if there is one.</summary>
[Dormant("no template has it")]
public sealed class LocaleImage : Component
{
    public string imageID { get; set; } = "";

    public string loadFolderName { get; set; } = "";

    protected override void OnEnable()
    {
        LocaleManager.OnLocaleChangedEvent += Refresh;
        Refresh(null);
    }

    protected override void OnDisable() => LocaleManager.OnLocaleChangedEvent -= Refresh;

    private void Refresh(Locale? _)
    {
        if (Get<Image>() is { } image && LocaleManager.instance.GetSpriteFromID(loadFolderName, imageID) is { } picture)
            image.Picture = picture;
    }
}
