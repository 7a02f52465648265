namespace Tundrelle.Game.Board.Elements.SmallYeti;

/// <summary>The clips of a small yeti that sits in a cage.</summary>
public sealed class SmallYetiCageAnimation : SmallYetiCharacter
{
    protected override bool LaughsIn(string clip) => clip == "Devil_Laugh";

    protected override string IdleVariation() => World.Looks.Coin() ? "See_Right_Left" : "Idle_EB";

    protected override string? After(string clip) => clip switch
    {
        "Devil_Laugh" => "Eyebrow_Up_Down",
        "Idle_EB" or "Angry" or "Eyebrow_Up_Down" or "See_Right_Left" => Idle,
        _ => null,
    };
}
