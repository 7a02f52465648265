using System.Numerics;
using Tundrelle.Engine.Routines;
using Tundrelle.Engine.Scenes;
using Tundrelle.Game.Board.Cells;

namespace Tundrelle.Game.Board.Effects;

/// <summary>
/// What waits on the board makes itself noticed: colour bombs glitter, now and then a wrapped candy stirs, and light runs
/// over the bonus areas.
/// </summary>
public sealed class IdleSpecials : Decoration
{
    private const float GlitterSeconds = 6;
    private const float BlinkSeconds = 10;

    private GamePlay Board => Get<GamePlay>()!;

    protected override void OnEnable()
    {
        Start(Glitter());
        Start(Stir());
        Start(Blink());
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

    private IEnumerator<Wait> Blink()
    {
        while (true)
        {
            yield return Wait.Seconds(BlinkSeconds);
            Board.blinkPositiveArea(togather: false);
        }
    }

    private IEnumerable<Candy> Waiting(CandyKind kind) => Board.Cells
        .Where(cell => cell._BlockType.IsPlayable && cell._Candy?.Kind == kind)
        .Select(static cell => cell._Candy!);
}
