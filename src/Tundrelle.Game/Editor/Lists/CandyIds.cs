namespace Tundrelle.Game.Editor.Lists;

/// <summary>The numbers of the candies whose pictures stand for a kind in several lists. The other six colours follow a blue one.</summary>
internal static class CandyIds
{
    public const int ColorBomb = 8;
    public const int Tin = 9;
    public const int AddedMoves = 18;
    public const int BlueMixer = 21;
    public const int BluePlus = 29;
    public const int RedStripeAcross = 70;
    public const int RedStripeUp = 71;
    public const int RedWrapped = 72;
    public const int PartyPack = 99;
    public const int BlueIceBag = 100;
    public const int Filler = 115;
    public const int BlueCounter = 116;
    public const int BlueCandyBag = 124;
    public const int TwoLayerTin = 131;
    public const int BlueBigCounter = 139;
    public const int Jar = 153;
    public const int BlueMystery = 155;
    public const int DoubleCounter = 165;
}
