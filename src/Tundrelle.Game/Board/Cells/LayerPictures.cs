namespace Tundrelle.Game.Board.Cells;

/// <summary>The pictures of a cell's layers by how many there are.</summary>
internal static class LayerPictures
{
    /// <summary>A single layer of jelly on the intro level.</summary>
    public const string IntroJelly = "single-layer";

    public static readonly string[] Stones = ["", "SingleStoneBlock", "DoubleStoneBlock", "TrippleStoneBlock", "FourthStoneBlock"];

    public static readonly string[] Jellies = ["", "Jelly", "DoubleJelly"];

    public static readonly string[] JellyFronts = ["", "Jelly_front", "DoubleJelly_front"];

    /// <summary>What a code shows in front of the candy: wire, a walnut or nothing.</summary>
    public static string Over(CellCode code) => code.IsWired ? "WiredBlock" : Stones[code.StoneLayers];
}
