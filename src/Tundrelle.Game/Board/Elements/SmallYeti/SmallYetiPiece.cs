namespace Tundrelle.Game.Board.Elements.SmallYeti;

/// <summary>A small yeti on a cell. He never falls with the candies, takes six hits, and jumps on after a number of moves.</summary>
/// <param name="interval">The moves between two of his jumps.</param>
public sealed class SmallYetiPiece(int interval) : Piece
{
    public const int FullHealth = 6;

    private const float HitSeconds = 0.5f;
    private const int HitScore = 500;

    private readonly int _usualInterval = interval;

    /// <summary>Hits that he still takes.</summary>
    public int Health { get; private set; } = FullHealth;

    /// <summary>Moves left before his next jump.</summary>
    public int Interval { get; private set; } = interval;

    public override string Picture => "";

    public override long State => Health + 10 * Interval + 1000L * _usualInterval;

    /// <summary>Null once he is defeated: what still falls plays no other clip.</summary>
    internal SmallYetiView? Figure => Candy.Piece == this ? View?.Get<SmallYetiView>() : null;

    public override bool IsHitBy(in Hit hit) => true;

    public override IEnumerator<Wait> OnHit(BlockManager cell, Hit hit)
        => TakeHit(hit.FromMatch ? "Hit" : "Hit_Heavy", hit.Color > 0 ? hit.Color : World.Looks.Range(1, Candy.Colors + 1));

    /// <summary>A blast does not wait for him.</summary>
    public override IEnumerator<Wait>? OnRemove(BlockManager cell, Hit hit)
    {
        Board.Pending.Run(TakeHit(clip: null, color: 1));
        return null;
    }

    /// <summary>Counts a move. True when he is due to jump; his count then starts again.</summary>
    /// <param name="isForced">He jumps whatever his count says.</param>
    internal bool CountMove(bool isForced)
    {
        bool isDue = isForced || --Interval < 1;
        if (isDue)
            Interval = _usualInterval;
        Figure?.Warn(!isDue && Interval == 1);
        return isDue;
    }

    protected override SceneObject MakeView() => Spawn("Small_Yeti_Animation");

    /// <summary>One hit: he flinches at once and loses the health half a second later.</summary>
    private IEnumerator<Wait> TakeHit(string? clip, int color)
    {
        Figure?.Flinch(clip);
        Board.PlayClip("smallYetiHitSound");
        Board.SpawnEffect($"small_yeti_hit_{color}", Candy.Object.Position with { Z = -9 });
        yield return Wait.Seconds(HitSeconds);
        if (Cell is not { } cell)
            yield break;
        Figure?.Play(Health is 4 or 6 ? "Angry" : "Afraid");
        Health--;
        Figure?.ShowHealth(Health);
        Board.AddScore(HitScore);
        if (Health == 0)
            yield return Board.Start(Board.Elements.Get<SmallYetiElement>().Defeat(this, cell));
    }
}
