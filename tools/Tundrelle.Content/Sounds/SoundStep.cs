using System.Collections.Concurrent;
using System.Globalization;
using System.Security.Cryptography;
using System.Text;
using Tundrelle.Content.Sounds.Synth;

namespace Tundrelle.Content.Sounds;

/// <summary>
/// Makes the game's sounds: descriptions in sounds/*.sound become sounds/NAME.VARIANT.opus and an index that the
/// game reads. Sounds whose description stayed the same are kept from the last build.
/// </summary>
internal static class SoundStep
{
    private const string IndexName = "index.tsv";

    /// <summary>Part of the cache key, so that sounds are rebuilt when the synthesiser changes.</summary>
    private static readonly string s_version = typeof(SoundStep).Module.ModuleVersionId.ToString();

    public static int Run(string source, string output)
    {
        source = Path.Combine(source, "sounds");
        output = Path.Combine(output, "sounds");
        if (!Directory.Exists(source))
            return 0;
        var reader = new SoundReader();
        reader.Read(Directory.GetFiles(source, "*.sound").Order(StringComparer.Ordinal));

        string index = Path.Combine(output, IndexName);
        var known = File.Exists(index) ? File.ReadAllLines(index).ToDictionary(row => row.Split('\t')[0]) : [];
        var kinds = reader.Recipes.ToLookup(static recipe => recipe.Score is not null);
        // The tracks of a piece need much memory, so one piece is played at a time. Meanwhile the two before it are finished.
        var music = new List<Task<BuiltSound>>();
        foreach (var recipe in kinds[true].OrderByDescending(static recipe => recipe.Score!.Seconds))
        {
            if (music.Count > 1)
                music[^2].Wait();
            music.Add(Keep(recipe, output, known) is { } kept ? Task.FromResult(kept) : MakeMusic(recipe, output));
        }
        var built = Partitioner.Create(kinds[false].ToArray(), loadBalance: true).AsParallel()
            .Select(recipe => Keep(recipe, output, known) ?? Make(recipe, output, Takes(recipe))).ToList();
        built.AddRange(music.Select(static piece => piece.Result));

        var rows = built.Select(sound => sound.Row).OfType<string>().Order(StringComparer.Ordinal);
        Output.Write(index, Encoding.UTF8.GetBytes(string.Concat(rows.Select(row => row + "\n"))));
        Output.Prune(output, reader.Recipes.SelectMany(recipe => Files(recipe, output)).Append(index).ToHashSet());
        return reader.Faults + built.Sum(sound => sound.Faults);
    }

    private static IEnumerable<string> Files(Recipe recipe, string output)
        => Enumerable.Range(0, recipe.Variants).Select(variant => Path.Combine(output, $"{recipe.Name}.{variant}.opus"));

    private static string Mark(Recipe recipe)
        => Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes($"{s_version} {recipe.Climb} {recipe.Text}")).AsSpan(0, 8));

    /// <summary>The sound's index row from the last build, if it is still valid.</summary>
    private static BuiltSound? Keep(Recipe recipe, string output, Dictionary<string, string> known)
        => known.TryGetValue(recipe.Name, out string? row) && row.EndsWith(Mark(recipe), StringComparison.Ordinal) && Files(recipe, output).All(File.Exists)
            ? new BuiltSound(row)
            : null;

    private static Task<BuiltSound> MakeMusic(Recipe recipe, string output)
    {
        var mix = Performer.Play(recipe, 0);
        return Task.Run(() => Make(recipe, output, [mix]));
    }

    private static IEnumerable<Mix> Takes(Recipe recipe) => Enumerable.Range(0, recipe.Variants).Select(variant => Performer.Play(recipe, variant));

    /// <summary>Writes the sound's files.</summary>
    private static BuiltSound Make(Recipe recipe, string output, IEnumerable<Mix> takes)
    {
        var (seconds, loudSeconds) = (0f, 0f);
        var faults = new HashSet<string>();
        foreach (var (file, mix) in Files(recipe, output).Zip(takes))
        {
            Finish.Apply(mix, recipe);
            faults.UnionWith(SoundCheck.Faults(mix, recipe));
            Output.Write(file, OpusPacker.Pack(mix, recipe.Loops, recipe.Score is not null));
            seconds = MathF.Max(seconds, mix.Length / (float)Mix.Rate);
            if (recipe.Score is null)
                loudSeconds = MathF.Max(loudSeconds, mix.LoudFrames() / (float)Mix.Rate);
        }
        foreach (string fault in faults)
            recipe.Source.Report($"{recipe.Name} {fault}");
        if (faults.Count > 0)
            return new BuiltSound(null, faults.Count);
        return new BuiltSound(string.Join('\t', recipe.Name, recipe.Kind.Name, Number(seconds), recipe.Variants, SectionsOf(recipe),
            Number(recipe.Score?.PulseSeconds ?? 0), Number(loudSeconds), Mark(recipe)));
    }

    private static string SectionsOf(Recipe recipe) => recipe.Score is { } score
        ? string.Join(' ', score.Sections.Select(bar => Number(score.SecondsAtBar(bar))))
        : "";

    /// <summary>To the microsecond: in four minutes, an error in the beat adds up five hundred times.</summary>
    private static string Number(float value) => value.ToString("0.000000", CultureInfo.InvariantCulture);

    /// <param name="Row">What the index says about it; none when it has faults.</param>
    private sealed record BuiltSound(string? Row, int Faults = 0);
}
