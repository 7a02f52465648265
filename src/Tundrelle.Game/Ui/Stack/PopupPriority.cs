namespace Tundrelle.Game.Ui.Stack;

/// <summary>The order in which popups open when the player arrives on the map.</summary>
public enum PopupPriority
{
    RuntimeCondition,
    GameUpdate,
    StoryBoard,
    League,
    Ghost,
    Trophy,
    Gift,
    DailyRewards,
    LevelTournament,
    Sale,
    Boost,
    frequencyPopups,
}
