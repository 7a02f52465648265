using Tundrelle.Engine.Visuals;

namespace Tundrelle.Game.Board.Effects;

/// <summary>Darkens the board briefly and hides uninvolved candies, so that a large effect stands out.</summary>
internal sealed class Spotlight(GamePlay board)
{
    /// <summary>The name of the veil that darkens the board.</summary>
    public const string Name = "BlackBg(Clone)";

    private const float FadeSeconds = 0.2f;

    private readonly List<(Visual Visual, float Alpha)> _hidden = [];
    private Tween? _fade;

    /// <summary>How much of the hidden candies is seen.</summary>
    private float _shown = 1;
    private int _lifts;

    /// <param name="alpha">Opacity of the veil.</param>
    /// <param name="seconds">Duration, fades included; it lasts longer while candies are hidden, and <see cref="Lift"/> ends it earlier.</param>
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
        yield return Wait.Until(() => board.World.Time >= end && _hidden.Count == 0 || _lifts != lifts);
        board.World.Tweens.Stop(dim);
        board.World.Tweens.Value(dim, sprite.Alpha, 0, FadeSeconds, value => sprite.Alpha = value).Ease(Ease.InQuad);
        yield return Wait.Seconds(FadeSeconds + rest);
        dim.Destroy();
    }

    /// <summary>Ends the darkening.</summary>
    public void Lift() => _lifts++;

    public void HideAllBut(List<BlockManager> cells, List<BlockManager> others, Trait staying)
    {
        Uncover(1);
        _hidden.Clear();
        foreach (var cell in board.Cells)
        {
            if (cell._Candy is { } candy && !candy.Kind.Has(staying) && !cells.Contains(cell) && !others.Contains(cell))
                _hidden.AddRange(candy.Object.GetAllBelow<Visual>().Select(static visual => (visual, visual.Alpha)));
        }
        FadeTo(0);
    }

    public void ShowAll()
    {
        if (_hidden.Count > 0)
            FadeTo(1).OnEnd(_hidden.Clear);
    }

    private Tween FadeTo(float shown)
    {
        _fade?.Stop();
        return _fade = board.World.Tweens.Value(board.Object, _shown, shown, FadeSeconds, Uncover).Ease(Ease.OutQuad);
    }

    private void Uncover(float part)
    {
        _shown = part;
        foreach (var (visual, alpha) in _hidden)
        {
            if (!visual.IsDestroyed)
                visual.Alpha = alpha * part;
        }
    }
}
