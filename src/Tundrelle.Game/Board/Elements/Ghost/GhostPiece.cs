using Tundrelle.Game.Board.Motion.Gestures;
using Tundrelle.Game.Ui;

namespace Tundrelle.Game.Board.Elements.Ghost;

/// <summary>A ghost, or a special made of one, which still lines up with ghosts only.</summary>
internal sealed class GhostPiece(GhostElement ghosts) : Piece
{
    private const float FirstShakeDelay = 5;

    public override string Picture => Candy.Kind switch
    {
        CandyKind.StripeUp => "goodies-stripe-v" + Suffix,
        CandyKind.StripeSide => "goodies-stripe-h" + Suffix,
        CandyKind.Plus => "goodies-stripe-p" + Suffix,
        CandyKind.Wrapped => "goodies-wrapped" + Suffix,
        _ => GhostElement.Picture,
    };

    private static string Suffix => GhostElement.ShowsGoodies ? "_T" : "";

    public override bool OnSpecial(CandyKind special)
    {
        bool stays = special is CandyKind.StripeUp or CandyKind.StripeSide or CandyKind.Plus or CandyKind.Wrapped;
        if (stays && Candy.Kind == CandyKind.Ghost)
            ghosts.ProcessSeasonTournamentCounter(Front, isAlone: false);
        return stays;
    }

    public override IEnumerator<Wait>? OnRemove(BlockManager cell, Hit hit)
    {
        // Of two wrapped ghosts the second stays: it blasts again after the fall.
        if (Candy.Look == CandyLook.Armed)
            return null;
        ghosts.ProcessSeasonTournamentCounter(Front, isAlone: PlayState.isPowerInUse || Board.Pass.checkedForAdding.Contains(cell));
        Board.Remove(cell, Candy);
        return null;
    }

    /// <summary>A ghost shakes every 7 to 11 seconds, until it goes or becomes a special.</summary>
    internal IEnumerator<Wait> StartShakeAnim()
    {
        yield return Wait.Seconds(FirstShakeDelay);
        while (Cell is not null && Candy.Kind == CandyKind.Ghost)
        {
            Board.Motion.Play(Candy, new Jingle());
            yield return Wait.Seconds(World.Looks.Range(7, 12));
        }
    }
}
