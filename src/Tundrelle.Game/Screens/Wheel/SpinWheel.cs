using Tundrelle.Engine.Text;

namespace Tundrelle.Game.Screens.Wheel;

/// <summary>
/// A disc of eight slots that turns clockwise. At angle 0 slot 1 is under the pointer, and the others follow counter-clockwise
/// as the children "1" to "8".
/// </summary>
public sealed class SpinWheel : Component
{
    public const float SlotDegrees = 45;

    private const float WinSwell = 1.4f;
    private const float WinSeconds = 0.3f;

    private const float Speed = 180;
    private const float Quarter = 90;

    /// <summary>The slow-down begins within this many degrees past a quarter turn.</summary>
    private const float WindowDegrees = 20;

    /// <summary>The wheel rests this far before a slot's centre, less the angle inside the window.</summary>
    private const float LandingOffset = 15;

    /// <summary>The angle at which it will stand still; null until it slows down.</summary>
    private float? _rest;

    /// <summary>What the slots 1 to 8 give.</summary>
    public int[] Moves { get; set; } = [];

    /// <summary>In degrees, counter-clockwise; it keeps falling past whole turns.</summary>
    public float Angle { get; private set => Object.LocalAngle = field = value; }

    /// <summary>The slot under the pointer, 1 to 8.</summary>
    public int Slot => (int)(Wrap(SlotDegrees / 2 - Angle) / SlotDegrees) % Moves.Length + 1;

    /// <summary>While it slows down: how many pegs will still touch the pointer before it rests.</summary>
    public int? PegsLeft => _rest is { } rest ? PegsAt(rest) - PegsAt(Angle) : null;

    public IEnumerator<Wait> SpeedUp() => Turn(Quarter, 1.5f, static part => part * part);

    /// <summary>Turns evenly until it is to stop and stands in one of its four landing windows.</summary>
    public IEnumerator<Wait> TurnUntil(Func<bool> stops)
    {
        while (!stops() || Wrap(Angle) % Quarter is <= 0 or >= WindowDegrees)
        {
            Angle -= Speed * World.Delta;
            yield return Wait.NextFrame;
        }
    }

    /// <summary>Slows down from a landing window, taking about a second for each quarter turn.</summary>
    public IEnumerator<Wait> LandOn(int slot)
    {
        float slotAngle = slot == 1 ? 360 : SlotDegrees * (slot - 1);
        int quarters = (int)(Wrap(Angle) / Quarter) is > 0 and var passed ? passed : 4;
        float degrees = quarters * Quarter + LandingOffset + slotAngle;
        _rest = Angle - degrees;
        return Turn(degrees, slotAngle / Quarter + quarters, static part => MathF.Sin(part * MathF.PI / 2));
    }

    /// <summary>Lights the slot under the pointer, and its number swells.</summary>
    public void ShowWin()
    {
        var slot = Object.Find($"{Slot}")!;
        World.Spawn("Parts/Rescue/SlotWin", slot).MoveToBack();
        slot.Find("Reward")!.ScaleTo(WinSwell, WinSeconds).Ease(Ease.OutBack, 4);
    }

    protected override void OnEnable()
    {
        for (int slot = 1; slot <= Moves.Length; slot++)
            Object.Find<Label>($"{slot}/Reward/Text")?.Text = $"+{Moves[slot - 1]}";
    }

    /// <summary>Pegs that have passed the pointer on the way from angle 0.</summary>
    private static int PegsAt(float angle) => (int)MathF.Floor((SlotDegrees / 2 - angle) / SlotDegrees);

    private static float Wrap(float degrees) => (degrees % 360 + 360) % 360;

    private IEnumerator<Wait> Turn(float degrees, float seconds, Func<float, float> ease)
    {
        float start = Angle;
        for (float time = 0; time < seconds; time += World.Delta)
        {
            Angle = start - degrees * ease(time / seconds);
            yield return Wait.NextFrame;
        }
        Angle = start - degrees;
    }
}
