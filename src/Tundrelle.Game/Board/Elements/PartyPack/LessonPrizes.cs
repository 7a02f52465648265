using Tundrelle.Game.Board.Lessons;
using Tundrelle.Game.Board.Match;

namespace Tundrelle.Game.Board.Elements.PartyPack;

/// <summary>
/// The prizes on the level that teaches party packs. Every pack gives a pink upright stripe until the player has swapped
/// twice and then tapped the lesson's cell. The next pack gives a colour bomb, and later ones draw their prize.
/// </summary>
public sealed class LessonPrizes(GamePlay board)
{
    private const int Pink = 7;
    private const int SwapsBeforeTap = 2;

    private int _swaps;
    private bool _isTapped;
    private bool _isOver;

    public void Notice(LessonCue cue, BlockManager cell)
    {
        if (board.Forced.PrizesUntilTap is not { } place)
            return;
        if (cue == LessonCue.SwapBegan)
            _swaps++;
        else if (_swaps >= SwapsBeforeTap && cell == board.CellAt(place.Row, place.Column))
            _isTapped = true;
    }

    /// <summary>The prize of the pack that opens now, with its colour or 0; null when the level draws it.</summary>
    public (SpecialType Special, int Color)? Take()
    {
        if (board.Forced.PrizesUntilTap is null || _isOver)
            return null;
        _isOver = _isTapped;
        return _isTapped ? (SpecialType.ColorBomb, 0) : (SpecialType.StripeUp, Pink);
    }
}
