using Tundrelle.Engine.Animation;
using Tundrelle.Engine.Binding;

namespace Tundrelle.Game.Board.Elements.Teleport;

/// <summary>Shows both ends of each teleport in a colour of their own; both flash when a candy passes.</summary>
internal sealed class TeleportMarkers : Decoration
{
    private const string PassSound = "teleportPass";
    private const float Edge = 0.45f;

    /// <summary>Between two candies a marker is flatter and nearer to its own cell, so that it hides little of the other.</summary>
    private const float Inset = 0.8f;
    private const float Flatness = 0.78f;

    /// <summary>Candy colours, the ones that stand out most on the board first.</summary>
    private static readonly int[] s_colors = [7, 5, 2, 1, 4, 3, 6];

    private readonly Dictionary<BlockManager, StateMachine> _markers = [];

    public void Show(GamePlay board)
    {
        foreach (var entry in board.Rules.teleportObjectsList.SelectMany(static chain => chain).Where(static cell => cell.TeleportExit is not null))
        {
            int color = s_colors[_markers.Count / 2 % s_colors.Length];
            Mark(entry, $"Prefabs/GamePlay/TeleportIn_{color}", -Edge);
            Mark(entry.TeleportExit!, $"Prefabs/GamePlay/TeleportOut_{color}", Edge);
        }
        board.Teleported += entry =>
        {
            _markers[entry].Play("pass");
            _markers[entry.TeleportExit!].Play("pass");
            board.PlayClip(PassSound, limit: true);
        };
    }

    private void Mark(BlockManager cell, [NamesContent(ContentKind.Template)] string template, float height)
    {
        var marker = World.Spawn(template, cell._Block);
        (marker.Name, marker.LocalPosition) = ("teleport", new Vector3(0, height, 0));
        if ((height > 0 ? cell._UpAdjacentBlock : cell._DownAdjacentBlock) is { _BlockType.HasGround: true })
            (marker.LocalPosition, marker.LocalScale) = (marker.LocalPosition * Inset, new Vector3(1, Flatness, 1));
        _markers[cell] = marker.Get<StateMachine>()!;
    }
}
