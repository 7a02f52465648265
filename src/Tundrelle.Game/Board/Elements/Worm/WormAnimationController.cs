using Tundrelle.Engine.Animation;
using Tundrelle.Engine.Binding;
using Tundrelle.Game.Board.Effects;

namespace Tundrelle.Game.Board.Elements.Worm;

/// <summary>Moves a freed worm. It lies along its object's x axis; the clips keep its face upright.</summary>
public sealed class WormAnimationController : Component
{
    private const float Bow = 1.5f;

    private bool _isUpright;

    public Skeleton? Body { get => field.Live(); set; }

    /// <param name="isUpright">It lay in a column, head up.</param>
    public void Wake(bool isUpright)
    {
        _isUpright = isUpright;
        PlayWormAnimation(isUpright ? "Worm_Release_From_Down_Idle" : "Worm_Release_From_Left_Idle", loops: true, speed: 1);
    }

    /// <summary>It rises from the board and coils up.</summary>
    public void Coil()
    {
        PlayWormAnimation(_isUpright ? "Worm_Release_From_Down" : "Worm_Release_From_Left", loops: false, speed: 1.4f);
        Object.ScaleTo(1.3f, 0.3f).Only(Axes.XY).Ease(Ease.OutBack);
    }

    public void JumpTo(Vector3 target, float seconds)
    {
        bool isFromRight = Object.Position.X > target.X;
        bool isWide = World.View.IsLandscape;
        string clip = isFromRight
            ? isWide ? "Right_To_Left_Horizontal" : "Right_To_Left_Vertical"
            : isWide ? "Left_To_Right_Horizontal" : "Left_To_Right_Vertical";
        PlayWormAnimation(clip, loops: true, speed: 1.5f);
        var bow = isWide ? new Vector2(0, 1.5f * Bow) : new Vector2(isFromRight ? Bow / 2 : -Bow / 2, Bow);
        Object.FlyTo(target, bow, seconds, nose: 0);
        Object.ScaleTo(0.55f, seconds).Only(Axes.XY).Ease(Ease.InQuad);
    }

    private void PlayWormAnimation([NamesContent(ContentKind.Clip, "worm/")] string clip, bool loops, float speed)
    {
        Body?.TimeScale = speed;
        Body?.Play(clip, loops);
    }
}
