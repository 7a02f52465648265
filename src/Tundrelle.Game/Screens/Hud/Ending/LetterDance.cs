using System.Globalization;
using Tundrelle.Engine.Text;
using Tundrelle.Engine.Ui;

namespace Tundrelle.Game.Screens.Hud.Ending;

/// <summary>
/// Moves the letters of a single line, one after another. Scripts whose letters join or combine stay in one piece, and at rest.
/// </summary>
public abstract class LetterDance : Decoration, IEveryTick
{
    /// <summary>From the Hebrew letters to the Hangul ones; the scripts between them join, combine or run to the left.</summary>
    private const char FirstJoined = '\u0590';
    private const char LastJoined = '\u10FF';

    private readonly List<(SceneObject Under, SceneObject Letter, float X)> _letters = [];
    private float _size;
    private float _time;

    public Label? Text { get => field.Live(); set; }

    /// <summary>Seconds before the first letter moves.</summary>
    public float Delay { get; set; }

    /// <summary>Seconds from one letter to the next.</summary>
    public float Gap { get; set; } = 0.04f;

    /// <summary>How a letter stands.</summary>
    /// <param name="letter">Its number, from 0.</param>
    /// <param name="time">Seconds since its turn; negative before.</param>
    protected abstract LetterPose PoseOf(int letter, float time);

    /// <summary>Called for each letter in each step.</summary>
    /// <param name="last">The letter's <paramref name="time"/> in the step before.</param>
    protected virtual void Pass(int letter, float last, float time) { }

    /// <summary>The text may have been translated since the component was enabled.</summary>
    protected sealed override void OnFirstFrame()
    {
        if (Text is not { Object.Rect: { } box } text || text.Text.Any(static sign => sign is >= FirstJoined and <= LastJoined))
            return;
        var whole = text.PreferredSize;
        float scale = Math.Min(1, Math.Min(box.Size.X / whole.X, box.Size.Y / whole.Y));
        _size = text.LetterSize * scale;
        // Outlines lie under all letters, as in a text that is painted at once.
        var under = text.Style with { Top = text.Style.Outline, Bottom = text.Style.Outline };
        var over = text.Style with { Outline = Tint.Clear, Shadow = Tint.Clear };
        int end = 0;
        while (end < text.Text.Length)
        {
            string letter = StringInfo.GetNextTextElement(text.Text, end);
            end += letter.Length;
            if (string.IsNullOrWhiteSpace(letter))
                continue;
            float x = Width(text.Text[..end]) - (Width(letter) + whole.X * scale) / 2;
            _letters.Add((Make(letter, under), Make(letter, over), x));
        }
        foreach (var (_, letter, _) in _letters)
            letter.MoveToFront();
        text.Enabled = false;
        Show();

        float Width(string part) => World.Options.TextMeasure.Measure(part, text.Style, _size, 0).X;

        SceneObject Make(string letter, TextStyle style)
        {
            var thing = new SceneObject(World, letter, text.Object) { Layer = text.Object.Layer };
            thing.Add<Rectangle>().Size = new Vector2(_size);
            var label = thing.Add<Label>();
            (label.Text, label.Style, label.LetterSize) = (letter, style, _size);
            return thing;
        }
    }

    void IEveryTick.Tick()
    {
        float last = _time;
        _time += World.Delta;
        Show();
        for (int i = 0; i < _letters.Count; i++)
            Pass(i, last - Delay - i * Gap, _time - Delay - i * Gap);
    }

    private void Show()
    {
        for (int i = 0; i < _letters.Count; i++)
        {
            var (under, letter, x) = _letters[i];
            var pose = PoseOf(i, _time - Delay - i * Gap);
            under.LocalPosition = letter.LocalPosition = new Vector3(x, _size * pose.Height, 0);
            under.LocalScale = letter.LocalScale = new Vector3(1 - pose.Stretch, 1 + pose.Stretch, 1);
            under.LocalAngle = letter.LocalAngle = pose.Angle;
        }
    }

    /// <param name="Height">Above the line, in letter sizes.</param>
    /// <param name="Stretch">How much it is taller, and thinner, than usual.</param>
    /// <param name="Angle">Degrees that it leans to the left.</param>
    protected readonly record struct LetterPose(float Height, float Stretch = 0, float Angle = 0);
}
