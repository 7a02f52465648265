namespace Tundrelle.Game.Level.Documents;

/// <summary>
/// The size of an object of several cells in one direction, or the number of the shape that its cells follow instead of a rectangle.
/// </summary>
public readonly record struct ObjectSize(int Number, bool IsShape = false)
{
    private const int LargestExtent = 100;
    private const string ShapePrefix = "10";

    public static ObjectSize Shape(int number) => new(number, IsShape: true);

    /// <summary>Files mark a shape by a value above 100: the shape's number after two more digits.</summary>
    internal static ObjectSize FromFile(int value)
        => value > LargestExtent ? Shape(int.Parse(value.ToString()[ShapePrefix.Length..])) : new(value);

    public override string ToString() => IsShape ? ShapePrefix + Number : Number.ToString();
}
