using Tundrelle.Engine.Visuals;

namespace Tundrelle.Game.Board.Effects;

/// <summary>The veil that darkens the cells. What belongs to a cell but is drawn over its candy asks here how dark it should be.</summary>
internal sealed class BoardVeil : Component
{
    private sealed class Shared
    {
        public BoardVeil? Latest { get => field.Live(); set; }
    }

    /// <summary>The veil's opacity; 0 without one.</summary>
    public static float Opacity => World.Current.Shared<Shared>().Latest?.Get<Sprite>()?.Alpha ?? 0;

    protected override void OnCreate() => World.Shared<Shared>().Latest = this;
}
