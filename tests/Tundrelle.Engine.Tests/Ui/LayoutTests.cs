using System.Numerics;
using Tundrelle.Engine.Text;
using Tundrelle.Engine.Ui;

namespace Tundrelle.Engine.Tests.Ui;

public class LayoutTests
{
    private readonly World _world = new();
    private readonly SceneObject _box;

    public LayoutTests()
    {
        _box = new SceneObject(_world, "box");
        _box.Add<Rectangle>().Size = new Vector2(300, 100);
    }

    [Theory]
    [InlineData(Alignment.UpperLeft, false, "-115,25 -65,25 -15,25")]
    [InlineData(Alignment.LowerRight, false, "15,-25 65,-25 115,-25")]
    [InlineData(Alignment.MiddleCentre, true, "-93.3,0 0,0 93.3,0")]
    public void A_row_lines_up_its_active_children(Alignment align, bool expands, string places)
    {
        var row = _box.Add<HorizontalGroup>();
        row.Align = align;
        row.Expands = expands;
        row.Spacing = 10;
        row.Padding = new Vector4(15, 5, 15, 5);
        Child(40);
        Child(99).Object.Active = false;
        Child(40);
        Child(40);
        _world.Step();
        Assert.Equal(places, Places());
    }

    [Fact]
    public void Switched_off_a_group_leaves_its_children_alone()
    {
        var column = _box.Add<VerticalGroup>();
        var child = Child(40);
        _world.Step();
        Assert.Equal(new Vector3(-130, 30, 0), child.Object.LocalPosition);
        column.Enabled = false;
        child.Object.LocalPosition = Vector3.Zero;
        Child(40);
        _world.Step();
        Assert.Equal(Vector3.Zero, child.Object.LocalPosition);
    }

    [Theory]
    [InlineData(GridConstraint.None, 0, "-120,25 -60,25 0,25 60,25 120,25")]
    [InlineData(GridConstraint.Columns, 2, "-120,25 -60,25 -120,-35 -60,-35 -120,-95")]
    [InlineData(GridConstraint.Rows, 2, "-120,25 -60,25 0,25 -120,-35 -60,-35")]
    [InlineData(GridConstraint.Columns, 2, "-120,25 -60,25 -120,-35 -60,-35 -90,-95", true)]
    public void A_grid_breaks_into_rows(GridConstraint constraint, int count, string places, bool centresLastRow = false)
    {
        var grid = _box.Add<GridGroup>();
        grid.CellSize = new Vector2(60, 50);
        grid.Spacing = new Vector2(0, 10);
        grid.Constraint = constraint;
        grid.ConstraintCount = count;
        grid.CentresLastRow = centresLastRow;
        for (int i = 0; i < 5; i++)
            Child(1);
        _world.Step();
        Assert.Equal(places, Places());
    }

    [Fact]
    public void Boxes_fit_their_texts_from_the_inside_out_in_one_step()
    {
        var row = _box.Add<HorizontalGroup>();
        row.Padding = new Vector4(10, 0, 10, 0);
        _box.Add<SizeFitter>().FitsHeight = false;
        var text = Child(40).Object;
        var label = text.Add<Label>();
        text.Add<SizeFitter>();
        label.LetterSize = 10;
        label.Text = "12345";
        _world.Step();
        Assert.Equal(50, _box.Rect!.Size.X);
        label.Text = "1234567890";
        row.Rebuild();
        _world.Step();
        Assert.Equal(80, _box.Rect.Size.X);
    }

    private Rectangle Child(float side)
    {
        var child = new SceneObject(_world, "child", _box).Add<Rectangle>();
        child.Size = new Vector2(side);
        return child;
    }

    private string Places() => string.Join(' ', _box.Children.Where(c => c.Active)
        .Select(c => FormattableString.Invariant($"{c.LocalPosition.X:0.#},{c.LocalPosition.Y:0.#}")));
}
