namespace Tundrelle.Game.Board.Elements.Yeti;

/// <summary>What a snowball does where it lands, as level files number the yeti's attacks. Any higher number does nothing.</summary>
public enum Snowball
{
    /// <summary>Snow on the row and the column.</summary>
    Cross,
    Row,
    Column,

    /// <summary>The candy becomes a small yeti.</summary>
    SmallYeti,
}

public static class Snowballs
{
    public static bool IsBig(this Snowball ball) => ball is Snowball.Cross or Snowball.SmallYeti;
}
