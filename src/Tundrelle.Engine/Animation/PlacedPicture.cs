using System.Numerics;
using Tundrelle.Engine.Pictures;

namespace Tundrelle.Engine.Animation;

/// <summary>One of the pictures that a character or a picture group is drawn with.</summary>
/// <param name="Place">The transform from the picture's canvas units (origin at its pivot, y up) to the object's space.</param>
public readonly record struct PlacedPicture(Picture Picture, Matrix3x2 Place, Tint Color);
