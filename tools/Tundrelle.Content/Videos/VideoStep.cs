using System.Security.Cryptography;
using System.Text;
using System.Xml;
using Tundrelle.Content.Art;

namespace Tundrelle.Content.Videos;

/// <summary>Turns each videos/NAME.xml into the animated videos/NAME.webp. A video whose script and pictures are unchanged is kept.</summary>
internal static class VideoStep
{
    public static int Run(string source, string output, IReadOnlyDictionary<string, PictureSource> pictures, DrawingCache drawings)
    {
        string folder = Path.Combine(source, "videos"), built = Path.Combine(output, "videos"), cache = Path.Combine(output + ".cache", "videos");
        var kept = new List<string>();
        int faults = 0;
        foreach (string file in Directory.Exists(folder) ? Directory.GetFiles(folder, "*.xml") : [])
        {
            try
            {
                string text = File.ReadAllText(file);
                var script = VideoScript.Read(text, pictures.ContainsKey);
                var used = script.PictureNames.Select(name => pictures[name]).ToList();
                string cached = Path.Combine(cache, Key(text, used)), video = Path.Combine(built, Path.GetFileNameWithoutExtension(file) + ".webp");
                if (!File.Exists(cached))
                    Output.Write(cached, VideoPainter.Encode(script, used.ToDictionary(picture => picture.Id, picture => drawings.Get(picture.Key, picture.Draw))));
                Output.Copy(cached, video);
                kept.AddRange([cached, video]);
            }
            catch (XmlException fault)
            {
                Fault.Report(file, fault.LineNumber, fault.Message);
                faults++;
            }
        }
        Output.Prune(cache, kept);
        Output.Prune(built, kept);
        return faults;
    }

    private static string Key(string script, List<PictureSource> pictures)
    {
        string all = $"{VideoPainter.Version} {script} {string.Join(' ', pictures.Select(static picture => picture.Key))}";
        return Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(all)).AsSpan(0, 16));
    }
}
