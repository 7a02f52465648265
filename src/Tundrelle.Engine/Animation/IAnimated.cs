namespace Tundrelle.Engine.Animation;

/// <summary>Something that moves on with game time while it is awake.</summary>
internal interface IAnimated
{
    bool IsAwake { get; }

    /// <summary>Kept by the runner: is it on the list?</summary>
    bool IsListed { get; set; }

    void Advance(float step);
}
