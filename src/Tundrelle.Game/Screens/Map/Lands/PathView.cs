using Tundrelle.Engine.Visuals;

namespace Tundrelle.Game.Screens.Map.Lands;

/// <summary>Draws the part of a page's path that is in view: pale ahead, gold where it was walked.</summary>
public sealed class PathView : Component
{
    /// <summary>Keeps the round ends of the lines out of view.</summary>
    private const float Margin = 100;

    private List<SmoothLine> _lines = [];
    private List<SmoothLine> _walkedLines = [];
    private List<(SmoothLine Line, Tint Own)> _pale = [];
    private PagePath _path = null!;

    /// <summary>Holds the lines that end where the player stands.</summary>
    public SceneObject walked { get; set; } = null!;

    /// <summary>Falls on the part that has not been walked yet.</summary>
    public Tint Light
    {
        set
        {
            foreach (var (line, own) in _pale)
                line.Color = own * value;
        }
    }

    public void Use(PagePath path)
    {
        _path = path;
        if (_lines.Count == 0)
        {
            (_lines, _walkedLines) = (Object.GetAllBelow<SmoothLine>(true), walked.GetAllBelow<SmoothLine>(true));
            _pale = [.. _lines.Except(_walkedLines).Select(static line => (line, line.Color))];
        }
        foreach (var line in _lines)
            line.Points = path.Points;
    }

    /// <param name="walkedIndex">The index into the path's points up to which it is gold.</param>
    public void Show(float bottom, float top, float walkedIndex)
    {
        var (from, to) = _path.Between(bottom - Margin, top + Margin);
        foreach (var line in _lines)
            (line.From, line.To) = (from, to);
        foreach (var line in _walkedLines)
            line.To = Math.Min(to, walkedIndex);
    }
}
