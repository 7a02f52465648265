using Tundrelle.Game.Board.Motion;

namespace Tundrelle.Game.Board.Effects;

/// <summary>Idle animations of the board: colour bombs glitter, wrapped candies stir now and then, and the last jelly gleams.</summary>
public sealed class IdleSpecials : Decoration
{
    private const float GlitterSeconds = 6;
    private const float GleamSeconds = 1.5f;
    private const float BetweenGleams = 5.5f;

    /// <summary>With this many layers or fewer left, the jelly gleams repeatedly.</summary>
    private const int LittleJelly = 6;

    private GamePlay Board => Get<GamePlay>()!;

    protected override void OnEnable()
    {
        Start(Glitter());
        Start(Stir());
    }

    /// <summary>Highlights the jelly that is still to clear.</summary>
    public void ShowJelly()
    {
        Stop(nameof(Gleam));
        Start(nameof(Gleam), Gleam());
    }

    private IEnumerator<Wait> Gleam()
    {
        do
        {
            yield return Wait.Seconds(1);
            foreach (var cell in Board.Cells)
            {
                if (cell is { _BlockType.JellyLayers: > 0, _BlockInnerSprite: { IsDestroyed: false } jelly })
                    World.Tweens.Value(jelly.Object, 0, 1, GleamSeconds, part => jelly.Flash = Tint.White.WithAlpha(0.8f * MathF.Sin(part * MathF.PI))).Ease(Ease.Linear);
            }
            yield return Wait.Seconds(BetweenGleams);
        }
        while (Board.Counters.jellyCounter <= LittleJelly);
    }

    private IEnumerator<Wait> Glitter()
    {
        while (true)
        {
            yield return Wait.Seconds(GlitterSeconds);
            foreach (var bomb in Waiting(CandyKind.ColorBomb))
                Board.SpawnEffect("highlights", bomb.Object.Position - new Vector3(0, 0, 0.01f));
        }
    }

    private IEnumerator<Wait> Stir()
    {
        while (true)
        {
            yield return Wait.Seconds(World.Looks.Range(10, 12));
            var wrapped = Waiting(CandyKind.Wrapped).ToList();
            if (wrapped.Count > 0)
                World.Looks.Pick(wrapped).Object.GetOrAdd<CandyMotion>().Push(Vector2.Zero);
        }
    }

    private IEnumerable<Candy> Waiting(CandyKind kind) => Board.Cells
        .Where(cell => cell._BlockType.IsPlayable && cell._Candy?.Kind == kind)
        .Select(static cell => cell._Candy!);
}
