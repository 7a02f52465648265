namespace Tundrelle.Game.Shop.Products;

/// <summary>Hides its object unless the practice store is in use.</summary>
public sealed class ForPractice : Component
{
    /// <summary>Hides it while that store is in use instead.</summary>
    public bool isForMoney { get; set; }

    protected override void OnEnable() => Object.Active = InAppDataManager.IsPractice != isForMoney;
}
