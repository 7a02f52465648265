using Tundrelle.Game.Ui;

namespace Tundrelle.Game.Accounts.Legal;

/// <summary>Shows the time until the erasure; by the device's clock until the server has given its own.</summary>
public sealed class ErasureTimer : TimerLabel
{
    protected override TimeSpan Left
        => (DataErasure.instance.Timer ?? new Countdown(ErasureRequest.Deadline ?? ErasureRequest.DeadlineFrom(World.UtcNow))).Shown;
}
