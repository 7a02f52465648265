namespace Tundrelle.Game.Board;

/// <summary>The sounds of the board by the names that the content gives them.</summary>
public static class GamePlaySounds
{
    public const string iceCreamDrag = nameof(iceCreamDrag);
    public const string WrongMatchClip = nameof(WrongMatchClip);
    public const string MatchClip = nameof(MatchClip);
    public const string candyLandSound = nameof(candyLandSound);
}
