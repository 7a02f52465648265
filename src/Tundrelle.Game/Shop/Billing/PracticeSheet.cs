using Tundrelle.Engine.Binding;
using Tundrelle.Engine.Input;
using Tundrelle.Engine.Text;
using Tundrelle.Engine.Ui;
using Tundrelle.Game.Profile.Purchases;
using Tundrelle.Game.Shop.Products;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Languages;

namespace Tundrelle.Game.Shop.Billing;

/// <summary>The practice store's question. It lies above the window stack, takes its own input and holds the game's time.</summary>
public sealed class PracticeSheet : Component, IOwnInput, IEveryTick
{
    private Action? _get;
    private Action? _cancel;
    private float _timeScale;
    private bool _wasBackKeyOff;

    public Image Picture { get; set; } = null!;

    public Label Description { get; set; } = null!;

    public Label Price { get; set; } = null!;

    internal static void Ask(SkuData product, Action get, Action cancel)
    {
        var world = World.Current;
        var sheet = world.Spawn("Screens/PracticeSheet", GameUIController.instance.UICanvas).Get<PracticeSheet>()!;
        sheet.Object.FollowLanguage();
        sheet.Picture.PictureName = ProductPictures.Of(product);
        sheet.Description.Text = product.inappdescription;
        sheet.Price.Text = PracticeStore.PriceOf(product);
        (sheet._get, sheet._cancel) = (get, cancel);
        (sheet._timeScale, world.TimeScale) = (world.TimeScale, 0);
        (sheet._wasBackKeyOff, InputController.instance.isHelpOn) = (InputController.instance.isHelpOn, true);
        GameUIController.instance.PlayPopupSound();
    }

    [Bound]
    public void OnGetPressed() => Answer(_get);

    [Bound]
    public void OnCancelPressed() => Answer(_cancel);

    public void Tick()
    {
        if (World.Input.WasPressed(Key.Escape))
            Answer(_cancel);
    }

    protected override void OnDestroy()
    {
        // The scene was unloaded before the player answered.
        Answer(_cancel);
    }

    private void Answer(Action? answer)
    {
        if (answer is null)
            return;
        _get = _cancel = null;
        World.TimeScale = _timeScale;
        InputController.instance.isHelpOn = _wasBackKeyOff;
        if (World.Pointer.Clicked is { } button)
            GameUIController.instance.OnButtonTap(button);
        Object.Destroy();
        answer();
    }
}
