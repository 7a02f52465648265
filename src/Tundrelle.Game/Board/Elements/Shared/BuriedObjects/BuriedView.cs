using Tundrelle.Game.Board.Motion;

namespace Tundrelle.Game.Board.Elements.Shared.BuriedObjects;

/// <summary>Draws the candies that stand on a rocket or worm smaller.</summary>
internal sealed class BuriedView : Decoration, IEveryTick
{
    private GamePlay _board = null!;
    private IReadOnlyList<BlockManager> _cells = [];
    private Candy?[] _standing = [];
    private float _size;

    public void Watch(GamePlay board, IReadOnlyList<BlockManager> cells, float candySize)
        => (_board, _cells, _standing, _size) = (board, cells, new Candy?[cells.Count], candySize);

    public void Tick()
    {
        for (int i = 0; i < _standing.Length; i++)
        {
            var (cell, candy) = (_cells[i], _cells[i]._Candy);
            if (candy is not null && candy != _standing[i])
                _board.Motion.Play(candy, new Shrink(_size, () => !IsDestroyed && cell._Candy == candy));
            _standing[i] = candy;
        }
    }

    /// <summary>Keeps a picture small for as long as a condition holds.</summary>
    private sealed class Shrink(float size, Func<bool> holds) : Gesture
    {
        private const float Seconds = 0.2f;

        private float _endedAt = float.MaxValue;

        public override bool Show(ref CandyPose pose)
        {
            if (_endedAt > Time && !holds())
                _endedAt = Time;
            float part = Part(0, Seconds) - Part(_endedAt, Seconds);
            pose.Scale *= float.Lerp(1, size, part);
            return Time < _endedAt + Seconds;
        }
    }
}
