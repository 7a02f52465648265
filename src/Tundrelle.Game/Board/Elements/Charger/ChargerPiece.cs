using Tundrelle.Engine.Visuals;
using Tundrelle.Game.Board.Elements.Shared.Collectors;
using Tundrelle.Game.Board.Match;

namespace Tundrelle.Game.Board.Elements.Charger;

/// <param name="power">The special that it holds.</param>
public sealed class ChargerPiece(int count, SpecialType power) : CollectorPiece(count)
{
    public SpecialType Power => power;

    public override long State => Needed * 8 + (int)power;

    protected override SceneObject MakeView()
    {
        var view = Spawn($"Prefabs/GamePlay/powerCharger{Candy.Color}");
        view.Find<Sprite>("box/power")!.PictureName = CandyPictures.Of(power, Candy.Color);
        return view;
    }
}
