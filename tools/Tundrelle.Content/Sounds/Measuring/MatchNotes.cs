using Tundrelle.Content.Sounds.Synth;

namespace Tundrelle.Content.Sounds.Measuring;

/// <summary>The notes that matches play, and how far each stands out from other sound in its own band.</summary>
internal sealed class MatchNotes
{
    private const string Match = "MatchClip";
    private const int Lowest = 72;
    private const float Sharpness = 12;
    private const float Moment = 0.05f;

    private readonly List<(float Hertz, float Level)> _notes;

    public MatchNotes(IEnumerable<Recipe> recipes) => _notes =
    [
        .. recipes.Where(static recipe => recipe.Name.Split('+')[0] == Match).OrderBy(static recipe => recipe.Climb).Select(static recipe =>
        {
            float hertz = Pitch.Hertz(Pitch.Climb(Lowest, recipe.Climb));
            return (hertz, Levels(SoundReport.Make(recipe, 0), hertz).Max());
        }),
    ];

    /// <summary>In decibels, for each note and moment, in ascending order.</summary>
    public List<float> Above(Mix mix) => [.. _notes.SelectMany(note => Levels(mix, note.Hertz).Select(level => note.Level - level)).Order()];

    private static IEnumerable<float> Levels(Mix mix, float hertz)
    {
        Filter wide = default, narrow = default;
        wide.Tune(hertz, Sharpness);
        narrow.Tune(hertz, Sharpness);
        int length = Mix.Frames(Moment);
        for (int start = 0; start < mix.Length; start += length)
        {
            double sum = 1e-9;
            for (int i = start; i < Math.Min(start + length, mix.Length); i++)
            {
                float value = narrow.BandPass(wide.BandPass((mix.Left[i] + mix.Right[i]) / 2));
                sum += value * value;
            }
            yield return 10 * MathF.Log10((float)(sum / length));
        }
    }
}
