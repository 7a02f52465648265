namespace Tundrelle.Engine.Storage;

internal static class StoreNames
{
    /// <summary>Normalises a name and rejects one that would lead outside the store.</summary>
    public static string Normal(string name)
    {
        string normal = name.Replace('\\', '/').Trim('/');
        if (normal.Split('/').Any(static part => part is ".." or "." or "") || normal.Contains(':') || normal.Contains('\0'))
            throw new ArgumentException($"'{name}' is no name of a stored file.", nameof(name));
        return normal;
    }

    public static string Folder(string folder)
    {
        string trimmed = folder.Trim('/');
        return trimmed.Length == 0 ? "" : Normal(trimmed) + "/";
    }
}
