namespace Tundrelle.Game.Editor;

/// <summary>The level designers' tool. So far only the switch that the rest of the game reads.</summary>
public static class GameEditor
{
    private sealed class Shared
    {
        public bool WithCreator;
    }

    /// <summary>The game runs for level designers: levels come from the editor and nothing of the player's progress is written.</summary>
    public static bool withCreator
    {
        get => World.Current.Shared<Shared>().WithCreator;
        set => World.Current.Shared<Shared>().WithCreator = value;
    }
}
