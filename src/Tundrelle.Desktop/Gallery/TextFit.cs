using System.Numerics;
using Tundrelle.Desktop.Text;
using Tundrelle.Engine.Scenes;
using Tundrelle.Engine.Text;

namespace Tundrelle.Desktop.Gallery;

/// <summary>Finds the texts that do not fit their box at the smallest size allowed.</summary>
internal sealed class TextFit(FontSet fonts)
{
    /// <summary>Canvas units by which a text may stick out of its box; its outline is wider than that.</summary>
    private const float Slack = 2;

    private readonly TextShaper _shaper = new(fonts);
    private readonly HashSet<(string, Vector2, float, bool, bool)> _seen = [];

    /// <summary>Looks at hidden labels too. The same text in the same box is named only once.</summary>
    public IEnumerable<string> MisfitsBelow(SceneObject thing)
    {
        foreach (var label in thing.GetAllBelow<Label>(alsoInactive: true))
        {
            if (label.Object.Rect?.Size is not { X: > 0, Y: > 0 } box || !label.Text.Any(char.IsLetter))
                continue;
            float size = label.SmallestSize > 0 ? Math.Min(label.SmallestSize, label.LetterSize) : label.LetterSize;
            if (!_seen.Add((label.Text, box, size, label.Wraps, label.Style.Heavy)))
                continue;
            var layout = TextArranger.Arrange(_shaper.Shape(label.Text, label.Style.Heavy), size, label.LetterSize, label.Wraps ? box.X : 0);
            bool isTooHigh = layout.Lines.Length > 1 && layout.Height > box.Y + Slack;
            if (layout.HasBrokenWord || layout.Width > box.X + Slack || isTooHigh)
                yield return FormattableString.Invariant($"'{label.Text}' needs {layout.Width:0} x {layout.Height:0} at size {size}, but has {box.X:0} x {box.Y:0}");
        }
    }
}
