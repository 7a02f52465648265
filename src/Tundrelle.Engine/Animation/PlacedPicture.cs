using System.Numerics;
using Tundrelle.Engine.Pictures;

namespace Tundrelle.Engine.Animation;

/// <summary>One of the pictures that a character is drawn with.</summary>
/// <param name="Place">From the picture's canvas units about its pivot, y up, to the object's own plane.</param>
public readonly record struct PlacedPicture(Picture Picture, Matrix3x2 Place, Tint Color);
