namespace Tundrelle.Engine.Pictures;

/// <summary>Nine-slice margins: the edges that keep their size when a picture is stretched. All 0 stretches it as a whole.</summary>
public readonly record struct Margins(float Left, float Top, float Right, float Bottom);
