namespace Tundrelle.Game.Ui;

/// <summary>The pictures of ice creams, each with its own sauce and topping.</summary>
internal static class Treats
{
    private const int Count = 8;

    /// <summary>The name of one of the pictures.</summary>
    public static string Any(Chance looks) => $"treats/treat_{looks.Range(1, Count + 1)}";
}
