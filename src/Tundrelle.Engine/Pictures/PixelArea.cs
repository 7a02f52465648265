namespace Tundrelle.Engine.Pictures;

/// <summary>A part of a texture in pixels, from its upper left corner.</summary>
public readonly record struct PixelArea(int X, int Y, int Width, int Height);
