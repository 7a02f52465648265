namespace Tundrelle.Game.Board.Elements.IceBag;

/// <summary>A full jar uses some of these too.</summary>
internal static class IceBagSounds
{
    public const string honeyCombSplash = "honeyCombSplash";
    public const string iceBagCheckMark = "iceBagCheckMark";
    public const string iceBagDown = "iceBagDown";
    public const string iceBagCountUpdate = "iceBagCountUpdate";
    public const string iceBagProcess = "iceBagProcess";
    public const string iceBagProcessDone = "iceBagProcessDone";
    public const string iceBagCollect = "iceBagCollect";
}
