using Tundrelle.Engine.Binding;
using Tundrelle.Game.Level.Documents;
using Tundrelle.Game.Profile.Records;

namespace Tundrelle.Game.Board.Display;

/// <summary>What the board tells and asks the HUD. It only displays: a level plays the same with <see cref="NoHud"/>.</summary>
public interface ILevelHud
{
    /// <summary>The level's window. Words stand in it, over the board and behind its drawer and its help.</summary>
    SceneObject? Window { get; }

    /// <summary>What lies on everything in the land that is shown, such as "snow" or "caramel". Pictures have it in their names.</summary>
    string Topping { get; }

    /// <summary>World position of the moves counter.</summary>
    Vector3 PlaceOfMoves { get; }

    bool IsSettingsOpen { get; }

    /// <summary>The level was read: its rules are known and its board is built.</summary>
    void ShowLevel(GamePlay board);

    /// <summary>Shows this number in the moves counter; seconds in a timed level.</summary>
    void ShowMoves(int moves);

    /// <summary>Shows the running move as spent. May be called more than once in a move.</summary>
    void updateMovesCountText();

    /// <summary>Flies a badge with extra moves to the counter.</summary>
    void ShowAddedMoves(int moves);

    void WarnOfLastMoves();

    /// <param name="filled">How far the star bar is filled, from 0 to 1.</param>
    void ShowScore(int score, float filled);

    void ShowStar(int number);

    void ShowGoal(LevelGoal goal, int left);

    void TickGoal(LevelGoal goal);

    /// <summary>A collected piece flies to a goal's icon. It must not hide the number of any goal.</summary>
    void AwaitAtGoals(float seconds);

    /// <summary>A collected piece has arrived at the goal's icon.</summary>
    void HitGoal(LevelGoal goal);

    /// <summary>World position of the goal's icon.</summary>
    Vector3 PlaceOfGoal(LevelGoal goal);

    void PlayGirl([NamesContent(ContentKind.Clip, "girl/")] string clip);

    /// <summary>The cat or the panda cheers, in levels that show one.</summary>
    /// <param name="forWin">It goes on until the level closes.</param>
    void CheerMascot(bool forWin = false);

    /// <summary>The player has not moved for a while: the boss passes the time.</summary>
    void ShowBossIdle();

    /// <summary>Closes the settings drawer if it is open.</summary>
    void CloseSettings();

    /// <summary>The level is decided: hides the buttons for powers and settings.</summary>
    void HideControls();

    /// <summary>All goals are met: the HUD presents them until the word of praise for the win.</summary>
    void CelebrateGoals();

    void CelebrateWin();

    /// <summary>After a win, one of the moves left leaves the counter.</summary>
    /// <param name="number">Counts them from 1; each sounds higher than the last.</param>
    void SpendMove(int number, int left);

    /// <summary>Pays off the moves left at once: shows them run out while the score rises.</summary>
    /// <param name="scoreBefore">The score without them.</param>
    void PayMoves(int moves, int scoreBefore, float seconds);

    /// <summary>Makes the number shown climb to the score, which has already risen. Points that come meanwhile join in.</summary>
    void RaiseScore(int scoreBefore, float seconds);

    /// <summary>Lets a tap skip the rest of the closing sequence.</summary>
    void OfferSkip();

    void EndSkip();

    /// <summary>Shows the banner of a won level and ends with it.</summary>
    IEnumerator<Wait> ShowVictory();

    /// <summary>Shows the banner of a lost level and ends with it.</summary>
    IEnumerator<Wait> ShowFailure();

    /// <summary>Offers more moves. False when there is no offer: the level is then lost.</summary>
    bool OpenRescueScreen();

    void OnLevelComplete(LevelData levelData);

    void OnLevelFail();

    /// <summary>Plays the scene of the won intro level over this world position, and ends with it.</summary>
    IEnumerator<Wait> ShowIntroScene(Vector3 boardCentre);

    /// <summary>The win of the intro level is stored; the map follows without a result window.</summary>
    void OnIntroComplete();
}
