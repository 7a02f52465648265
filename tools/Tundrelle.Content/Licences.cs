using System.Text;
using System.Xml.Linq;

namespace Tundrelle.Content;

/// <summary>Gathers the licences of the packages that ship with the game into one text file.</summary>
internal static class Licences
{
    private static readonly string[] s_names = ["LICENSE*", "NOTICE*", "THIRD-PARTY*"];

    /// <param name="texts">
    /// A folder with the licences that packages refer to without including them, named after the licence or the package.
    /// </param>
    /// <param name="packages">The packages' folders.</param>
    public static int Run(string output, string texts, IReadOnlyList<string> packages)
    {
        var found = new OrderedDictionary<string, List<string>>();
        int faults = 0;
        foreach (string package in packages)
        {
            var nuspec = XDocument.Load(Directory.GetFiles(package, "*.nuspec").Single()).Root!.Elements().Single();
            string Value(string element) => nuspec.Elements().FirstOrDefault(part => part.Name.LocalName == element)?.Value ?? "";

            var own = s_names.SelectMany(pattern => Directory.GetFiles(package, pattern, new EnumerationOptions { MatchCasing = MatchCasing.CaseInsensitive })).ToList();
            if (!own.Exists(static file => Path.GetFileName(file).StartsWith("LICENSE", StringComparison.OrdinalIgnoreCase)))
                own.Insert(0, Path.Combine(texts, Value("license") + ".txt"));
            own.Add(Path.Combine(texts, Value("id") + ".txt"));
            own.RemoveAll(static file => !File.Exists(file));
            if (own.Count == 0)
            {
                Fault.Report(Value("id"), "no licence was found; put its text into " + texts);
                faults++;
            }
            string title = $"{Value("id")} {Value("version")}, {(Value("copyright") is { Length: > 0 } owner ? owner : Value("authors"))}";
            foreach (string file in own)
            {
                string text = File.ReadAllText(file).ReplaceLineEndings("\n").Trim();
                if (!found.TryGetValue(text, out var users))
                    found[text] = users = [];
                users.Add(title);
            }
        }
        string line = new('=', 80);
        var all = new StringBuilder("Tundrelle contains the work of others. These are their licences; those of the fonts lie beside them.\n");
        foreach (var (text, users) in found)
            all.Append($"\n{line}\n{string.Join('\n', users)}\n{line}\n\n{text}\n");
        Output.Write(output, Encoding.UTF8.GetBytes(all.ToString()));
        return faults;
    }
}
