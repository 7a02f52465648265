namespace Tundrelle.Game.Ui.Transitions;

/// <summary>The loading screen before a level.</summary>
public sealed class LoadingHint : LoadingCover;
