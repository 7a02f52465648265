using Tundrelle.Engine.Outside;
using Tundrelle.Game.Editor.Files;
using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Editor.Downloads;

/// <summary>One file to fetch.</summary>
/// <param name="ErrorLabel">Names it in the error line.</param>
/// <param name="HasByteOrderMark">The local file begins with one.</param>
internal sealed record LevelDownload(long Number, string Suffix, string ErrorLabel, bool HasByteOrderMark = false)
{
    public LevelName Name => LevelName.Parse($"{Number}{Suffix}")!;

    /// <summary>The numbers from one to the other, both included.</summary>
    public static IEnumerable<long> Range(int from, int to)
    {
        for (long number = from; number <= to; number++)
            yield return number;
    }

    /// <summary>Each level of a range, followed by its variants.</summary>
    public static IEnumerable<LevelDownload> Of(int from, int to, params string[] variants)
        => Range(from, to).SelectMany(number => variants.Prepend("").Select(suffix => new LevelDownload(number, suffix, $"{number}")));
}

/// <summary>Copies levels from the test server to the data folder, one request at a time. An answer that is not a level replaces nothing.</summary>
internal sealed class LevelDownloads(Component owner)
{
    private static readonly TimeSpan s_patience = TimeSpan.FromSeconds(10);

    private readonly List<LevelName> _replaced = [];

    public bool IsRunning { get; private set; }

    /// <summary>What happened to the last file; empty before the first start and after a stop.</summary>
    public string Status { get; private set; } = "";

    public IReadOnlyList<LevelName> Replaced => _replaced;

    /// <param name="folder">The path below the server's address.</param>
    /// <param name="then">Runs after the last file, unless the copying was stopped.</param>
    public void Start(string folder, IEnumerable<LevelDownload> files, Action? then = null)
    {
        Stop();
        _replaced.Clear();
        owner.Start(nameof(ReplaceAllLevelsFromRemote), ReplaceAllLevelsFromRemote(folder, files, then));
    }

    /// <summary>The files stored so far stay; an answer that is on its way is dropped.</summary>
    public void Stop()
    {
        owner.Stop(nameof(ReplaceAllLevelsFromRemote));
        (IsRunning, Status) = (false, "");
    }

    private static bool Store(LevelDownload file, WebAnswer answer)
    {
        if (!answer.IsSuccess)
            return false;
        string text = LocalLevels.TextOf(answer.Body);
        try
        {
            LevelDocument.Read(text, file.Name.FileName);
        }
        catch (LevelDocumentException)
        {
            return false;
        }
        return LocalLevels.Write(file.Name, text, file.HasByteOrderMark);
    }

    private IEnumerator<Wait> ReplaceAllLevelsFromRemote(string folder, IEnumerable<LevelDownload> files, Action? then)
    {
        (IsRunning, Status) = (true, "REPLACING...");
        yield return Wait.NextFrame;
        foreach (var file in files)
        {
            WebAnswer? answer = null;
            var address = new Uri(EditorSettings.LevelLocation!, $"{folder}/{file.Name.FileName}");
            owner.World.Web.Send(new WebRequest(address) { Limit = s_patience }, arrived => answer = arrived);
            yield return Wait.Until(() => answer is not null);
            bool isStored = Store(file, answer!);
            Status = isStored ? $"REPLACING : {file.Number}" : $"ERROR : {file.ErrorLabel}";
            if (isStored)
                _replaced.Add(file.Name);
        }
        yield return Wait.NextFrame;
        (IsRunning, Status) = (false, "REPLACE DONE");
        then?.Invoke();
    }
}
