namespace Tundrelle.Engine.Storage;

internal static class StoreNames
{
    /// <summary>Normalises a name and rejects one that would lead outside the store.</summary>
    public static string Normal(string name)
    {
        string normal = name.Replace('\\', '/').Trim('/');
        return IsNormal(normal) ? normal : throw new ArgumentException($"'{name}' is no name of a stored file.", nameof(name));
    }

    /// <summary>Whether a stored file can have this name. Other programs may put files with any names into the folder.</summary>
    public static bool IsNormal(string name)
        => !name.Split('/').Any(static part => part is ".." or "." or "") && !name.Contains(':') && !name.Contains('\0');

    public static string Folder(string folder)
    {
        string trimmed = folder.Trim('/');
        return trimmed.Length == 0 ? "" : Normal(trimmed) + "/";
    }
}
