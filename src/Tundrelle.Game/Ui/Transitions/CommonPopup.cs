using Tundrelle.Engine.Binding;
using Tundrelle.Engine.Text;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Ui.Transitions;

/// <summary>The message popup. It pauses a running level.</summary>
public sealed class CommonPopup : Component, IPausesLevel
{
    private const float CloseDelay = 0.5f;

    public Label? txtTitle { get => field.Live(); set; }

    public Label? txtContent { get => field.Live(); set; }

    [Bound]
    public void OnClosePressed() => Close();

    [Bound]
    public void OnPositionPressed() => Close();

    private void Close() => GameUIController.instance.AnswerTap(this, () => StackManager.instance.Close(Object), CloseDelay);
}
