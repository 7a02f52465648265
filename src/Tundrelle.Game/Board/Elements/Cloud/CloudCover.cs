using Tundrelle.Engine.Visuals;
using Tundrelle.Game.Board.Display;

namespace Tundrelle.Game.Board.Elements.Cloud;

/// <summary>One cloud. It grows paler and smaller with each hit and shows more of its parachute.</summary>
public sealed class CloudCover(int layers) : Cover
{
    /// <summary>By the layers before the hit, from one to three.</summary>
    private static readonly (string Particle, string Sound)[] s_breaks =
        [("ice_blast_3_layer", "popsicleLayer1"), ("ice_blast_2_layer", "popsicleLayer2"), ("ice_blast_1_layer", "popsicleLayer3")];

    /// <summary>Layers left.</summary>
    public int Layers { get; private set; } = layers;

    public override long State => Layers;

    private CloudElement Element => Board.Elements.Get<CloudElement>();

    public override void Peel(in Hit hit)
    {
        if (Layers == 0)
            return;
        var (particle, sound) = s_breaks[--Layers];
        Board.PlayClip(sound);
        ShowEffect(particle);
        ShowEffect("cloud_puffs");
        if (Layers == 0)
        {
            Vanish();
            return;
        }
        Cell._BlockType = CloudElement.Thinnest + Layers - 1;
        Element.PayLayer();
        if (View is { } view)
            ShowLayers(view);
        Animate("hit");
    }

    protected override SceneObject MakeView()
    {
        var view = Spawn("Prefabs/GamePlay/cloudLayer").Idling();
        ShowLayers(view);
        return view;
    }

    /// <summary>Once the level is won, no parachute flies and the cell stays blocked.</summary>
    private void Vanish()
    {
        Board.Counters.Count(CloudElement.Order);
        if (Board.Outcome.gameComplete)
        {
            View?.Destroy();
            return;
        }
        Element.CollectParachute(Cell);
        Board.SetBlockType(Cell);
    }

    private void ShowLayers(SceneObject view) => view.Find<Sprite>("cloud")!.PictureName = $"cloud{Layers}";
}
