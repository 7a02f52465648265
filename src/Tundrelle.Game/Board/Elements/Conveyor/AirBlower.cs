namespace Tundrelle.Game.Board.Elements.Conveyor;

/// <summary>The puffs of air along the sides of a conveyor: one a second while its shift is next, and many when it comes.</summary>
internal sealed class AirBlower : Decoration
{
    private const float Aside = 0.38f;
    private const float PuffSeconds = 1;

    private GamePlay _board = null!;
    private Belt _belt = null!;

    public bool IsBlowing
    {
        get => IsRunningRoutine(nameof(Blow));
        set
        {
            if (!value)
                Stop(nameof(Blow));
            else if (!IsBlowing)
                Start(nameof(Blow), Blow());
        }
    }

    public AirBlower For(GamePlay board, Belt belt)
    {
        (_board, _belt) = (board, belt);
        return this;
    }

    public void PuffAll()
    {
        foreach (var cell in _belt.Cells.Where(static cell => cell._BlockType.IsPlayable))
            Puff(cell);
    }

    private IEnumerator<Wait> Blow()
    {
        var cells = Array.FindAll(_belt.Cells, static cell => cell._BlockType.HasGround);
        while (true)
        {
            Puff(World.Looks.Pick(cells));
            yield return Wait.Seconds(PuffSeconds);
        }
    }

    /// <summary>The effect blows upwards; it is turned to blow away from the belt, on either side.</summary>
    private void Puff(BlockManager cell)
    {
        var side = (_belt.IsRow ? Vector2.UnitY : Vector2.UnitX) * (World.Looks.Coin() ? 1 : -1);
        var puff = _board.SpawnEffect("machine air", cell._Block.Position + new Vector3(side * Aside * cell._Block.WorldScale.X, -1));
        puff?.LocalAngle = float.RadiansToDegrees(MathF.Atan2(-side.X, side.Y));
    }
}
