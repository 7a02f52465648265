using Tundrelle.Content.Art;
using Xunit;

namespace Tundrelle.Content.Tests.Art;

public sealed class PackerTests
{
    [Fact]
    public void Rectangles_never_overlap_and_fill_several_pages()
    {
        var random = new Random(5);
        var sizes = Enumerable.Range(0, 900).Select(_ => (Width: random.Next(1, 400), Height: random.Next(1, 400)))
            .Append((Width: Packer.MaxPageSize, Height: Packer.MaxPageSize)).ToList();

        var packer = new Packer(sizes);

        Assert.True(packer.Pages.Count > 2);
        var taken = packer.Pages.Select(page => new bool[page.Width, page.Height]).ToList();
        foreach (var (size, place) in sizes.Zip(packer.Places))
        {
            for (int x = place.X; x < place.X + size.Width; x++)
            {
                for (int y = place.Y; y < place.Y + size.Height; y++)
                {
                    Assert.False(taken[place.Page][x, y]);
                    taken[place.Page][x, y] = true;
                }
            }
        }
    }
}
