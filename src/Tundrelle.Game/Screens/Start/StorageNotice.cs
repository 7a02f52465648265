using Tundrelle.Game.Board;
using Tundrelle.Game.Board.Input;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Screens.Start;

/// <summary>Tells the player that progress could not be read or cannot be saved: each once per run, when nothing else is going on.</summary>
public sealed class StorageNotice : Singleton<StorageNotice>
{
    private const float CheckSeconds = 0.5f;

    /// <summary>Time for a second try or two, since other programs hold a file only for a moment.</summary>
    private const float Patience = 5;

    private bool _hasToldOfLoss;
    private bool _hasToldOfFailure;
    private double _lastSaved;

    /// <summary>Between levels the notice may lie over any window but another message.</summary>
    private static bool IsPlayerIdle => StackManager.instance.PeekScreen() is not null
        && PlayersTurn.IsNowDespite(GamePlay.instance is null ? Hindrance.Opening | Hindrance.Window : Hindrance.None);

    protected override void OnFirstFrame() => Later(CheckSeconds, Check, CheckSeconds);

    private void Check()
    {
        if (!World.Store.HasFailed)
            _lastSaved = World.RealTime;
        if (!_hasToldOfLoss && UserProfile.instance?.HasLostProgress == true && IsPlayerIdle)
        {
            _hasToldOfLoss = true;
            StackManager.instance.ShowMessage("txt_storage_title", "txt_progress_unreadable");
        }
        else if (!_hasToldOfFailure && World.RealTime - _lastSaved > Patience && IsPlayerIdle)
        {
            _hasToldOfFailure = true;
            StackManager.instance.ShowMessage("txt_storage_title", "txt_progress_unsaved");
        }
    }
}
