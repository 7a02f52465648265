using System.Xml;
using System.Xml.Linq;
using SkiaSharp;

namespace Tundrelle.Content.HouseAds;

/// <summary>An invented game and the drawings that its pictures are made of. titles.xml explains the values.</summary>
internal sealed record SampleTitle(
    string Name, string Hero, string Landmark, string Prop, string Ground, SKColor Sky, SKColor Glow, SKColor Letters, SKColor Outline,
    bool HasCards, bool HasTrailer)
{
    /// <exception cref="XmlException">An attribute is missing or not a colour.</exception>
    public static SampleTitle Read(XElement entry)
    {
        return new(Text("name"), Text("hero"), Text("landmark"), Text("prop"), Text("ground"),
            Color("sky"), Color("glow"), Color("letters"), Color("outline"), Flag("cards"), Flag("trailer"));

        bool Flag(string name) => entry.Attribute(name)?.Value == "true";

        string Text(string name) => entry.Attribute(name)?.Value ?? throw new XmlException($"a title lacks '{name}'");

        SKColor Color(string name) => SKColor.TryParse(Text(name), out var color) ? color : throw new XmlException($"'{Text(name)}' is no colour");
    }
}
