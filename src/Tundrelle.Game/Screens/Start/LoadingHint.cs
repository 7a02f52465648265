namespace Tundrelle.Game.Screens.Start;

/// <summary>The loading screen before a level.</summary>
public sealed class LoadingHint : LoadingCover;
