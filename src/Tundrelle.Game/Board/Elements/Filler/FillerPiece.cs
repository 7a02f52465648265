using Tundrelle.Engine.Visuals;
using Tundrelle.Game.Board.Elements.IceCream;

namespace Tundrelle.Game.Board.Elements.Filler;

/// <summary>An ice-cream machine. Candies fall past it, and no match or blast removes it.</summary>
/// <param name="interval">The moves between two of the ice creams that it adds to the level.</param>
public sealed class FillerPiece(int interval) : Piece
{
    private const int Score = 500;
    private const float FlightSeconds = 0.65f;

    public int Interval => interval;

    public override string Picture => "";

    public override long State => interval;

    /// <summary>Switches the light, which is on in the move before the machine works.</summary>
    internal void ShowLight(bool isOn) => View?.Find("machine/orange-light")!.Active = isOn;

    /// <summary>Fills a cup and throws it onto a cell, whose candy becomes the ice cream.</summary>
    internal IEnumerator<Wait> placeIceCream(int candyNo, BlockManager blockToGenerateIceCream)
    {
        View?.Find<Sprite>("machine/icecream")!.PictureName = $"ice-cream/ice_cream_{candyNo}";
        View?.Find<Sprite>("machine/icecream/label/candy")!.PictureName = Candy.PictureOf(candyNo);
        Animate("ice_cream_fall");
        Board.PlayClip("YogurtMachineLightBlink");
        Board.PlayClip("YogurtMachineFillIceCream", 0.2f);
        yield return Wait.Seconds(1);

        Board.SpawnEffect("ice_cream_machine_produce", Candy.Object.Position with { Z = -6 });
        Board.PlayClip("YogurtMachineGenerateIceCream");
        yield return Wait.Seconds(0.7f);

        var cup = Board.Flights.CopyOf($"Prefabs/GamePlay/CollectIceCreamFiller{candyNo}", Candy.Object.Position);
        cup?.LocalScale *= 1.3f;
        Board.Flights.To(cup, blockToGenerateIceCream._Block.Position, FlightSeconds, bend: 0.5f);
        Board.PlayClip("YogurtMachineIceCreamStartMoving");
        yield return Wait.Seconds(FlightSeconds);

        Board.PlayClip("YogurtMachineIceCreamEndMoving");
        Land(candyNo, blockToGenerateIceCream);
    }

    protected override SceneObject MakeView() => Spawn("Prefabs/GamePlay/ice_cream_yogart");

    private void Land(int color, BlockManager cell)
    {
        Board.AddScore(Score);
        if (cell._Candy is not { IsPlain: true } candy)
            return;
        Board.Effects.Crumbs(candy);
        Board.Elements.Get<IceCreamElement>().GenerateIceCream(candy, color);
        Board.Work.affectedBlockTemp.AddOnce(cell);
        foreach (var neighbour in cell._AdjacentBlocks.Where(static other => other._Candy is not null))
            Board.Work.affectedBlockTemp.AddOnce(neighbour);
    }
}
