using Tundrelle.Engine.Binding;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Screens.Map.Episodes;

/// <summary>A small popup of the map that only gives a message; both of its buttons close it.</summary>
public abstract class MapMessage : Popup
{
    private const float CloseDelay = 0.5f;

    [Bound]
    public void OnClosePressed() => Answer(Close, CloseDelay);

    [Bound]
    public void OnPositionPressed() => Answer(Close, CloseDelay);
}

/// <summary>Says that an episode's box cannot be claimed offline.</summary>
public sealed class CommonPopup_episodeClaim : MapMessage;
