using Tundrelle.Engine.Storage;

namespace Tundrelle.Game.Profile;

/// <summary>Preferences of which each player of a device has their own. While another one plays, they wait under a key that ends in the player's id.</summary>
internal static class PersonalValues
{
    /// <summary>Puts the former player's values aside and takes up those of the present one.</summary>
    /// <param name="formerId">Null when the former player goes on under the new id. Of two marks or dates, the set one and the later one then stay.</param>
    public static void Exchange(Preferences preferences, string? formerId, string id, params ReadOnlySpan<string> keys)
    {
        foreach (string key in keys)
        {
            if (formerId is not null)
                Move(key, $"{key}_{formerId}");
            Move($"{key}_{id}", key);
        }

        void Move(string from, string to)
        {
            if (preferences.Has(from) && string.CompareOrdinal(preferences.GetString(from), preferences.GetString(to)) > 0)
                preferences.SetString(to, preferences.GetString(from));
            preferences.Delete(from);
        }
    }
}
