using Tundrelle.Game.Profile;

namespace Tundrelle.Game.Editor.Creator;

/// <summary>The older, smaller selector: regular levels by number only.</summary>
public sealed class GUIDisplay : Selector
{
    protected override float Height => 174;

    protected override int MaxLength => 3;

    protected override LevelName? Named => LevelName.Parse(Typed) is { Number: > 0, Suffix: "" } name ? name : null;

    protected override void OnCreate() => Typed = $"{UserProfile.CurrentLevel}";

    protected override void Step(int levels) => Typed = LevelName.Of((Named?.Number ?? UserProfile.CurrentLevel) + levels).Text;
}
