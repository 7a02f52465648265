namespace Tundrelle.Engine.Animation;

/// <summary>Something that the clip runner advances with game time while it is active.</summary>
internal interface IAnimated
{
    bool IsAwake { get; }

    /// <summary>Set by the runner while this is in its list.</summary>
    bool IsListed { get; set; }

    void Advance(float step);
}
