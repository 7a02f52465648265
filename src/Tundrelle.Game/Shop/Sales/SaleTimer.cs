using Tundrelle.Engine.Text;
using Tundrelle.Game.Ui;

namespace Tundrelle.Game.Shop.Sales;

/// <summary>Shows the time that an offer or a sale has left.</summary>
public abstract class SaleTimer : Component, IEveryTick
{
    private TimeSpan? _shown;

    public Label txtTimer { get; set; } = null!;

    /// <summary>In whole seconds.</summary>
    protected abstract TimeSpan Left { get; }

    public void Tick()
    {
        var left = Left;
        if (left == _shown)
            return;
        _shown = left;
        Show(left);
    }

    protected virtual void Show(TimeSpan left) => txtTimer.Text = ClockText.Of(left);
}
