using Tundrelle.Engine.Visuals;
using Tundrelle.Game.Profile;

namespace Tundrelle.Game.Board;

public sealed partial class GameProcess
{
    /// <summary>Where spare candies wait: below the board.</summary>
    internal static readonly Vector3 s_stockPlace = new(-3.8f, -5.4f, 0);

    /// <summary>A candy for a cell of the board; the caller places it.</summary>
    public Candy GenerateCandy(int CandyType, bool isWired = false)
    {
        var candy = MakeCandy(CandyType, _CandyRoot);
        if (isWired)
            candy.Object.LocalScale = new Vector3(0.85f, 0.85f, 1);
        return candy;
    }

    /// <summary>Makes a spare candy, which waits, inactive, until a column refills.</summary>
    public void GenerateGarbaseCandy(int CandyType)
    {
        var candy = MakeCandy(CandyType, _GarbaseRoot);
        candy.Object.Position = s_stockPlace;
        candy.Object.Active = false;
        Board._GarbageList.Add(candy);
    }

    private Candy MakeCandy(int color, SceneObject parent)
    {
        var candy = new SceneObject(World, "", parent).Add<Candy>();
        candy.Kind = CandyKind.Plain;
        candy.Color = color;
        candy.Sprite.PictureName = SeasonalTheme.OnBoard(Candy.PictureOf(color));
        candy.Sprite.SortingOrder = Candy.SortingOrder;
        candy.Object.Layer = Layers.Board;
        return candy;
    }
}
