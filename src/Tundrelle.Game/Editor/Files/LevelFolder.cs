using Tundrelle.Engine.Outside;
using Tundrelle.Game.Editor.Model;
using Tundrelle.Game.Level.Documents;
using Tundrelle.Game.Level.Sources;

namespace Tundrelle.Game.Editor.Files;

/// <summary>The outcome of a load: a whole level, or why there is none.</summary>
/// <param name="Origin">Where the level came from, in a few words.</param>
public sealed record LoadResult(LevelDraft? Draft, string Origin, string? Error = null)
{
    /// <summary>The level is the one in the local file.</summary>
    public bool IsLocalFile { get; init; }
}

/// <summary>Where the editor loads levels from. It always saves to the data folder.</summary>
/// <param name="Name">The name of the folder on the designers' server, unless it is one of those below.</param>
public sealed record LevelFolder(string Name, bool IsOnServer = true)
{
    private static readonly TimeSpan s_patience = TimeSpan.FromSeconds(10);
    private static readonly string[] s_bundles = [AssetBundleLoader.NormalLevels, AssetBundleLoader.ThemeLevels, AssetBundleLoader.EventLevels];

    /// <summary>The data folder; a missing file opens the empty level.</summary>
    public static LevelFolder Local { get; } = new("Local", IsOnServer: false);

    /// <summary>The levels that ship with the game.</summary>
    public static LevelFolder Resource { get; } = new("Resource", IsOnServer: false);

    /// <summary>The data folder, else the shipped level, else the empty one.</summary>
    public static LevelFolder LocalOrResource { get; } = new("Local, else Resource", IsOnServer: false);

    public bool localPath => !IsOnServer && this != Resource;

    /// <summary>Answers at once, or for a server in a later step.</summary>
    public void Load(LevelName name, Action<LoadResult> then)
    {
        if (!IsOnServer)
        {
            then(Attempt(() => LoadHere(name)));
        }
        else if (EditorSettings.AddressOf(Name, name) is not { } address)
        {
            then(Failure("The settings name no level server."));
        }
        else
        {
            World.Current.Web.Send(new WebRequest(address) { Limit = s_patience }, answer => then(answer.IsSuccess
                ? Attempt(() => Parse(LocalLevels.TextOf(answer.Body), name, $"from {Name} on the server"))
                : Failure(answer.Status == 0 ? $"{address.Host} did not answer." : $"The server answered {answer.Status} for {name.FileName}.")));
        }
    }

    private LoadResult LoadHere(LevelName name)
    {
        if (localPath && LocalLevels.Read(name) is { } local)
            return Parse(local, name, "local file") with { IsLocalFile = true };
        var shipped = s_bundles.Select(bundle => new LevelBundle(World.Current.Content.Files, bundle).ReadText(name.BundleName)).OfType<string>();
        if (this != Local && shipped.FirstOrDefault() is { } text)
            return Parse(text, name, "shipped level");
        return localPath ? new(new LevelDraft(LevelDraft.Empty), "new level") : Failure($"The game ships no {name.FileName}.");
    }

    private static LoadResult Parse(string text, LevelName name, string origin)
        => new(new LevelDraft(LevelDocument.Read(text, name.FileName), text), origin);

    private static LoadResult Failure(string error) => new(null, "", error);

    private static LoadResult Attempt(Func<LoadResult> load)
    {
        try
        {
            return load();
        }
        catch (LevelDocumentException error)
        {
            return Failure(error.Message);
        }
    }
}
