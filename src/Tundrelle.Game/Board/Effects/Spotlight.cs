using Tundrelle.Engine.Visuals;

namespace Tundrelle.Game.Board.Effects;

/// <summary>
/// Darkens the board behind its candies, so that a large effect stands out. One veil serves a whole chain of blasts: it stays
/// until the board rests. Candies that take no part may be dimmed with it; they are never darker than the veil.
/// </summary>
internal sealed class Spotlight(GamePlay board)
{
    /// <summary>Seconds for which the board stays dark after a blast, even if the board rests by then.</summary>
    public const float Afterglow = 0.4f;

    /// <summary>Seconds until dimmed candies are back.</summary>
    public const float ReturnSeconds = 0.15f;

    private const float FallSeconds = 0.12f;
    private const float LiftSeconds = 0.3f;

    /// <summary>How much of a dimmed candy is seen.</summary>
    private const float Dimmed = 0.24f;

    private readonly List<(Visual Visual, float Alpha)> _dimmed = [];
    private Sprite? _veil;
    private float _strength;
    private float _goal;
    private double _end = double.NegativeInfinity;

    /// <summary>How far the veil has fallen and the candies have dimmed, from 0 to 1.</summary>
    private float _dark;
    private float _shade;
    private bool _dims;

    /// <summary>The board has not rested since the last blast, so another may follow.</summary>
    private bool _isChain;

    /// <summary>When the veil was last seen.</summary>
    public double LastSeen { get; private set; } = double.NegativeInfinity;

    /// <summary>More blasts are sure to come: once the veil has fallen, it stays.</summary>
    public bool IsHeld { get; set; }

    /// <param name="strength">Opacity of the veil. The strongest of a chain counts.</param>
    /// <param name="seconds">Until it lifts, unless something prolongs it or <see cref="Release"/> ends it sooner.</param>
    /// <param name="depth">Local z of the veil; it decides among things of the veil's sorting order.</param>
    public void Dim(float strength, float seconds, float depth)
    {
        _end = Math.Max(_end, board.World.Time + seconds);
        if (_veil.Live() is { } veil)
        {
            _goal = Math.Max(_goal, strength);
            veil.Object.LocalPosition = new(0, 0, Math.Min(veil.Object.LocalPosition.Z, depth));
            return;
        }
        _strength = _goal = strength;
        var thing = board.World.Spawn("Prefabs/GamePlay/BlackBg", board.Object);
        thing.LocalPosition = new(0, 0, depth);
        _veil = thing.Get<Sprite>()!;
        _veil.Alpha = 0;
        board.Start(Run(_veil));
    }

    /// <summary>Darkens the board until the blast and all that it sets off are over.</summary>
    /// <inheritdoc cref="Dim"/>
    public void DimForBlast(float strength, float seconds, float depth)
    {
        _isChain = true;
        Dim(strength, seconds + Afterglow, depth);
    }

    /// <summary>Dims all candies and covers but those of these cells, and candies with one of the traits, until <see cref="Return"/>.</summary>
    public void DimAllBut(List<BlockManager> cells, List<BlockManager> others, Trait staying)
    {
        Shade(0);
        _dimmed.Clear();
        foreach (var cell in board.Cells)
        {
            if (cell._Candy?.Kind.Has(staying) != true && !cells.Contains(cell) && !others.Contains(cell))
                _dimmed.AddRange(CellView.PicturesOf(cell).Select(static visual => (visual, visual.Alpha)));
        }
        _dims = true;
    }

    /// <summary>The dimmed candies come back. The veil stays for the blasts that follow.</summary>
    public void Return() => _dims = false;

    /// <summary>No effect needs the darkness any longer: the veil lifts soon.</summary>
    public void Release()
    {
        _dims = false;
        _end = Math.Min(_end, board.World.Time + Afterglow);
    }

    private IEnumerator<Wait> Run(Sprite veil)
    {
        do
        {
            yield return Wait.NextFrame;
            _isChain &= board.Pending.IsMoving;
            bool isDark = board.World.Time < _end || _isChain || _dims || IsHeld;
            _dark = Step(_dark, isDark, FallSeconds, LiftSeconds);
            Shade(Step(_shade, _dims, ReturnSeconds, ReturnSeconds));
            _strength = float.Lerp(_strength, _goal, 0.15f);
            veil.Alpha = _strength * Easing.At(Ease.InOutSine, _dark);
            LastSeen = board.World.Time;
        }
        while (_dark > 0);
        _dimmed.Clear();
        veil.Object.Destroy();
    }

    private float Step(float value, bool rises, float up, float down)
        => Math.Clamp(value + board.World.Delta * (rises ? 1 / up : -1 / down), 0, 1);

    private void Shade(float part)
    {
        if (part == 0 && _shade == 0)
            return;
        _shade = part;
        float seen = float.Lerp(1, Dimmed, Math.Min(_shade, _dark));
        foreach (var (visual, alpha) in _dimmed)
        {
            if (!visual.IsDestroyed)
                visual.Alpha = alpha * seen;
        }
    }
}
