using System.Security.Cryptography;
using System.Text;
using System.Xml;
using System.Xml.Linq;
using SkiaSharp;
using Tundrelle.Content.Videos;

namespace Tundrelle.Content.HouseAds;

/// <summary>
/// Paints the icons, banners and trailers of the sample titles in house-ads/titles.xml. All but the icons lie in folders named
/// as in the operator's storage, so the game reads them like downloads.
/// </summary>
internal static class HouseAdStep
{
    public const string Folder = "house-ads";

    /// <summary>Increment when the painting changes: it invalidates the built files.</summary>
    private const int Version = 8;
    private const int Quality = 85;

    public static int Run(string source, string output)
    {
        string recipe = Path.Combine(source, Folder, "titles.xml");
        string built = Path.Combine(output, Folder), stamp = Path.Combine(output + ".cache", Folder + ".key");
        if (!File.Exists(recipe))
            return 0;
        try
        {
            var titles = XDocument.Load(recipe).Descendants("title").Select(SampleTitle.Read).ToList();
            var art = new PosterArt(source, titles.SelectMany(PosterPainter.ArtOf));
            string trailer = titles.Any(static title => title.HasTrailer) ? File.ReadAllText(Path.Combine(source, Folder, "trailer.xml")) : "";
            byte[] key = SHA256.HashData(Encoding.UTF8.GetBytes($"{Version} {VideoPainter.Version}" + File.ReadAllText(recipe) + trailer + art.Sources));
            if (Directory.Exists(built) && File.Exists(stamp) && File.ReadAllBytes(stamp).SequenceEqual(key))
                return 0;
            var files = titles.AsParallel().SelectMany(title => Paint(title, new PosterPainter(art, title), trailer)).ToList();
            foreach (var (name, content) in files)
                Output.Write(Path.GetFullPath(name, built), content);
            Output.Prune(built, files.Select(file => Path.GetFullPath(file.Name, built)));
            Output.Write(stamp, key);
            return 0;
        }
        catch (Exception error) when (error is XmlException or IOException)
        {
            Fault.Report(recipe, error.Message);
            return 1;
        }
    }

    private static IEnumerable<(string Name, byte[] Content)> Paint(SampleTitle title, PosterPainter painter, string trailer)
    {
        string name = title.Name.Replace(" ", "").ToLowerInvariant();
        yield return ($"Icons/{name}.png", Png(painter.Icon()));
        yield return ($"HouseAds/SpotAdBannerGoogle/{name}_banner.jpg", Jpeg(painter.Poster(PosterLayout.Banner)));
        yield return ($"HouseAds/LandscapeBanner/{name}.jpg", Jpeg(painter.Poster(PosterLayout.Strip)));
        if (title.HasTrailer)
        {
            var pictures = painter.TrailerPictures();
            yield return ($"HouseAds/video/{name}.webp", VideoPainter.Encode(VideoScript.Read(trailer, pictures.ContainsKey), pictures));
            yield return ($"HouseAds/OwnBanners/{name}_square.jpg", Jpeg(painter.Poster(PosterLayout.Square)));
            yield return ($"HouseAds/OwnBanners/{name}_vertical.jpg", Jpeg(painter.Poster(PosterLayout.Vertical)));
            yield return ($"HouseAds/OwnBanners/{name}_horizontal.jpg", Jpeg(painter.Poster(PosterLayout.Horizontal)));
        }
        if (!title.HasCards)
            yield break;
        yield return ($"HouseAds/Banners/icon_{title.Name}_Disabled.png", Png(painter.RoundIcon(isLit: false)));
        yield return ($"HouseAds/Banners/icon_{title.Name}_Enabled.png", Png(painter.RoundIcon(isLit: true)));
        yield return ($"HouseAds/Banners/banner_{title.Name}_1.jpg", Jpeg(painter.Poster(PosterLayout.Card)));
        yield return ($"HouseAds/Banners/banner_{title.Name}_2.jpg", Jpeg(painter.Poster(PosterLayout.OtherCard)));
    }

    private static byte[] Png(SKImage image) => Encode(image, SKEncodedImageFormat.Png);

    private static byte[] Jpeg(SKImage image) => Encode(image, SKEncodedImageFormat.Jpeg);

    private static byte[] Encode(SKImage image, SKEncodedImageFormat format)
    {
        using (image)
        using (var file = image.Encode(format, Quality))
            return file.ToArray();
    }
}
