namespace Tundrelle.Game.Ads.House.Downloads;

/// <summary>A file that a list names.</summary>
/// <param name="GameId">Whose stamp it has.</param>
/// <param name="Stamp">Its version in the list; null for a file that is to be fetched whatever is cached.</param>
public sealed record WantedFile(string Name, string GameId = "", string? Stamp = "");

/// <summary>Brings files into a cache, two requests at a time, and remembers how each ended.</summary>
/// <param name="stamps">Without them a cached file is always current.</param>
public sealed class DownloadQueue(DownloadCache cache, Stamps? stamps = null)
{
    private const float PairPause = 2;

    private readonly Dictionary<string, Download> _outcomes = [];

    public DownloadCache Cache => cache;

    /// <summary>How the file's last turn ended; <see cref="Download.Failed"/> also before its first.</summary>
    public Download this[string name] => _outcomes.GetValueOrDefault(name);

    /// <summary>A routine that ends with its last request. A cached file of the same stamp costs no request and no wait.</summary>
    /// <param name="settled">Called after each file, whatever became of it.</param>
    public IEnumerator<Wait> FetchAll(IReadOnlyList<WantedFile> files, Action settled)
    {
        int requests = 0;
        foreach (var file in files)
        {
            if (IsCurrent(file))
            {
                Settle(file, Download.Present);
            }
            else if (!DownloadCache.IsSafeName(file.Name))
            {
                World.Current.Log.Warn($"a house ad is left out: not every system allows the file name \"{file.Name}\"");
                Settle(file, Download.Unusable);
            }
            else
            {
                if (requests++ % 2 == 0)
                    yield return Wait.Seconds(PairPause);
                cache.Fetch(file.Name, outcome =>
                {
                    if (outcome == Download.Present)
                        stamps?.Set(file.GameId, file.Stamp ?? "");
                    Settle(file, outcome);
                });
            }
        }

        void Settle(WantedFile file, Download outcome)
        {
            _outcomes[file.Name] = outcome;
            settled();
        }
    }

    private bool IsCurrent(WantedFile file)
        => cache.Has(file.Name) && (HouseAdSettings.UsesSamples || (file.Stamp is not null && (stamps is null || stamps.Of(file.GameId) == file.Stamp)));
}
