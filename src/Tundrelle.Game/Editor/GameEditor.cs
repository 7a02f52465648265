using Tundrelle.Game.Services;

namespace Tundrelle.Game.Editor;

/// <summary>The level designers' tool. So far only the switch that the rest of the game reads.</summary>
public static class GameEditor
{
    /// <inheritdoc cref="GameMode.withCreator"/>
    public static bool withCreator { get => GameMode.withCreator; set => GameMode.withCreator = value; }
}
