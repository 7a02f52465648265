using Tundrelle.Engine.Animation;
using Tundrelle.Engine.Binding;

namespace Tundrelle.Game.Board.Elements;

/// <summary>A cover whose view is a template with a state machine. The machine has a looping state "idle".</summary>
public abstract class AnimatedCover : Cover
{
    /// <summary>Sets a trigger of the view's state machine.</summary>
    public void Animate(string trigger) => View?.Get<StateMachine>()!.SetTrigger(trigger);

    /// <summary>Each view begins at another point of its loop, so that neighbours do not move in step.</summary>
    protected SceneObject Spawn([NamesContent(ContentKind.Template)] string template)
    {
        var view = World.Spawn(template, Cell._Block);
        view.Get<StateMachine>()!.Play("idle", World.Looks.Fraction());
        return view;
    }

    /// <summary>Shows a pooled effect in front of the cell.</summary>
    protected void ShowEffect([NamesContent(ContentKind.Template, "ParticleSpawn/")] string name)
        => Board.SpawnEffect(name, Cell._Block.Position - Vector3.UnitZ);
}
