using System.Numerics;
using Tundrelle.Engine.Scenes;
using Tundrelle.Engine.Tweens;
using Tundrelle.Game.Board.Cells;

namespace Tundrelle.Game.Board.Hints;

/// <summary>Lets candies pulse and swing where they are, and points at one of them. It remembers which, so that they come to rest wherever they are by then.</summary>
internal sealed class HintShow
{
    private const float HandSeconds = 4;

    private readonly List<(Candy Candy, Tween Size, Tween Swing)> _pulses = [];

    private SceneObject? Hand { get => field.Live(); set; }

    public void Pulse(Candy candy)
    {
        var thing = candy.Object;
        var tweens = thing.World.Tweens;
        _pulses.Add((candy,
            tweens.Value(thing, 1, 1.1f, 0.35f, size => candy.Sprite.Stretch = new Vector2(size)).Ease(Ease.InOutSine).Loop(-1, LoopKind.BackAndForth),
            tweens.Value(thing, -4, 4, 0.25f, angle => thing.LocalAngle = angle).Ease(Ease.InOutSine).Loop(-1, LoopKind.BackAndForth)));
    }

    public void PointAt(Candy candy)
    {
        if (candy.World.IsHeadless)
            return;
        Hand = candy.World.Spawn("Prefabs/GamePlay/handParent", candy.Object);
        Hand.Destroy(HandSeconds);
    }

    public void End()
    {
        foreach (var (candy, size, swing) in _pulses)
        {
            size.Stop();
            swing.Stop();
            if (candy.IsDestroyed)
                continue;
            candy.Sprite.Stretch = Vector2.One;
            candy.Object.LocalAngle = 0;
        }
        _pulses.Clear();
        Hand?.Destroy();
    }
}
