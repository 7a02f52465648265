namespace Tundrelle.Game.Board.Elements.Shared.Bosses;

/// <summary>The sounds of boss fights. They are named after the mole; the yeti shares those that are not the mole's voice.</summary>
public static class MoleAudio
{
    public const string _mole_Comeonvoice = nameof(_mole_Comeonvoice);
    public const string _mole_Death = nameof(_mole_Death);
    public const string _mole_Dizziness = nameof(_mole_Dizziness);
    public const string _mole_Entrystageup = nameof(_mole_Entrystageup);
    public const string _mole_falling = nameof(_mole_falling);
    public const string _mole_generateHurdle = nameof(_mole_generateHurdle);
    public const string _mole_hahaha = nameof(_mole_hahaha);
    public const string _mole_hitToSurface = nameof(_mole_hitToSurface);
    public const string _mole_LevelFailedmolehappy = nameof(_mole_LevelFailedmolehappy);
    public const string _mole_moleEntrymusic = nameof(_mole_moleEntrymusic);
    public const string _mole_Power = nameof(_mole_Power);
    public const string _mole_Punch_1 = nameof(_mole_Punch_1);
    public const string _mole_Punch_2 = nameof(_mole_Punch_2);
    public const string _mole_Punch_3 = nameof(_mole_Punch_3);
    public const string _mole_Punch_4 = nameof(_mole_Punch_4);
    public const string _mole_Punch_5 = nameof(_mole_Punch_5);
    public const string _mole_Punch_6 = nameof(_mole_Punch_6);
    public const string _mole_rocketcandyhittomole = nameof(_mole_rocketcandyhittomole);
    public const string _mole_Rocketfree = nameof(_mole_Rocketfree);
    public const string _mole_RocketHitmole = nameof(_mole_RocketHitmole);
    public const string _mole_Throw_Power = nameof(_mole_Throw_Power);
    public const string _mole_tornado = nameof(_mole_tornado);
    public const string _mole_tornadoToNormal = nameof(_mole_tornadoToNormal);
    public const string _mole_WormGlassBreak = nameof(_mole_WormGlassBreak);
    public const string _mole_WormHitmole = nameof(_mole_WormHitmole);
    public const string _mole_WormPowerGreen = nameof(_mole_WormPowerGreen);
    public const string _mole_WormPowerRed = nameof(_mole_WormPowerRed);
    public const string _mole_WormRelease = nameof(_mole_WormRelease);
    public const string _mole_WormSplash = nameof(_mole_WormSplash);
    public const string _mole_WormWrapperBreak = nameof(_mole_WormWrapperBreak);
    public const string _mole_IcecreamHitmole = nameof(_mole_IcecreamHitmole);
}
