using Tundrelle.Game.Board.Display;
using Tundrelle.Game.Ui.Helpers;

namespace Tundrelle.Game.Board.Elements.Counter;

/// <summary>One imp with its number.</summary>
public sealed class CounterPiece(int count, bool isBig) : Piece
{
    private const int Score = 2500;
    private const float FaintSeconds = 0.55f;
    private const float SighSeconds = 0.3f;

    /// <summary>Moves until it bursts.</summary>
    public int Count { get; private set; } = count;

    public bool IsBig { get; } = isBig;

    /// <summary>It has entered from the top in this move.</summary>
    public bool IsNew { get; internal set; }

    public override string Picture => "";

    public override long State => IsBig ? -Count : Count;

    public override IEnumerator<Wait> BeforeRemoval(List<BlockManager> queue)
        => Vanish([.. queue.Select(static cell => cell._Candy?.Piece).OfType<CounterPiece>()]);

    public override IEnumerator<Wait>? OnRemove(BlockManager cell, Hit hit)
    {
        Board.AddScore(Score);
        Board.Remove(cell, Candy);
        return null;
    }

    /// <summary>One move less; at 0 it swells.</summary>
    internal void Tick(bool laughs)
    {
        Count--;
        if (View is not { } view)
            return;
        Show(view);
        if (Count == 0)
        {
            Animate("create_object");
            return;
        }
        var plate = view.Find("plate")!;
        plate.PunchScale(new Vector3(0.6f, 0.6f, 0), 0.3f, vibrations: 2);
        Board.SpawnEffect("counter_number", plate.Position - Vector3.UnitZ);
        if (laughs)
            Animate("laugh");
    }

    protected override SceneObject MakeView()
        => Spawn(IsBig ? $"GamePlay/counterBig_{Candy.Color}" : $"GamePlay/counter_{Candy.Color}").Idling(counter_objectAnimation.Idle);

    protected override void Show(SceneObject view)
    {
        view.Find("plate")!.ShowCount(Count);
        view.Find("plate/alarm")!.Active = Count == 1;
        if (Count == 1)
            view.GetOrAdd<CounterAnim>();
    }

    /// <summary>All matched counters faint together before the match is cleared.</summary>
    private IEnumerator<Wait> Vanish(List<CounterPiece> matched)
    {
        using var hold = Board.Work.HoldTimer();
        foreach (var counter in matched)
        {
            counter.View?.Find("plate")!.Active = false;
            counter.Animate("disable");
        }
        yield return Wait.Seconds(FaintSeconds);
        Board.PlayClip("CounterObjectDeathSound");
        yield return Wait.Seconds(SighSeconds);
        Board.PlayClip(GamePlaySounds.textSplashSound);
        foreach (var counter in matched)
        {
            if (counter.View is { } view)
                World.Spawn($"Prefabs/GamePlay/ice basic-new-{counter.Candy.Color}", Board.Object, view.Position - Vector3.UnitZ);
        }
    }
}
