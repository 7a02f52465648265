using Tundrelle.Game.Profile.Rewards;
using Tundrelle.Game.Screens.Prizes;

namespace Tundrelle.Game.Events.Leaderboards;

/// <summary>The rewards of a prize, centred in its rectangle. They shrink to fit, and take two lines where that keeps them larger.</summary>
public sealed class PrizeRow : Component
{
    private const float Cell = 124;
    private const float Margin = 6;
    private const float SecondsApart = 0.12f;

    public IReadOnlyList<RewardIcon> Icons { get; private set; } = [];

    /// <summary>Replaces the icons; they stand in their places at once.</summary>
    public void Show(IEnumerable<RewardDetails> rewards)
    {
        Icons = RewardIcon.Fill(Object, rewards);
        Arrange();
    }

    /// <summary>Lets the icons pop up in their places, one after another.</summary>
    public void PopIn(float delay = 0)
    {
        foreach (var (index, icon) in Icons.Index())
        {
            var size = icon.Object.LocalScale;
            icon.Object.LocalScale = Vector3.Zero;
            icon.Object.ScaleTo(size, 0.35f).Ease(Ease.OutBack).After(delay + index * SecondsApart);
        }
    }

    /// <summary>Throws the icons from a world position, such as a gift box's mouth, to their places.</summary>
    public void SpringFrom(Vector3 start, float delay = 0)
    {
        foreach (var (index, icon) in Icons.Index())
            icon.Object.SpringFrom(start, 0.8f, delay + index * SecondsApart);
    }

    protected override void OnEnable() => Object.Rect!.Resized += Arrange;

    protected override void OnDisable() => Object.Rect!.Resized -= Arrange;

    private void Arrange()
    {
        var room = (Object.Rect!.Size - new Vector2(2 * Margin)) / Cell;
        int half = (Icons.Count + 1) / 2;
        int lines = ScaleFor(half, 2) > ScaleFor(Icons.Count, 1) ? 2 : 1;
        int perLine = lines == 2 ? half : Icons.Count;
        float scale = ScaleFor(perLine, lines);
        foreach (var (index, icon) in Icons.Index())
        {
            var (line, column) = Math.DivRem(index, perLine);
            int inLine = Math.Min(perLine, Icons.Count - line * perLine);
            icon.Object.StopTweens();
            icon.Object.Rect!.AnchoredPosition = new Vector2(column - (inLine - 1) / 2f, (lines - 1) / 2f - line + 0.03f) * Cell * scale;
            icon.Object.LocalScale = new Vector3(scale, scale, 1);
        }

        float ScaleFor(int columns, int rows) => Math.Min(1, Math.Min(room.X / columns, room.Y / rows));
    }
}
