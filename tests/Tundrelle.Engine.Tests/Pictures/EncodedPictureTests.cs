using Tundrelle.Engine.Pictures;

namespace Tundrelle.Engine.Tests.Pictures;

public class EncodedPictureTests
{
    private const string Png = "89504E470D0A1A0A0000000D49484452";

    [Theory]
    [InlineData(Png + "0000004000000020", "64x32")]
    [InlineData("FFD8FFE000040000FFC0001108002000400301", "64x32")]
    [InlineData(Png + "0001000000010000", null)]
    [InlineData(Png + "0000000000000020", null)]
    [InlineData(Png + "000000", null)]
    [InlineData("FFD8FFE0FFFF000000000000", null)]
    [InlineData("3C68746D6C3E", null)]
    [InlineData("", null)]
    public void Only_a_picture_of_a_sane_size_is_accepted(string hex, string? size)
        => Assert.Equal(size, EncodedPicture.Read(Convert.FromHexString(hex)) is { } picture ? $"{picture.Size.X}x{picture.Size.Y}" : null);
}
