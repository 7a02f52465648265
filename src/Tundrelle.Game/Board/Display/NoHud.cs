using Tundrelle.Engine.Ui;
using Tundrelle.Game.Level.Documents;
using Tundrelle.Game.Profile.Records;

namespace Tundrelle.Game.Board.Display;

/// <summary>Stands in for the HUD when a board runs without screens. Tests override what they want to observe.</summary>
public class NoHud : ILevelHud
{
    public virtual SceneObject? Window => World.Current.FindComponent<Canvas>()?.Object;

    public virtual string Topping => "snow";

    public virtual Vector3 PlaceOfMoves => new(0, World.Current.View.HalfHeight, 0);

    public virtual bool IsSettingsOpen => false;

    public virtual void ShowLevel(GamePlay board) { }

    public virtual void ShowMoves(int moves) { }

    public virtual void updateMovesCountText() { }

    public virtual void ShowAddedMoves(int moves) { }

    public virtual void WarnOfLastMoves() { }

    public virtual void ShowScore(int score, float filled) { }

    public virtual void ShowStar(int number) { }

    public virtual void ShowGoal(LevelGoal goal, int left) { }

    public virtual void TickGoal(LevelGoal goal) { }

    public virtual void AwaitAtGoals(float seconds) { }

    public virtual void HitGoal(LevelGoal goal) { }

    public virtual Vector3 PlaceOfGoal(LevelGoal goal) => PlaceOfMoves;

    public virtual void PlayGirl(string clip) { }

    public virtual void CheerMascot(bool forWin = false) { }

    public virtual void ShowBossIdle() { }

    public virtual void CloseSettings() { }

    public virtual void HideControls() { }

    public virtual void CelebrateGoals() { }

    public virtual void CelebrateWin() { }

    public virtual void SpendMove(int number, int left) => ShowMoves(left);

    public virtual void PayMoves(int moves, int scoreBefore, float seconds) { }

    public virtual void RaiseScore(int scoreBefore, float seconds) { }

    public virtual void OfferSkip() { }

    public virtual void EndSkip() { }

    public virtual IEnumerator<Wait> ShowVictory() { yield break; }

    public virtual IEnumerator<Wait> ShowFailure() { yield break; }

    public virtual bool OpenRescueScreen() => false;

    public virtual void OnLevelComplete(LevelData levelData) { }

    public virtual void OnLevelFail() { }

    public virtual IEnumerator<Wait> ShowIntroScene(Vector3 boardCentre) { yield break; }

    public virtual void OnIntroComplete() { }
}
