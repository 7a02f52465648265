using System.Numerics;
using Tundrelle.Engine.Scenes;
using Tundrelle.Game.Tutorials.View;

namespace Tundrelle.Game.Tests.Tutorials;

public sealed class HandAnimTests
{
    [Fact]
    public void The_hand_drags_lifts_off_and_begins_again_at_any_time_scale()
    {
        var world = new World(new WorldOptions()) { TimeScale = 3 };
        var (from, to, hand) = (new SceneObject(world, "from"), new SceneObject(world, "to") { LocalPosition = new(2, 0, 0) }, new SceneObject(world, "hand"));
        from.Add<HandAnim>().StartHandAnim(from, to, hand, 1, -1, 0, 2);
        foreach (var (time, x, y) in new[] { (1, 2, -1), (1.75, 3, 0), (2.25, 3, 1), (3, 2, -1) })
        {
            world.RunUntil(() => world.RealTime >= time, 20);
            Assert.InRange(Vector3.Distance(new(x, y, -8), hand.LocalPosition), 0, 0.2f);
        }
        hand.DestroyNow();
        world.Run(10);
        Assert.Equal(0, world.Log.ErrorCount);
    }
}
