namespace Tundrelle.Game.Ads.House;

/// <summary>Lets several games take turns. A preference holds the index of the next one.</summary>
internal static class Rotation
{
    /// <summary>Whose turn it is.</summary>
    public static int Peek(string key, int count) => World.Current.Preferences.GetInt(key) is >= 0 and var index && index < count ? index : 0;

    /// <summary>Whose turn it is, and passes the turn on.</summary>
    public static int Take(string key, int count)
    {
        int index = Peek(key, count);
        World.Current.Preferences.SetInt(key, index + 1);
        return index;
    }
}
