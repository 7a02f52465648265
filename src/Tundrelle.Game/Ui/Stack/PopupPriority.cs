namespace Tundrelle.Game.Ui.Stack;

/// <summary>The order in which popups come when the player arrives on the map, the first one first.</summary>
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
