using Tundrelle.Game.Cloud;

namespace Tundrelle.Game.Accounts.Legal;

/// <summary>
/// Counts down to the deadline of an erasure and carries it out: first the cloud's rows, then the device's files. These go only once the
/// world has ended, so that nothing in memory can be saved again. An erasure killed before that keeps its deadline and starts again.
/// </summary>
public sealed class DataErasure : Singleton<DataErasure>, IEveryTick
{
    private bool _isChecking;

    public bool IsErasing { get; private set; }

    /// <summary>The deadline on the device's clock; null while no countdown runs.</summary>
    public Countdown? Timer { get; private set; }

    /// <summary>Starts the countdown, or the erasure when the deadline has passed by the server's clock.</summary>
    /// <param name="isStartUp">An erasure is followed by a first start, not by the end of the program.</param>
    public void CheckErasureData(bool isStartUp = false)
    {
        if (_isChecking || IsErasing || ErasureRequest.Deadline is null)
            return;
        _isChecking = true;
        ErasureRequest.GetTime(now =>
        {
            _isChecking = false;
            Timer = ErasureRequest.Deadline - now is { Ticks: > 0 } left ? Countdown.In(left) : null;
            if (ErasureRequest.Deadline <= now)
                Erase(isStartUp, now);
        });
    }

    public void Tick()
    {
        if (ErasureRequest.Deadline is null)
            Timer = null;
        // The server is asked again, in case the device's clock was set forward.
        else if (Timer is { IsOver: true })
            CheckErasureData();
    }

    private void Erase(bool isStartUp, DateTime now)
    {
        var cloud = DataBaseManager.instance;
        IsErasing = true;
        if (World.SceneName == Screens.Start.LoadingScreen.NextScene)
            cloud.EnableCommonSync(ShouldCallDisableLoading: false, 0);
        cloud.AskErasureStanding(standing =>
        {
            bool isPending = standing != ErasureStanding.Cancelled && ErasureRequest.Deadline is not null;
            if (isPending && !(isStartUp && ErasureRequest.IsFromElsewhere))
            {
                cloud.ErasePlayer(standing, () => End(isStartUp));
                return;
            }
            if (isPending)
                ErasureRequest.PutOff(now);
            else
                ErasureRequest.Deadline = null;
            IsErasing = false;
            cloud.DisableCommonSync(DisableForcefully: true);
        });
    }

    private void End(bool startsAnew)
    {
        World.Ended += () =>
        {
            PlayerRows.EraseEmbedded(World);
            PlayerFiles.DeleteAllPrefeerenceAndXml(World);
        };
        (World.WantsToRestart, World.WantsToEnd) = (startsAnew, !startsAnew);
    }
}
