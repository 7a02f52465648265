using System.Globalization;
using Tundrelle.Engine.Text;

namespace Tundrelle.Game.Screens.LevelStart.Boosters;

/// <summary>The button of one booster: locked, or with its stock, its price or the tick of a choice.</summary>
public sealed class BoosterButton : Component
{
    public int Id { get; set; }

    /// <summary>Covers the booster and names the level that unlocks it.</summary>
    public SceneObject? Locked { get; set; }

    public Label? UnlockLevel { get; set; }

    public SceneObject? Checkmark { get; set; }

    /// <summary>Holds the price.</summary>
    public SceneObject? AddButton { get; set; }

    public Label? Price { get; set; }

    /// <summary>Holds the stock.</summary>
    public SceneObject? CountButton { get; set; }

    public Label? Count { get; set; }

    public Booster Booster => Booster.Of(Id);

    public void Show(int stock, bool isSelected)
    {
        bool isOpen = Booster.IsUnlocked;
        Locked?.Active = !isOpen;
        Checkmark?.Active = isOpen && isSelected;
        AddButton?.Active = isOpen && !isSelected && stock < 1;
        CountButton?.Active = isOpen && !isSelected && stock > 0;
        Count?.Text = stock.ToString(CultureInfo.InvariantCulture);
        Price?.Text = Booster.Cost.ToString(CultureInfo.InvariantCulture);
        UnlockLevel?.Text = Booster.UnlockLevel.ToString(CultureInfo.InvariantCulture);
    }
}
