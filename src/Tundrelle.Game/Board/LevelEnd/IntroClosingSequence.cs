using Tundrelle.Engine.Animation;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Audio;

namespace Tundrelle.Game.Board.LevelEnd;

/// <summary>
/// The closing sequence of the intro level: ten candies gather in the middle of the board, where the intro's scene opens.
/// The level is stored with three stars, and no result window follows.
/// </summary>
internal sealed class IntroClosingSequence(GamePlay board)
{
    private const float AnimTimeForOne = 0.5f;
    private const float CandyInterval = 0.02f;
    private const float GrowScale = 2.2f;
    private const float ShrinkScale = 0.5f;

    private static readonly (int Row, int Column)[] s_gathered = [(3, 2), (2, 3), (0, 2), (0, 5), (1, 0), (3, 0), (5, 0), (5, 3), (4, 5), (2, 5)];

    private (int Row, int Column) Centre => (board.TotalRowCount / 2, board.TotalColumnCount / 2);

    public IEnumerator<Wait> Run()
    {
        board.Session.Pause();
        int steps = board.Counters.moveCount * (board.Counters.moveCount + 1) / 2;
        board.AddScore(steps * ClosingSequence.WorthOf(steps));
        if (CandyAt(Centre) is { } centre)
            yield return board.Start(Show(centre.Position));
        GameProcess.instance!.RecordIntroWin();
        board.Hud.OnIntroComplete();
    }

    private IEnumerator<Wait> Show(Vector3 centre)
    {
        yield return Wait.Seconds(2);
        InputController.instance.DisableInput();
        board.Object.PlaySound("_intro_ice_cream_glow_up");
        board.Object.PlaySound("_intro_Background_Music");
        List<(SceneObject Candy, Vector2 Way)> gathered = [];
        foreach (var (index, cell) in s_gathered.Index())
        {
            if (CandyAt(cell) is not { } candy)
                continue;
            gathered.Add((candy, WayOut(index, cell)));
            candy.LocalPosition -= new Vector3(0, 0, 0.2f);
            candy.ScaleTo(GrowScale, AnimTimeForOne).Ease(Ease.Linear);
            Push(candy, gathered[^1].Way, 0.5f, 1, AnimTimeForOne);
            yield return Wait.Seconds(CandyInterval);
        }
        var scene = board.Start(board.Hud.ShowIntroScene(centre));
        foreach (var (candy, way) in gathered)
            Push(candy, way, 0.3f, 0.7f, 0.3f);
        yield return Wait.Seconds(0.3f);
        foreach (var (candy, _) in gathered)
        {
            candy.StopTweens();
            candy.MoveTo(centre with { Z = candy.Position.Z }, 0.3f).Ease(Ease.InExpo);
            candy.ScaleTo(ShrinkScale, 0.4f).Ease(Ease.InBack);
        }
        yield return scene;
    }

    /// <summary>Also null for a cell outside the board.</summary>
    private SceneObject? CandyAt((int Row, int Column) cell)
        => cell.Row < board.TotalRowCount && cell.Column < board.TotalColumnCount ? board._BlockList[cell.Row][cell.Column]._Candy?.Object : null;

    /// <summary>The first two candies cross the middle; the others move away from it.</summary>
    private Vector2 WayOut(int index, (int Row, int Column) cell) => index switch
    {
        0 => Vector2.One,
        1 => -Vector2.One,
        _ => new(Centre.Column >= cell.Column ? -1 : 1, Centre.Row >= cell.Row ? 1 : -1),
    };

    private void Push(SceneObject candy, Vector2 way, float least, float most, float seconds)
    {
        var looks = board.World.Looks;
        candy.MoveTo(candy.Position + new Vector3(way * new Vector2(looks.Range(least, most), looks.Range(least, most)), 0), seconds).Ease(Ease.Linear);
    }
}
