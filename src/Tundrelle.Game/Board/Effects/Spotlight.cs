using Tundrelle.Engine.Visuals;

namespace Tundrelle.Game.Board.Effects;

/// <summary>Darkens the board briefly and hides uninvolved candies, so that a large effect stands out.</summary>
internal sealed class Spotlight(GamePlay board)
{
    /// <summary>The name of the veil that darkens the board.</summary>
    public const string Name = "BlackBg(Clone)";

    private const float FadeSeconds = 0.2f;

    private readonly List<(Visual Visual, float Alpha)> _hidden = [];
    private int _lifts;

    /// <param name="alpha">Opacity of the veil.</param>
    /// <param name="seconds">Maximum duration, fades included; <see cref="Lift"/> ends it earlier.</param>
    /// <param name="rest">Seconds that the transparent veil then stays; meanwhile an earned star does not darken the board.</param>
    /// <param name="depth">Local z of the veil; it decides among things of the veil's sorting order.</param>
    public IEnumerator<Wait> Dim(float alpha, float seconds, float rest, float depth)
    {
        var dim = board.World.Spawn("Prefabs/GamePlay/BlackBg", board.Object);
        dim.LocalPosition = new(0, 0, depth);
        var sprite = dim.Get<Sprite>()!;
        sprite.Alpha = 0;
        board.World.Tweens.Value(dim, 0, alpha, FadeSeconds, value => sprite.Alpha = value).Ease(Ease.OutQuad);
        double end = board.World.Time + seconds - FadeSeconds;
        int lifts = _lifts;
        yield return Wait.Until(() => board.World.Time >= end || _lifts != lifts);
        board.World.Tweens.Stop(dim);
        board.World.Tweens.Value(dim, sprite.Alpha, 0, FadeSeconds, value => sprite.Alpha = value).Ease(Ease.InQuad);
        yield return Wait.Seconds(FadeSeconds + rest);
        dim.Destroy();
    }

    /// <summary>Ends the darkening.</summary>
    public void Lift() => _lifts++;

    public void HideAllBut(List<BlockManager> cells, List<BlockManager> others, Trait staying)
    {
        foreach (var cell in board.Cells)
        {
            if (cell._Candy is { } candy && !candy.Kind.Has(staying) && !cells.Contains(cell) && !others.Contains(cell))
                Hide(candy.Object);
        }
    }

    public void ShowAll()
    {
        foreach (var (visual, alpha) in _hidden)
        {
            if (!visual.IsDestroyed)
                visual.Alpha = alpha;
        }
        _hidden.Clear();
    }

    private void Hide(SceneObject thing)
    {
        foreach (var visual in thing.GetAllBelow<Visual>())
        {
            _hidden.Add((visual, visual.Alpha));
            visual.Alpha = 0;
        }
    }
}
