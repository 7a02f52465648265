using Tundrelle.Engine.Routines;
using Tundrelle.Game.Level.Records;

namespace Tundrelle.Game.Screens.Hud;

/// <summary>What the HUD shows of the score and of the level's end.</summary>
public sealed partial class GamePlayUI
{
    private const float BannerSeconds = 3;

    /// <summary>The score and how far the star bar is filled.</summary>
    public event Action<int, float>? ScoreShown;

    /// <summary>A star was earned: its number, and whether it came alone.</summary>
    public event Action<int, bool>? StarShown;

    /// <summary>The level was won, with this play's score and stars.</summary>
    public event Action<LevelData>? LevelWon;

    public event Action? LevelLost;

    public void ShowScore(int score, float filled) => ScoreShown?.Invoke(score, filled);

    public void ShowStar(int number, bool isAlone) => StarShown?.Invoke(number, isAlone);

    /// <summary>Shows a number of moves that is not the level's own, as they are turned into specials.</summary>
    public void ShowMoves(int moves) => ShownMoves = moves;

    public void OnLevelComplete(LevelData levelData) => LevelWon?.Invoke(levelData);

    public void OnLevelFail() => LevelLost?.Invoke();

    /// <summary>Offers more moves for a lost level; while there is none to offer the level is lost.</summary>
    public void OpenRescueScreen() => OnLevelFail();

    /// <summary>The board is won: the characters and the music say so.</summary>
    public void CelebrateWin() => PlayGirl("Girl_Dance_start");

    /// <summary>Lets a tap end the closing show.</summary>
    public void OfferSkip() { }

    public void EndSkip() { }

    public IEnumerator<Wait> ShowVictory()
    {
        yield return Wait.Seconds(BannerSeconds);
    }

    public IEnumerator<Wait> ShowFailure()
    {
        yield return Wait.Seconds(BannerSeconds);
    }
}
