using Tundrelle.Content.Sounds.Synth;

namespace Tundrelle.Content.Sounds.Measuring;

/// <summary>Plays the descriptions of sounds into memory and prints what can be judged without hearing them.</summary>
internal static class SoundReport
{
    private const float Window = 0.4f;
    private const float Fall = 20;

    /// <summary>Music softer than this for at least this long has a hole.</summary>
    private const float Silence = -50;
    private const float ShortestHole = 0.03f;
    private const float Moment = 0.01f;

    /// <param name="content">The content folder.</param>
    /// <param name="words">Parts of the names to measure; none for all.</param>
    /// <returns>The number of faults in the descriptions.</returns>
    public static int Run(string content, string[] words)
    {
        var reader = new SoundReader();
        reader.Read(Directory.GetFiles(Path.Combine(content, "sounds"), "*.sound").Order(StringComparer.Ordinal));
        var chosen = reader.Recipes.Where(recipe => words.Length == 0 || words.Any(word => recipe.Name.Contains(word, StringComparison.OrdinalIgnoreCase)))
            .ToLookup(static recipe => recipe.Score is not null);
        foreach (var family in chosen[false].GroupBy(static recipe => recipe.Family))
        {
            Console.WriteLine($"\n{family.Key.Name,-32} takes  seconds     LUFS   family     peak  -{Fall} dB after");
            foreach (string row in family.AsParallel().AsOrdered().Select(EffectRow))
                Console.WriteLine(row);
        }
        if (chosen[true].Any())
        {
            var matches = new MatchNotes(reader.Recipes);
            Console.WriteLine($"\n{"music",-32}        seconds     LUFS     peak    holes  longest   matches above it: median, lowest tenth");
            foreach (var recipe in chosen[true])
            {
                Console.WriteLine(MusicRow(recipe, matches));
                if (words.Length > 0)
                    WriteTracks(recipe, recipe.Score!);
            }
        }
        return reader.Faults;
    }

    /// <summary>A sound as the builder packs it.</summary>
    public static Mix Make(Recipe recipe, int variant)
    {
        var mix = Performer.Play(recipe, variant);
        Finish.Apply(mix, recipe);
        return mix;
    }

    private static string EffectRow(Recipe recipe)
    {
        var takes = Enumerable.Range(0, recipe.Variants).Select(variant => Make(recipe, variant)).ToList();
        var meter = new Meter(takes[0]);
        float distance = MathF.Round(Loudness.Measure(takes[0], isMusic: false) - recipe.Family.Loudness, 1);
        return $"  {recipe.Name,-30} {takes.Count,5} {takes[0].Length / (float)Mix.Rate,8:0.00} {meter.Loudest(Window),8:0.0} {distance,8:+0.0;-0.0;0.0}"
            + $" {Decibels.FromGain(takes.Max(static take => take.Peak())),8:0.0} {meter.Fall(Fall),8:0.00} s{Faults(takes[0], recipe)}";
    }

    private static string MusicRow(Recipe recipe, MatchNotes matches)
    {
        var mix = Make(recipe, 0);
        var meter = new Meter(mix);
        var holes = Holes(meter).ToList();
        var above = matches.Above(mix);
        return $"  {recipe.Name,-30}       {mix.Length / (float)Mix.Rate,8:0.0} {meter.Average,8:0.0} {Decibels.FromGain(mix.Peak()),8:0.0} {holes.Count,8}"
            + $" {holes.DefaultIfEmpty().Max(),7:0.00} s   {above[above.Count / 2]:0} dB, {above[above.Count / 10]:0} dB{Faults(mix, recipe)}";
    }

    /// <summary>How loud each track is in each section, so that the tune can be seen to lead.</summary>
    private static void WriteTracks(Recipe recipe, Score score)
    {
        float[] starts = [.. score.Sections.Append(score.Bars).Select(score.SecondsAtBar)];
        foreach (var track in score.Tracks.Where(static track => track.Notes.Count > 0))
        {
            var meter = new Meter(Performer.Play(recipe with { Score = score with { Tracks = [track] } }, 0));
            var levels = starts.Zip(starts.Skip(1), meter.Part);
            Console.WriteLine($"    {track.Name,-10}{string.Concat(levels.Select(static level => level < Silence ? $"{".",6}" : $"{level,6:0}"))}");
        }
    }

    private static string Faults(Mix mix, Recipe recipe) => string.Concat(SoundCheck.Faults(mix, recipe).Select(static fault => $"  {fault}"));

    /// <summary>The lengths of its silences.</summary>
    private static IEnumerable<float> Holes(Meter meter)
    {
        int length = 0;
        foreach (float level in meter.Levels(Moment).Append(0))
        {
            if (level < Silence)
            {
                length++;
                continue;
            }
            if (length * Moment >= ShortestHole)
                yield return length * Moment;
            length = 0;
        }
    }
}
