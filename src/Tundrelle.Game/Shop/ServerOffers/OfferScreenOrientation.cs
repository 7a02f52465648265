using Tundrelle.Engine.Ui;

namespace Tundrelle.Game.Shop.ServerOffers;

/// <summary>Makes the window around the banner give up room for it: at the bottom, or on the right in wide windows.</summary>
public sealed class OfferScreenOrientation : Component
{
    private Rectangle? _stage;

    /// <summary>The width taken in wide windows, and the height taken in upright ones.</summary>
    public Vector2 Room { get; set; }

    protected override void OnEnable()
    {
        _stage = Object.Parent?.Find("stage")?.Rect;
        World.View.Changed += MakeRoom;
        MakeRoom();
    }

    protected override void OnDisable()
    {
        World.View.Changed -= MakeRoom;
        Inset(right: 0, bottom: 0);
    }

    private void MakeRoom() => Inset(World.View.IsLandscape ? Room.X : 0, World.View.IsLandscape ? 0 : Room.Y);

    private void Inset(float right, float bottom)
    {
        _stage?.OffsetMin = new(0, bottom);
        _stage?.OffsetMax = new(-right, 0);
    }
}
