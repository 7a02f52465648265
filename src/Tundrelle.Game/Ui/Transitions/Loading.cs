namespace Tundrelle.Game.Ui.Transitions;

/// <summary>The loading screen of the map and the menus.</summary>
public sealed class Loading : LoadingCover;
