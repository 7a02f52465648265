using Tundrelle.Engine.Text;
using Tundrelle.Engine.Ui;

namespace Tundrelle.Game.Screens.Map.Lands;

/// <summary>The gate at the entrance of a land, with the number of its episode.</summary>
public sealed class LandGate : Component
{
    public Image shut { get; set; } = null!;

    public Image open { get; set; } = null!;

    public Label number { get; set; } = null!;

    public bool IsOpen
    {
        get => open.Object.Active;
        set
        {
            if (value == IsOpen)
                return;
            (open.Object.Active, shut.Object.Active) = (value, !value);
            if (value)
                open.Object.RestartTween("open");
        }
    }
}
