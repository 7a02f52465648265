using Tundrelle.Game.Profile;

namespace Tundrelle.Game.Board.Elements.Ghost;

/// <summary>A ghost, or a special made of one, which still lines up with ghosts only.</summary>
internal sealed class GhostPiece(GhostElement ghosts) : Piece
{
    public override string Picture => Candy.Kind switch
    {
        CandyKind.StripeUp => "goodies-stripe-v" + Suffix,
        CandyKind.StripeSide => "goodies-stripe-h" + Suffix,
        CandyKind.Plus => "goodies-stripe-p" + Suffix,
        CandyKind.Wrapped => "goodies-wrapped" + Suffix,
        _ when !ShowsGoodies => "ghost",
        _ when SeasonalTheme.Is(SeasonalTheme.Christmas) || SeasonalTheme.Is(SeasonalTheme.Valentine)
            => $"{SeasonalTheme.PictureSet}/theme-goodies-{SeasonalTheme.goodiesId + 1}",
        _ => $"{(UserProfile.IsThemeInSeason ? SeasonalTheme.PictureSet : "easter")}/theme-goodies-{SeasonalTheme.goodiesId}",
    };

    /// <summary>Every theme but Halloween shows a small treat of its own in place of the ghost.</summary>
    private static bool ShowsGoodies => UserProfile.ThemeAvailble && !SeasonalTheme.Is(SeasonalTheme.Halloween);

    private static string Suffix => ShowsGoodies ? "_T" : "";

    public override bool OnSpecial(CandyKind special)
    {
        bool stays = special is CandyKind.StripeUp or CandyKind.StripeSide or CandyKind.Plus or CandyKind.Wrapped;
        if (stays && Candy.Kind == CandyKind.Ghost)
            ghosts.ProcessSeasonTournamentCounter(Front);
        return stays;
    }

    public override IEnumerator<Wait>? OnRemove(BlockManager cell, Hit hit)
    {
        ghosts.ProcessSeasonTournamentCounter(Front);
        Board.Remove(cell, Candy);
        return null;
    }
}
