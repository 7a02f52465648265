using Tundrelle.Game.Board.Display;
using Tundrelle.Game.Profile;

namespace Tundrelle.Game.Board.Elements.Licorice;

/// <summary>A licorice wheel, bare or in a sugar shell that takes the first hit.</summary>
public sealed class LicoricePiece(bool isTwoLayered) : Piece
{
    private const int Score = 500;
    private const int ShelledScore = 250;

    /// <summary>Ordered licorice breaks a moment after the match beside it.</summary>
    private const float OrderedDelay = 0.15f;

    public bool HasShell { get; private set; } = isTwoLayered;

    public override string Picture => HasShell ? "Licorice2" : WasShelled ? "Licorice2_1" : "Licorice";

    public override long State => HasShell ? 2 : WasShelled ? 1 : 0;

    private bool WasShelled { get; } = isTwoLayered;

    public override bool IsHitBy(in Hit hit) => !hit.IsBarred;

    public override IEnumerator<Wait> OnHit(BlockManager cell, Hit hit)
    {
        if (Board.Goals.IsOpen(LicoriceElement.Order))
        {
            Board.Work.DelayedBreaks++;
            yield return Wait.Seconds(OrderedDelay);
            Board.Work.DelayedBreaks--;
        }
        if (Cell is not { } now)
            yield break;
        Board.Pass.destroyedObject.Remove(Candy);
        yield return Board.Start(Board.DestroyThisCandy(now));
    }

    public override IEnumerator<Wait>? OnRemove(BlockManager cell, Hit hit)
    {
        if (HasShell)
            BreakShell();
        else
            destroyLicorice(cell);
        return null;
    }

    private void BreakShell()
    {
        HasShell = false;
        Board.AddScore(Score);
        Board.PlayClip("TwoLayerShellBreakingSound");
        Board.SpawnEffect("icecream_splash", Front);
        Show();
        Flinch();
    }

    private void destroyLicorice(BlockManager cell)
    {
        Board.Counters.Count(LicoriceElement.Order);
        if (UserProfile.IsThemeInSeason)
            BreakInSeason();
        else
            Break();
        Board.Motion.Leave(Candy);
        Board.Remove(cell, Candy);
    }

    private void Break()
    {
        Board.AddScore(WasShelled ? ShelledScore : Score);
        Board.PlayClip("licoriceBreak", limit: true);
        if (Board.SpawnEffect(WasShelled ? "destroy_layered_licorise" : "destroy_licorise", Front) is { } burst)
            burst.Children[0].Animate(World.Looks.Coin() ? "right" : "left");
    }

    /// <summary>Themed licorice scores nothing.</summary>
    private void BreakInSeason()
    {
        bool isChristmas = SeasonalTheme.Is(SeasonalTheme.Christmas);
        Board.PlayClip(isChristmas ? "ChristmasLicoriceParticle" : "licoriceBreak", limit: true);
        Board.SpawnEffect(isChristmas ? "snow_man" : "destroy_licorise_T", Front);
    }
}
