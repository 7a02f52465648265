using Tundrelle.Engine.Binding;
using Tundrelle.Engine.Visuals;

namespace Tundrelle.Game.Board.Boosters;

/// <summary>How boosters, trophy powers and the combo are seen to arrive. No rule waits for it.</summary>
internal sealed class GiftEffects(GamePlay board)
{
    private const float Depth = -6;
    private const float EmblemSeconds = 2.5f;
    private const int RippleRings = 2;

    private Vector3 Centre => board.Object.Position with { Z = Depth };

    /// <summary>A booster comes down on a cell.</summary>
    /// <param name="picture">Replaces the effect's own.</param>
    public void Drop([NamesContent(ContentKind.Template, "ParticleSpawn/")] string effect, BlockManager cell, string? picture = null)
    {
        var drop = board.SpawnEffect(effect, Above(cell));
        if (picture is not null)
            drop?.GetBelow<Sprite>()?.Picture = board.World.Content.Pictures.Find(picture);
    }

    /// <summary>The candies around a cell bob away from what has landed on it.</summary>
    public void Land(BlockManager cell)
    {
        for (int ring = 1; ring <= RippleRings; ring++)
        {
            board.rowWaveEffect(cell, ring, 0.05f * (ring - 1));
            board.columnWaveEffect(cell, ring, 0.05f * (ring - 1));
        }
    }

    /// <summary>The trophy rises over the darkened board and leaves by itself.</summary>
    public void Emblem(int number)
    {
        DimFor(EmblemSeconds - 0.3f);
        foreach (var crown in board.SpawnEffect("crown_intro_NEW", Centre)?.Find("golden_trophy/Trophy")?.Children ?? [])
            crown.Active = crown.Name == $"{number}";
    }

    /// <summary>A picture flies from the middle of the board to a cell.</summary>
    public void Fly(string picture, BlockManager cell)
    {
        board.PlayClip(GamePlaySounds.Power_UpSide_Whoosh_Sound_1, Delay: 0.3f);
        if (board.World.IsHeadless || board.SpawnEffect("Power-6", Centre + new Vector3(board.World.Looks.Range(-0.3f, 0.3f), 0.5f, 0)) is not { } piece)
            return;
        piece.Get<Sprite>()!.Picture = board.World.Content.Pictures.Find(picture);
        piece.Get<SlerpTestPinkWormTrail>()!.startAnimation(Above(cell));
    }

    /// <summary>Darkens the board with its candies. The veil stays until it is given to <see cref="Undim"/>.</summary>
    public SceneObject? Dim()
    {
        var veil = board.SpawnView("Prefabs/GamePlay/GiftVeil", board.Object);
        veil?.RestartTween("in");
        return veil;
    }

    public static void Undim(SceneObject? veil)
    {
        veil.Live()?.RestartTween("out");
        veil.Live()?.Destroy(0.3f);
    }

    /// <summary>Darkens the board for that long.</summary>
    public void DimFor(float seconds) => board.Start(DimAndUndim(seconds));

    private static Vector3 Above(BlockManager cell) => cell._Block.Position with { Z = Depth };

    private IEnumerator<Wait> DimAndUndim(float seconds)
    {
        var veil = Dim();
        yield return Wait.Seconds(seconds);
        Undim(veil);
    }
}
