using Tundrelle.Engine.Visuals;
using Tundrelle.Game.Board.Motion.Gestures;

namespace Tundrelle.Game.Board.Powers;

/// <summary>Wiggles what an armed power can act on: the candy of an open cell, or else the cell's cover. What it refuses is shaded.</summary>
internal sealed class TargetEffects(GamePlay board)
{
    private static readonly Tint s_shade = Tint.Parse("#6C5C92");

    private readonly List<Wiggle> _candies = [];
    private readonly List<SceneObject> _covers = [];
    private readonly List<(Visual Visual, Tint Color)> _shaded = [];

    public void Begin(AimedPower power)
    {
        if (board.World.IsHeadless)
            return;
        _shaded.AddRange(board.Cells.Where(cell => !power.Accepts(cell)).SelectMany(CellView.PicturesOf).Select(static visual => (visual, visual.Color)));
        foreach (var (visual, color) in _shaded)
            visual.Color = color * s_shade;
        foreach (var cell in board.Cells.Where(power.Wiggles))
        {
            if (cell is { _BlockType.IsPlayable: true, _Candy: { } candy })
            {
                _candies.Add(new Wiggle());
                board.Motion.Play(candy, _candies[^1]);
            }
            else if (cell.Cover?.View is { } view)
            {
                _covers.Add(view);
                view.LocalAngle = Wiggle.Degrees;
                view.TurnTo(-Wiggle.Degrees, Wiggle.SwingSeconds).Ease(Ease.InOutSine).Loop(-1, LoopKind.BackAndForth);
            }
        }
    }

    public void End()
    {
        _candies.ForEach(static wiggle => wiggle.End());
        foreach (var view in _covers.Where(static view => !view.IsDestroyed))
        {
            view.StopTweens();
            view.LocalAngle = 0;
        }
        foreach (var (visual, color) in _shaded)
            visual.Color = color;
        _candies.Clear();
        _covers.Clear();
        _shaded.Clear();
    }
}
