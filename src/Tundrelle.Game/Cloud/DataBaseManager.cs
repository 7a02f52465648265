namespace Tundrelle.Game.Cloud;

/// <summary>The game's server. There is none yet; what stands here is the switch by which it may hold the board.</summary>
public static class DataBaseManager
{
    private sealed class Shared
    {
        public bool AllowTouch = true;
    }

    /// <summary>May the board be touched? Closed while something is being brought to it.</summary>
    public static bool allowTouch => World.Current.Shared<Shared>().AllowTouch;

    public static void EnableAllowTouch() => World.Current.Shared<Shared>().AllowTouch = true;

    public static void DisableAllowTouch() => World.Current.Shared<Shared>().AllowTouch = false;
}
