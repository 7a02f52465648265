namespace Tundrelle.Game.Services;

/// <summary>Takes reminders for the time while the game is closed. None is scheduled on the device.</summary>
public sealed class NotificationController
{
    public static NotificationController Instance => World.Current.Shared<NotificationController>();

    public void SetNotification(string mTitle, string mText, double mFireTimeToAddInMinutes, string mIntentData, string mChannelId)
    {
    }
}
