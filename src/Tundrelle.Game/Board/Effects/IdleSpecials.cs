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

    /// <summary>White would make one layer of jelly look like two.</summary>
    private static readonly Tint s_gleam = Tint.Parse("#FFD84A");

    private GamePlay Board => Get<GamePlay>()!;

    protected override void OnEnable() => Start(Stir());

    /// <summary>A new colour bomb glitters from now on, until it is fired.</summary>
    public void AddGlitter(Candy bomb)
    {
        bomb.Stop(nameof(Glitter));
        bomb.Start(nameof(Glitter), Glitter(bomb));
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
                    World.Tweens.Value(jelly.Object, 0, 1, GleamSeconds, part => jelly.Flash = s_gleam.WithAlpha(0.85f * MathF.Sin(part * MathF.PI))).Ease(Ease.Linear);
            }
            yield return Wait.Seconds(BetweenGleams);
        }
        while (Board.Counters.jellyCounter <= LittleJelly);
    }

    private IEnumerator<Wait> Glitter(Candy bomb)
    {
        while (bomb.Kind == CandyKind.ColorBomb)
        {
            if (Board.GetBlockFromCandy(bomb) is { _BlockType.IsPlayable: true })
                Board.SpawnEffect("highlights", bomb.Object.Position - new Vector3(0, 0, 0.01f));
            yield return Wait.Seconds(GlitterSeconds);
        }
    }

    private IEnumerator<Wait> Stir()
    {
        while (true)
        {
            yield return Wait.Seconds(World.Looks.Range(10, 12));
            BlockManager[] wrapped = [.. Board.Cells.Where(static cell => cell is { _BlockType.IsPlayable: true, _Candy.Kind: CandyKind.Wrapped })];
            if (wrapped.Length > 0)
                World.Looks.Pick(wrapped)._Candy!.Object.GetOrAdd<CandyMotion>().Push(Vector2.Zero);
        }
    }
}
