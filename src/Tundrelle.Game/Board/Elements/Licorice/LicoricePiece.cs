using Tundrelle.Engine.Binding;
using Tundrelle.Engine.Visuals;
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
            Vanish(cell);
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

    private void Vanish(BlockManager cell)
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
        Fling(WasShelled ? "destroy_layered_licorise" : "destroy_licorise");
    }

    /// <summary>Themed licorice scores nothing.</summary>
    private void BreakInSeason()
    {
        if (SeasonalTheme.Is(SeasonalTheme.Christmas))
        {
            Board.PlayClip("ChristmasLicoriceParticle", limit: true);
            Board.SpawnEffect("snow_man", Front);
            return;
        }
        Fling("destroy_licorise_T")?.Get<Sprite>()?.PictureName = SeasonalTheme.OnBoard(Picture);
    }

    /// <returns>The wheel, which flies off to one side.</returns>
    private SceneObject? Fling([NamesContent(ContentKind.Template, "ParticleSpawn/")] string effect)
    {
        Board.PlayClip("licoriceBreak", limit: true);
        var wheel = Board.SpawnEffect(effect, Front)?.Children[0];
        wheel?.Animate(World.Looks.Coin() ? "right" : "left");
        return wheel;
    }
}
