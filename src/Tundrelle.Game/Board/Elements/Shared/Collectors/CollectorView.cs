using System.Globalization;
using Tundrelle.Engine.Text;

namespace Tundrelle.Game.Board.Elements.Shared.Collectors;

/// <summary>Shows how far a collector is filled: a number that gives way to a tick, and a level or stages that rise.</summary>
public sealed class CollectorView : Component
{
    private const float RiseSeconds = 0.3f;

    public Label Count { get; set; } = null!;

    public SceneObject Check { get; set; } = null!;

    /// <summary>Stretched upwards from <see cref="Lowest"/> to 1.</summary>
    public SceneObject? Level { get; set; }

    public float Lowest { get; set; }

    /// <summary>Its children appear one after another, in even steps.</summary>
    public SceneObject? Stages { get; set; }

    public void ShowCount(int left, int total, bool isAnimated)
    {
        Count.Text = left.ToString(CultureInfo.InvariantCulture);
        Count.Object.Active = left > 0;
        Check.Active = left == 0;
        if (Stages?.Children is { } stages)
        {
            for (int i = 0; i < stages.Count; i++)
                stages[i].Active = i < (total - left) * (stages.Count + 1) / total;
        }
        var height = new Vector3(1, float.Lerp(1, Lowest, (float)left / total), 1);
        Level?.StopTweens();
        if (!isAnimated)
        {
            Level?.LocalScale = height;
            return;
        }
        Level?.ScaleTo(height, RiseSeconds).Ease(Ease.OutCubic);
        var badge = Check.Parent!;
        badge.StopTweens();
        badge.LocalScale = new Vector3(1.5f, 1.5f, 1);
        badge.ScaleTo(1, RiseSeconds).Ease(Ease.OutBack);
    }
}
