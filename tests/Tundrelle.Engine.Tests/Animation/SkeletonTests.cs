using System.Numerics;
using Tundrelle.Engine.Animation;
using Tundrelle.Engine.Pictures;
using Tundrelle.Engine.Ui;

namespace Tundrelle.Engine.Tests.Animation;

public class SkeletonTests : IDisposable
{
    private const string Sheet = """
        <clips>
          <character>
            <part name="hair" picture="hair" on="head" />
            <part name="body" picture="body" />
            <part name="head" picture="head" on="body" />
            <part name="hand" joint="80 60" on="body" />
            <part name="bell" joint="80 60" on="body" hangs="true" />
          </character>
          <clip name="idle" seconds="1" />
          <clip name="turn"><keys of="body" turn="0 90, 0.5 90" /></clip>
          <clip name="nod" seconds="4"><keys of="hair, head" every="2" alpha="0 0, 0.5 1 Linear, 1 0 Linear" /></clip>
          <clip name="hide">
            <keys of="hair" order="0 head, 0.5 head" />
            <keys of="body" active="0 false, 0.5 true" />
          </clip>
        </clips>
        """;

    private readonly ClipFixture _files = new();

    public void Dispose() => _files.Dispose();

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Ends_of_rounds_are_told_by_name_at_the_same_step(bool headless)
    {
        var girl = Girl(headless);
        var notes = new List<string>();
        girl.Completed += clip =>
        {
            notes.Add($"{clip} {girl.World.Frame}");
            if (notes.Count == 2)
                girl.Play("turn");
        };
        girl.Play("idle", loops: true);
        girl.World.Run(3);
        Assert.Equal(["idle 60", "idle 120", "turn 150"], notes);
        Assert.Equal("turn", girl.CurrentClip);
    }

    [Fact]
    public void Pictures_hang_on_their_joints_from_back_to_front()
    {
        var girl = Girl(headless: false);
        Assert.Equal(["hair", "body", "head"], Shown(girl));
        // The head's joint is 50 above the body's, on which she stands.
        Assert.Equal(new Vector2(0, 0.5f), Place(girl, "head"));

        girl.Play("turn");
        girl.World.Run(0.4);
        Assert.Equal(-0.5f, Place(girl, "head").X, 0.001f);

        girl.Play("hide");
        girl.World.Run(0.2);
        Assert.Equal(["hair", "head"], Shown(girl));
        girl.SetUpPose();
        Assert.Equal(["hair", "body", "head"], Shown(girl));
        Assert.Equal(new Vector2(0, 0.5f), Place(girl, "head"));
    }

    [Fact]
    public void An_object_named_like_a_part_moves_with_it_even_when_nobody_looks()
    {
        var girl = Girl(headless: true);
        girl.Object.Add<Rectangle>();
        var ball = new SceneObject(girl.World, "ball", girl.Node("hand"));
        ball.LocalPosition = default;
        Assert.Equal(new Vector3(30, 40, 0), ball.Position);
        girl.Play("turn");
        girl.World.Run(0.1);
        Assert.Equal(-40, ball.Position.X, 0.01f);
        Assert.Equal(30, ball.Position.Y, 0.01f);
    }

    [Fact]
    public void A_hanging_part_moves_with_its_parent_and_stays_upright()
    {
        var girl = Girl(headless: false);
        girl.Play("turn");
        girl.World.Run(0.4);
        Assert.Equal(90, girl.Node("hand")!.LocalAngle, 0.01f);
        Assert.Equal(0, girl.Node("bell")!.LocalAngle, 0.01f);
        Assert.Equal(girl.Node("hand")!.LocalPosition, girl.Node("bell")!.LocalPosition);
    }

    [Fact]
    public void Keys_with_a_round_of_their_own_repeat_and_several_parts_take_turns()
    {
        var girl = Girl(headless: false);
        girl.Play("nod");
        girl.World.Run(0.5);
        Assert.Equal([1, 0], Alphas());
        girl.World.Run(1);
        Assert.Equal([0, 1], Alphas());
        girl.World.Run(1);
        Assert.Equal([1, 0], Alphas());

        float[] Alphas() => [.. girl.Pictures.ToArray().Where(static part => part.Picture.Name != "body").Select(static part => MathF.Round(part.Color.A, 1))];
    }

    private static Vector2 Place(Skeleton girl, string picture)
        => girl.Pictures.ToArray().Single(shown => shown.Picture.Name == picture).Place.Translation;

    private static IEnumerable<string> Shown(Skeleton girl) => girl.Pictures.ToArray().Select(shown => shown.Picture.Name);

    private Skeleton Girl(bool headless)
    {
        var world = new World(new WorldOptions
        {
            Headless = headless,
            Content = new GameContent { Pictures = new PictureIndex(Part("hair", 50), Part("body", 0), Part("head", 50)) },
        });
        var girl = new SceneObject(world, "girl").Add<Skeleton>();
        girl.Character = _files.Read(Sheet);
        Assert.Empty(girl.Character.Faults);
        return girl;
    }

    /// <summary>All share a frame of 100 by 100; the joint lies this high above its lower edge.</summary>
    private static Picture Part(string name, float height) => new("girl", name)
    {
        Pixels = new PicturePixels(1, 1),
        Size = new Vector2(100),
        DrawnSize = new Vector2(100),
        Pivot = new Vector2(0.5f, height / 100),
    };
}
