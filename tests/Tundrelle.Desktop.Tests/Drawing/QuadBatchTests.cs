using System.Numerics;
using Tundrelle.Desktop.Drawing;

namespace Tundrelle.Desktop.Tests.Drawing;

public sealed class QuadBatchTests
{
    private const uint Red = 0xff0000ff;
    private const uint White = 0xffffffff;

    /// <summary>The shaders travel in a container that belongs to the graphics library: this fails when it changes.</summary>
    [Theory]
    [InlineData(PixelLook.Plain, White, Red)]
    [InlineData(PixelLook.Grey, White, 0xff4c4c4c)]
    [InlineData(PixelLook.Silhouette, 0xff00ff00, 0xff00ff00)]
    public void Each_look_changes_the_colors_in_its_way(int look, uint tint, uint shown)
    {
        uint[] pixels = TestDevice.Draw(device =>
        {
            using var batch = new QuadBatch(device);
            using var texture = TestDevice.Plain(device, Red);
            batch.Begin(TestDevice.Side, TestDevice.Side);
            batch.Draw(texture, Matrix3x2.Identity, new Box(0, 0, TestDevice.Side, TestDevice.Side), new Box(0, 0, 1, 1), tint, (PixelLook)look);
            batch.End();
            batch.Show();
        });
        Assert.All(pixels, pixel => Assert.Equal(shown, pixel));
    }

    [Fact]
    public void Pictures_of_one_texture_are_drawn_together_but_never_in_another_order()
    {
        var chance = new Random(5);
        uint[] expected = new uint[TestDevice.Side * TestDevice.Side];
        Array.Fill(expected, 0xff000000);
        int calls = 0;
        uint[] pixels = TestDevice.Draw(device =>
        {
            using var batch = new QuadBatch(device);
            using var first = TestDevice.Plain(device, White);
            using var second = TestDevice.Plain(device, White);
            batch.Begin(TestDevice.Side, TestDevice.Side);
            for (int i = 0; i < 200; i++)
            {
                uint color = 0xff000000 | (uint)chance.Next(0x1000000);
                int left = chance.Next(-4, 60), top = chance.Next(-4, 60), right = left + chance.Next(1, 9), bottom = top + chance.Next(1, 9);
                batch.Draw(i % 2 == 0 ? first : second, Matrix3x2.Identity, new Box(left, top, right, bottom), new Box(0, 0, 1, 1), color);
                for (int y = Math.Max(0, top); y < Math.Min(bottom, TestDevice.Side); y++)
                {
                    for (int x = Math.Max(0, left); x < Math.Min(right, TestDevice.Side); x++)
                        expected[y * TestDevice.Side + x] = color;
                }
            }
            batch.End();
            batch.Show();
            calls = batch.Calls;
        });
        Assert.Equal(expected, pixels);
        Assert.InRange(calls, 2, 120);
    }

    [Fact]
    public void Flashing_pictures_do_not_cost_a_call_each()
    {
        int calls = 0;
        TestDevice.Draw(device =>
        {
            using var batch = new QuadBatch(device);
            using var texture = TestDevice.Plain(device, Red);
            batch.Begin(TestDevice.Side, TestDevice.Side);
            for (int i = 0; i < 20; i++)
                batch.Draw(texture, Matrix3x2.Identity, new Box(i, i, i + 20, i + 20), new Box(0, 0, 1, 1), White, i % 2 == 0 ? PixelLook.Plain : PixelLook.Silhouette);
            batch.End();
            batch.Show();
            calls = batch.Calls;
        });
        Assert.Equal(1, calls);
    }
}
