namespace Tundrelle.Game.Services;

public enum GameUser
{
    NotDefined = 0,
    Local = 1,
    Live = 2,
}

/// <summary>The game clock of cloud records and timed events. The web server's own clock is <see cref="WebServer.GetServerTime"/>.</summary>
public sealed class IpAddressManager
{
    public static IpAddressManager instance => World.Current.Shared<IpAddressManager>();

    /// <summary>Every player is a live one from the start, so no request waits for this.</summary>
    [Dormant("every player is a live one")]
    public GameUser currentUser => GameUser.Live;

    /// <summary>Timed events count from an end that the device stored, not from the end that the server named.</summary>
    public bool isLocalTimeUsed { get; private set; } = true;

    /// <summary>Keeps review comments and campaign records from being sent.</summary>
    public bool blockLoggingData { get; set; }

    /// <summary>Goes into the cloud profile. The game does not look the address up.</summary>
    public string IpAddress => "";

    /// <summary>The device's clock in universal time, read anew at each call.</summary>
    public DateTime GetCurrentServerTime() => World.Current.UtcNow;

    [Dormant("the device's clock is used")]
    public void SetServerTime(DateTime awsTime) => isLocalTimeUsed = false;
}
