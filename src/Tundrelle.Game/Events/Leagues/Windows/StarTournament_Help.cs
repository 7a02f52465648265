using Tundrelle.Engine.Binding;
using Tundrelle.Engine.Text;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Languages;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Events.Leagues.Windows;

/// <summary>Once in a star league, before a level that was won already: the stars that are missing still earn points.</summary>
public sealed class StarTournament_Help : LeagueWindow
{
    private const float Delay = 1;
    private const float CloseDelay = 0.5f;
    private const int AllStars = 3;

    public Label txtHelp { get; set; } = null!;

    /// <summary>Holds "Star_1" to "Star_3".</summary>
    public SceneObject StarContent { get; set; } = null!;

    private static int EarnedStars => UserProfile.instance?.GetLevelData(UserProfile.CurrentLevel, "")?.LevelStar ?? 0;

    private static bool IsDue
        => LeaguePoints.Counts(LeaderBoardTournaments.Star) && !World.Current.Preferences.Has(LeagueManager.StarHelpSeenKey);

    internal static void OnScreenStatusUpdated(bool isSpawned, string name)
    {
        if (!isSpawned || name != "BoostScreen" || !IsDue)
            return;
        var stack = StackManager.instance;
        InputController.instance.DisableInputForDelay(Delay);
        stack.Later(Delay, () =>
        {
            if (stack.PeekScreenName() == name && EarnedStars > 0)
                stack.SpawnUIScreen("StarTournament_Help");
        });
    }

    [Bound]
    public void OnCloseButtonClicked() => Answer(Close, CloseDelay);

    protected override void OnFirstFrame()
    {
        World.Preferences.SetInt(LeagueManager.StarHelpSeenKey, 1);
        int stars = EarnedStars;
        txtHelp.setTextWithID(stars switch { AllStars => "txt_STR_Tournament_Help1", 2 => "txt_STR_Tournament_Help2", _ => "txt_STR_Tournament_Help3" });
        for (int star = stars + 1; star <= AllStars; star++)
            StarContent.Find($"Star_{star}")!.RestartTween("missing", below: true);
    }
}
