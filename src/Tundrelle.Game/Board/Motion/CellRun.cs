namespace Tundrelle.Game.Board.Motion;

/// <summary>An unbroken run of cells in a column, as heights.</summary>
internal readonly record struct CellRun(float Bottom, float Top)
{
    /// <summary>How much of a candy at this height lies inside, from 0 to 1.</summary>
    public float ShareOf(float height)
    {
        const float Cell = GamePlay.ObjectBaseScale;
        return Math.Clamp((Math.Min(height + Cell / 2, Top) - Math.Max(height - Cell / 2, Bottom)) / Cell, 0, 1);
    }
}
