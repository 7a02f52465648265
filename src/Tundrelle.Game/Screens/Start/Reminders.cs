using Tundrelle.Game.Events;
using Tundrelle.Game.Profile.Lives;
using Tundrelle.Game.Rewards;
using Tundrelle.Game.Services;
using Tundrelle.Game.Ui.Languages;
using Tundrelle.Game.Ui.Layout;

namespace Tundrelle.Game.Screens.Start;

/// <summary>Hands the reminders to the <see cref="NotificationController"/> whenever the player leaves the game.</summary>
public sealed class Reminders : Component
{
    public const string StoredSwitch = "notificationsEnabled";

    private const string Payload = """{"title": "Reward", "data": "1"}""";
    private const string Channel = "pellumbra_tundrelle";

    /// <summary>The reminders that apply now: the id of the text, and the minutes until it is due.</summary>
    public IEnumerable<(string TextId, double Minutes)> Due()
    {
        if (World.Preferences.GetInt(StoredSwitch, 1) != 1 || GameMode.withCreator)
            yield break;
        var lives = LifeController.instance;
        double untilFull = (lives.RefillTime + lives.refillDurationSeconds * (lives.maxLivesCount - lives.livesCount - 1)) / 60.0;
        if (!lives.IsFull && untilFull > 1)
            yield return ("txt_localnotification", untilFull);
        if (Only<MegaBonusManager>.Instance is { } bonus)
            yield return ("txt_DailyRewardText1", bonus.SecondsToDailyBonus / 60.0);
        if (TournamentManager.TimeToRepeat is { TotalSeconds: > 10 } wait)
        {
            bool isOfFive = TournamentManager.instance.GetCurrentLevelTournament() == TournamentTypes.Level_5;
            yield return (isOfFive ? "txtRepeatNotification1" : "txtRepeatNotification2", wait.TotalMinutes);
        }
    }

    public void SetNotification()
    {
        var texts = LocaleManager.instance;
        foreach (var (textId, minutes) in Due())
            NotificationController.Instance.SetNotification(texts.GetTextFromID("txt_gamename"), texts.GetTextFromID(textId), minutes, Payload, Channel);
    }

    protected override void OnEnable()
    {
        OrientationDetector.OnAppPauseResumeHandle += OnLeftOrBack;
        World.Quitting += SetNotification;
    }

    protected override void OnDisable()
    {
        OrientationDetector.OnAppPauseResumeHandle -= OnLeftOrBack;
        World.Quitting -= SetNotification;
    }

    private void OnLeftOrBack(bool hasLeft)
    {
        if (hasLeft)
            SetNotification();
    }
}
