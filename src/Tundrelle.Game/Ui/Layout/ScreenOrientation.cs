namespace Tundrelle.Game.Ui.Layout;

public enum ScreenOrientation
{
    Portrait = 1,
    LandscapeLeft = 3,
}
