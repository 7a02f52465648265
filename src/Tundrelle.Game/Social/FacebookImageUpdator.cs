using Tundrelle.Engine.Pictures;
using Tundrelle.Engine.Ui;

namespace Tundrelle.Game.Social;

/// <summary>Shows a person's picture in the image on its object as soon as it is downloaded, and the image's own picture until then.</summary>
public sealed class FacebookImageUpdator : Component
{
    private Picture? _placeholder;

    public string Fb_Id
    {
        get;
        set
        {
            field = value;
            if (IsRunning)
                OnImageDownloadCompleted(value);
        }
    } = "";

    /// <summary>Shows a person in the first such image of a row or marker.</summary>
    public static void Show(SceneObject holder, string id) => holder.GetBelow<FacebookImageUpdator>(alsoInactive: true)!.Fb_Id = id;

    protected override void OnEnable()
    {
        _placeholder ??= Get<Image>()!.Picture;
        FacebookManager.instance.OnImageDownloadCompleted += OnImageDownloadCompleted;
        OnImageDownloadCompleted(Fb_Id);
    }

    protected override void OnDisable() => FacebookManager.instance.OnImageDownloadCompleted -= OnImageDownloadCompleted;

    private void OnImageDownloadCompleted(string uid)
    {
        if (uid == Fb_Id)
            Get<Image>()!.Picture = FacebookManager.instance.Find(uid)?.sprite ?? _placeholder;
    }
}
