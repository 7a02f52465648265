namespace Tundrelle.Game.Board.Display;

/// <summary>Moves its object to the centre of the board when it appears. Without a board it stays where it is.</summary>
public sealed class OverBoard : Component
{
    /// <summary>A fixed local y that replaces the board's centre in upright windows; 0 for none.</summary>
    public float UprightY { get; set; }

    protected override void OnEnable()
    {
        if (UprightY != 0 && !World.View.IsLandscape)
        {
            Object.LocalPosition = Object.LocalPosition with { Y = UprightY };
        }
        else if (GamePlay.instance is { TotalRowCount: > 0 } board)
        {
            Object.Position = board.Middle with { Z = Object.Depth };
        }
    }
}
