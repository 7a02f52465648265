namespace Tundrelle.Engine.Pictures;

/// <summary>The edges of a picture that keep their size when it is stretched; all 0 stretches it as a whole.</summary>
public readonly record struct Margins(float Left, float Top, float Right, float Bottom);
