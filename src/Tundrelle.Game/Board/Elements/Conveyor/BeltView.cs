using Tundrelle.Engine.Animation;
using Tundrelle.Engine.Visuals;

namespace Tundrelle.Game.Board.Elements.Conveyor;

/// <summary>The look of one conveyor: its tiles, a roller at each end, and on the one at its start the four lights that count down to the shift.</summary>
internal sealed class BeltView : Decoration
{
    private const string WarningSound = "conveyorWarning";
    private const int Lights = 4;
    private const float RollerDistance = 0.385f;
    private const float WaveStep = 0.1f;

    private static readonly string[] s_rolling = ["ways/petRoll1", "ways/petRoll2", "ways/petRoll3", "ways/pet"];

    private GamePlay _board = null!;
    private AirBlower _blower = null!;

    /// <summary>In the order of travel; null for a cell without ground.</summary>
    private BeltTile?[] _tiles = [];

    /// <param name="tiles">The tiles that the board has so far.</param>
    public static BeltView Make(GamePlay board, Belt belt, Dictionary<BlockManager, BeltTile> tiles)
    {
        // The pictures point downwards.
        float angle = float.RadiansToDegrees(MathF.Atan2(belt.Heading.X, -belt.Heading.Y));
        var start = belt.Cells.Last(static cell => cell._BlockType.HasGround);
        var machine = board.World.Spawn("Prefabs/GamePlay/Lighting", start._Block);
        machine.Name = (belt.IsRow ? "lightingRow" : "lightingCol") + belt.Line;
        (machine.LocalPosition, machine.LocalAngle) = (new Vector3(-belt.Heading * RollerDistance, 0), angle);
        var end = board.World.Spawn("Prefabs/GamePlay/BeltEnd", belt.Cells.First(static cell => cell._BlockType.HasGround)._Block);
        (end.LocalPosition, end.LocalAngle) = (new Vector3(belt.Heading * RollerDistance, 0), angle);
        var view = machine.Add<BeltView>();
        (view._board, view._blower) = (board, machine.Add<AirBlower>().For(board, belt));
        view._tiles = [.. Enumerable.Reverse(belt.Cells).Select(cell => cell._BlockType.HasGround ? TileOn(cell) : null)];
        return view;

        // At a crossing the row keeps the tile against a column that runs downwards, and loses it to one that runs upwards.
        BeltTile TileOn(BlockManager cell)
        {
            if (!tiles.TryGetValue(cell, out var tile))
                tiles[cell] = tile = new BeltTile(cell);
            else if (angle == 0)
                return tile;
            tile.GiveTo(view, angle);
            return tile;
        }
    }

    /// <summary>One light at three before the shift, two at two; at one they all blink and the belt begins to puff.</summary>
    public void CountDown(int left)
    {
        bool isNext = left == 1;
        if (isNext && !_blower.IsBlowing)
            _board.PlayClip(WarningSound, limit: true);
        Show(isNext ? 0 : Lights - left, isNext ? "lightBlinkAnim" : "rest", blows: isNext);
    }

    public void BeginShift() => Show(Lights, "shift", blows: false);

    public void EndShift() => Show(0, "rest", blows: false);

    /// <summary>A puff at each cell that candies can stand on.</summary>
    public void Blow() => _blower.PuffAll();

    /// <summary>The belt runs on by one cell.</summary>
    public void Roll() => Start(Rolling());

    /// <summary>A glow passes from tile to tile, with a fainter one ahead of it.</summary>
    public IEnumerator<Wait> Wave()
    {
        for (int crest = -1; crest <= _tiles.Length + 1; crest++)
        {
            int at = crest == _tiles.Length ? crest - 1 : crest;
            for (int i = 0; i < _tiles.Length; i++)
                _tiles[i]?.Glow(this, i == at ? "ways/petGlow2" : i == at + 1 ? "ways/petGlow1" : "");
            yield return Wait.Seconds(WaveStep);
        }
    }

    private void Show(int lit, string state, bool blows)
    {
        for (int light = 1; light <= Lights; light++)
            Object.Find<Sprite>($"machine/light{light}")!.PictureName = light <= lit ? "ways/light-enable" : "ways/light-disable";
        if (Get<StateMachine>()!.Current?.Name != state)
            Get<StateMachine>()!.Play(state);
        _blower.IsBlowing = blows;
    }

    private IEnumerator<Wait> Rolling()
    {
        const int Rounds = 2;
        for (int frame = 0; frame < Rounds * s_rolling.Length; frame++)
        {
            foreach (var tile in _tiles)
                tile?.Show(this, s_rolling[frame % s_rolling.Length]);
            yield return Wait.Seconds(Ride.Seconds / (Rounds * s_rolling.Length));
        }
    }
}
