using System.Globalization;

namespace Tundrelle.Game.Ads.House.Trailers;

/// <summary>One row of the list of trailers. Its texts are untrusted.</summary>
public sealed class VideoDetailsForWSA
{
    public required int id { get; init; }

    public required string gameName { get; init; }

    public required string windowStoreId { get; init; }

    public required string gameVideoName { get; init; }

    public required string gameImageName { get; init; }

    /// <summary>The trailer may be shown in this run.</summary>
    public bool isVideoDownloaded { get; set; }

    /// <summary>A download was attempted in this run, whatever its outcome.</summary>
    public bool isVideoDownloadedFailed { get; set; }

    public string VideoFile => gameVideoName + ".mp4";

    public string IconFile => gameImageName + ".png";

    /// <summary>Skips the header, and lines that are too short or have no number as their id.</summary>
    internal static IEnumerable<VideoDetailsForWSA> ReadList(string text) => text.Split('\n').Skip(1).Select(ReadLine).OfType<VideoDetailsForWSA>();

    private static VideoDetailsForWSA? ReadLine(string line)
        => line.Split(',') is [var id, var name, var video, var storeId, var icon, ..] && int.TryParse(Clean(id), CultureInfo.InvariantCulture, out int number)
            ? new() { id = number, gameName = name.TrimEnd(), gameVideoName = Clean(video), windowStoreId = Clean(storeId), gameImageName = Clean(icon) }
            : null;

    private static string Clean(string field) => field.Replace(" ", "").TrimEnd();
}
