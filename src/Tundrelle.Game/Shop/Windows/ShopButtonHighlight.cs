using Tundrelle.Game.Shop.Products;

namespace Tundrelle.Game.Shop.Windows;

/// <summary>Makes the buy buttons below it wobble, one after the other.</summary>
public sealed class ShopButtonHighlight : Decoration
{
    private const float PunchSeconds = 0.8f;
    private const float Stagger = 0.2f;

    protected override void OnEnable() => Start(nameof(StartButtonAnimation), StartButtonAnimation());

    protected override void OnDisable() => Stop(nameof(StartButtonAnimation));

    private IEnumerator<Wait> StartButtonAnimation()
    {
        while (true)
        {
            yield return Wait.Seconds(1);
            foreach (var button in Object.GetAllBelow<StoreSKU>())
            {
                // The button's own scale belongs to its press motion.
                button.Object.Parent!.PunchScale(new(-0.15f, 0.2f, 0), PunchSeconds, vibrations: 6);
                yield return Wait.Seconds(Stagger);
            }
            yield return Wait.Seconds(2);
        }
    }
}
