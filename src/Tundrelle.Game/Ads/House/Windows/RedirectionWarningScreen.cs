using Tundrelle.Engine.Pictures;

namespace Tundrelle.Game.Ads.House.Windows;

/// <summary>The question for any game. The opener sets its picture and package id before the first frame.</summary>
public sealed class RedirectionWarningScreen() : StoreQuestion(answerDelay: 0.4f, answerPause: 0.5f)
{
    public Picture? ImgToSet { get; set; }

    /// <summary>The game's package id.</summary>
    public string URLToRedirect { get; set; } = "";

    protected override Picture? Banner => ImgToSet;

    protected override void OpenStore()
    {
        Close();
        StoreLink.Open(URLToRedirect);
    }
}
