namespace Tundrelle.Game.Services;

/// <summary>Switches that change how the whole game runs.</summary>
public static class GameMode
{
    private sealed class Shared
    {
        public bool WithCreator;
        public bool EnableSortFlow = true;
        public bool IsDemo;
    }

    /// <summary>Set by --demo: features that need an outside service run on their stand-ins.</summary>
    public static bool IsDemo
    {
        get => World.Current.Shared<Shared>().IsDemo;
        set => World.Current.Shared<Shared>().IsDemo = value;
    }

    /// <summary>In creator mode the menu's Play leads straight to the chosen level.</summary>
    public static bool enableSortFlow
    {
        get => World.Current.Shared<Shared>().EnableSortFlow;
        set => World.Current.Shared<Shared>().EnableSortFlow = value;
    }

    /// <summary>The menu leads straight to the chosen level, and a result back to the menu.</summary>
    public static bool TakesShortPath => withCreator && enableSortFlow;

    /// <summary>The game runs for level designers: levels come from the editor and nothing of the player's progress is written.</summary>
    public static bool withCreator
    {
        get => World.Current.Shared<Shared>().WithCreator;
        set => World.Current.Shared<Shared>().WithCreator = value;
    }
}
