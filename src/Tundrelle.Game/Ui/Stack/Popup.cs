using Tundrelle.Engine.Binding;

namespace Tundrelle.Game.Ui.Stack;

/// <summary>The component on the top node of a window that answers its buttons.</summary>
public abstract class Popup : Component
{
    /// <inheritdoc cref="GameUIController.AnswerTap"/>
    protected void Answer(Action work, float delay = GameUIController.OnButtonClickMethodInvokeDelay)
        => GameUIController.instance.AnswerTap(this, work, delay);

    /// <summary>Closes this window, whatever has opened over it meanwhile.</summary>
    protected void Close() => StackManager.instance.Close(Object);

    /// <summary>Opens another window over this one.</summary>
    protected static SceneObject? Open([NamesContent(ContentKind.Template, StackManager.Folder)] string name)
        => StackManager.instance.SpawnUIScreen(name);
}
