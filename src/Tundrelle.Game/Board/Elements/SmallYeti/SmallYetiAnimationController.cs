namespace Tundrelle.Game.Board.Elements.SmallYeti;

/// <summary>The clips of a small yeti that stands on a cell.</summary>
public sealed class SmallYetiAnimationController : SmallYetiCharacter
{
    protected override bool LaughsIn(string clip) => clip is "Devil_Laugh" or "Eyebrow_Up_Down";

    protected override string IdleVariation() => "Idle_EB";

    protected override string? After(string clip) => clip switch
    {
        "See_Right_Left" => "Devil_Laugh",
        "Jump_For_Move" or "Fall_Down" => null,
        _ => Idle,
    };
}
