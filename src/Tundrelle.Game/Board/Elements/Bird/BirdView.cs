using Tundrelle.Engine.Animation;
using Tundrelle.Engine.Visuals;

namespace Tundrelle.Game.Board.Elements.Bird;

/// <summary>Shows a bird: it breathes under the glass, flinches at each hit and flutters when it is free.</summary>
public sealed class BirdView : Component
{
    public Sprite? Body { get => field.Live(); set; }

    /// <summary>The sparkles that it leaves in flight.</summary>
    public SceneObject? Trail { get => field.Live(); set; }

    /// <param name="isUnderCandies">Candies come to rest on its cells; otherwise they fall behind it.</param>
    public void Show(Bird bird, bool isUnderCandies)
    {
        Body!.PictureName = $"princess{bird.Shape}";
        Body.FlipX = bird.IsFlipped;
        Body.SortingOrder = isUnderCandies ? CellView.LiningOrder : Candy.SortingOrder;
        Get<StateMachine>()!.Speed = World.Looks.Range(0.85f, 1.15f);
    }

    public void Startle() => Get<StateMachine>()!.SetTrigger("startle");

    public void Flutter()
    {
        Trail?.Active = true;
        Get<StateMachine>()!.Play("flutter");
        Get<StateMachine>()!.ResetTrigger("startle");
    }
}
