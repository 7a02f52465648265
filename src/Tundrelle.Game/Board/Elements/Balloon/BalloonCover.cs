using System.Globalization;
using Tundrelle.Engine.Text;
using Tundrelle.Engine.Visuals;
using Tundrelle.Game.Board.Display;

namespace Tundrelle.Game.Board.Elements.Balloon;

/// <summary>One bunch of balloons.</summary>
public sealed class BalloonCover(int layers) : Cover
{
    private const int MostLayers = 6;

    /// <summary>A larger bunch shows its number.</summary>
    private const int MostDrawn = 4;

    /// <summary>From the first hit on a full bunch to the last.</summary>
    private static readonly (string Particle, string Sound)[] s_pops =
    [
        ("sixLayer", "oneAndTwoLayerSound"), ("fiveLayer", "oneAndTwoLayerSound"), ("fourLayer", "threeLayerSound"),
        ("threeLayer", "fourAndFiveLayerSound"), ("twoLayer", "fourAndFiveLayerSound"), ("oneLayer", "sixLayerSound"),
    ];

    /// <summary>Balloons left.</summary>
    public int Layers { get; private set; } = layers;

    public override void Peel(in Hit hit)
    {
        Board.Elements.Get<BalloonElement>().NoteHit(Cell);
        Layers--;
        ShowPop(MostLayers - Layers);
        if (Layers > 0)
        {
            Cell._BlockType = BalloonElement.CodeOf(Layers);
            return;
        }
        Board.SetBlockType(Cell);
        Board.Counters.Count(BalloonElement.Order);
    }

    protected override SceneObject MakeView()
    {
        var view = Spawn("Prefabs/GamePlay/sixLayerObj").Idling();
        ShowBunch(view);
        return view;
    }

    private void ShowPop(int hitCount)
    {
        var (particle, sound) = s_pops[hitCount - 1];
        Board.PlayClip(sound);
        ShowEffect(particle);
        if (Layers == 0 || View is not { } view)
            return;
        ShowBunch(view);
        Animate("hit");
    }

    private void ShowBunch(SceneObject view)
    {
        view.Find<Sprite>("bunch")!.PictureName = $"BalloonTop{MostLayers + 1 - Math.Min(Layers, MostDrawn)}";
        var count = view.Find("count")!;
        count.Active = Layers > MostDrawn;
        count.Find<Label>("number")!.Text = Layers.ToString(CultureInfo.InvariantCulture);
    }
}
