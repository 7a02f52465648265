using System.Numerics;

namespace Tundrelle.Content.Art;

/// <summary>Caches rendered pictures between builds, one file each, named by the hash of its source.</summary>
internal sealed class DrawingCache(string folder)
{
    public Drawing Get(string key, Func<Drawing> draw)
    {
        string path = PathOf(key);
        if (File.Exists(path))
            return Read(path);
        var drawing = draw();
        Output.Write(path, Bytes(drawing));
        return drawing;
    }

    /// <summary>Deletes all cached drawings but these.</summary>
    public void Keep(IEnumerable<string> keys) => Output.Prune(folder, keys.Select(PathOf));

    private string PathOf(string key) => Path.Combine(folder, key);

    private static Drawing Read(string path)
    {
        using var reader = new BinaryReader(File.OpenRead(path));
        var size = new Vector2(reader.ReadSingle(), reader.ReadSingle());
        var pivot = new Vector2(reader.ReadSingle(), reader.ReadSingle());
        var scale = new Vector2(reader.ReadSingle(), reader.ReadSingle());
        var (left, top, width, height) = (reader.ReadInt32(), reader.ReadInt32(), reader.ReadInt32(), reader.ReadInt32());
        return new Drawing(size, pivot, scale, left, top, width, height, reader.ReadBytes(width * height * Drawing.BytesPerPixel));
    }

    private static byte[] Bytes(Drawing drawing)
    {
        var stream = new MemoryStream();
        using var writer = new BinaryWriter(stream);
        foreach (float number in (ReadOnlySpan<float>)[drawing.Size.X, drawing.Size.Y, drawing.Pivot.X, drawing.Pivot.Y, drawing.Scale.X, drawing.Scale.Y])
            writer.Write(number);
        foreach (int number in (ReadOnlySpan<int>)[drawing.Left, drawing.Top, drawing.Width, drawing.Height])
            writer.Write(number);
        writer.Write(drawing.Pixels);
        return stream.ToArray();
    }
}
