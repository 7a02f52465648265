using Tundrelle.Engine.Animation;
using Tundrelle.Engine.Text;
using Tundrelle.Engine.Visuals;
using Tundrelle.Game.Board;
using Tundrelle.Game.Editor.Controls;
using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Editor.Grid;

/// <summary>Draws over the grid. Cells may lie outside the board: row -1 is the line of the column numbers. Sizes and offsets are in cells.</summary>
public sealed class GridMarks(SceneObject parent, LevelGrid grid, int firstOrder)
{
    private const float Side = GamePlay.ObjectBaseScale;

    private int _order = firstOrder;

    /// <summary>A translucent colour on a cell.</summary>
    public void Shade(CellPosition cell, Tint color, float size = 0.96f)
    {
        var sprite = Add<Sprite>("shade", cell, default);
        (sprite.PictureName, sprite.Size, sprite.Color) = ("effects/white", new Vector2(Side * size), color);
    }

    /// <param name="angle">Degrees, counter-clockwise.</param>
    public void Picture(CellPosition cell, Icon icon, float size = 1, Vector2 offset = default, float angle = 0, float alpha = 1)
    {
        var place = Matrix3x2.CreateScale(Side * size) * Matrix3x2.CreateRotation(float.DegreesToRadians(angle));
        var group = Add<PictureGroup>("picture", cell, offset);
        (group.Pictures, group.Alpha) = (Array.ConvertAll(icon.Parts, part => new PlacedPicture(part.Picture, part.Place * place, part.Color)), alpha);
    }

    public void Text(CellPosition cell, string text, Tint color, float size = 0.36f, Vector2 offset = default)
    {
        var label = Add<Label>("text", cell, offset);
        (label.Text, label.Color, label.LetterSize) = (text, color, size * Side * Sprite.UnitsPerScene);
    }

    /// <summary>A number on a badge in the cell's upper left corner, unless an offset is given.</summary>
    public void Number(CellPosition cell, int number, Vector2? offset = null)
    {
        var corner = offset ?? new Vector2(-0.27f, 0.27f);
        Picture(cell, Icon.Of("ui/badge_pink"), 0.5f, corner);
        Text(cell, $"{number}", Tint.White, 0.28f, corner);
    }

    private T Add<T>(string name, CellPosition cell, Vector2 offset) where T : Visual, new()
    {
        var place = GameProcess.PlaceOf(cell.Row, cell.Column, grid.Rows, grid.Columns) + new Vector3(offset * Side, 0);
        var visual = new SceneObject(parent.World, name, parent) { LocalPosition = place }.Add<T>();
        visual.SortingOrder = _order++;
        return visual;
    }
}
