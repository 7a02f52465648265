using Tundrelle.Engine.Storage;

namespace Tundrelle.Game.Profile;

/// <summary>Preferences of which each player of a device has their own. While another one plays, they wait under a key that ends in the player's id.</summary>
internal static class PersonalValues
{
    /// <summary>Puts the former player's values aside and takes up those of the present one.</summary>
    /// <param name="formerId">Null when the former player goes on under the new id. A set mark and the later of two dates then stay.</param>
    public static void Exchange(Preferences preferences, string? formerId, string id, params ReadOnlySpan<string> keys)
    {
        if (formerId is not null)
            PutAside(preferences, formerId, keys);
        TakeUp(preferences, id, keys);
    }

    public static void PutAside(Preferences preferences, string id, params ReadOnlySpan<string> keys)
    {
        foreach (string key in keys)
            Move(preferences, key, $"{key}_{id}");
    }

    public static void TakeUp(Preferences preferences, string id, params ReadOnlySpan<string> keys)
    {
        foreach (string key in keys)
            Move(preferences, $"{key}_{id}", key);
    }

    private static void Move(Preferences preferences, string from, string to)
    {
        if (preferences.Has(from) && string.CompareOrdinal(preferences.GetString(from), preferences.GetString(to)) > 0)
            preferences.SetString(to, preferences.GetString(from));
        preferences.Delete(from);
    }
}
