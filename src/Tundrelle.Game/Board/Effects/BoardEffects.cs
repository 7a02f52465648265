using Tundrelle.Engine.Scenes;
using Tundrelle.Game.Board.Cells;

namespace Tundrelle.Game.Board.Effects;

/// <summary>The board's fireworks.</summary>
internal sealed class BoardEffects(GamePlay board)
{
    public void DimOnce(float seconds) { }
    public void Dim(float seconds) { }
    public void Wave(BlockManager source, int distance, float delay, bool withSugar, bool alongRow) { }
    public void BlinkBonusAreas(bool together) { }
    public void Ray(BlockManager source, bool isColumn, int color) { }
    public void Blast(BlockManager centre, int size) { }
    public void FreezeBlast(BlockManager centre) { }
    public void Crumbs(Candy candy) { }
    public void NewSpecial(BlockManager cell, Candy candy) { }
    public void FlyTogether(Candy candy, BlockManager target) { }
    public void BonusCandy(BlockManager cell) { }
    public void Charge(Candy candy, bool swells) { }
    public SceneObject? Copy(Candy candy) => null;
    public void Swell(SceneObject? copy) { }
    public void Trail(BlockManager from, BlockManager to) { }
    public void BombsMeet(BlockManager first, BlockManager second) { }
    public void HideAllBut(List<BlockManager> cells, List<BlockManager>? others = null) { }
    public void ShowAll() => board.World.Enter();
    public void Count(BlockManager cell, int count) { }
}
