using System.Numerics;

namespace Tundrelle.Engine.Ui.Scrolling;

/// <summary>A component that takes over a press once the pointer has moved. All points are window pixels.</summary>
internal interface IDraggable
{
    /// <summary>It follows the pointer from the press on. Others wait until it is clear that no click is meant.</summary>
    bool FollowsAtOnce => false;

    /// <summary>Does it want a drag that starts in this direction? If not, the next one around it is asked.</summary>
    bool Follows(Vector2 way);

    void BeginDrag(Vector2 pixel);

    void DragTo(Vector2 pixel);

    void EndDrag();
}
