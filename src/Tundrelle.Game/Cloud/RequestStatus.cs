namespace Tundrelle.Game.Cloud;

/// <summary>How a request of <see cref="DataBaseManager"/> ended. Offline and with sync off the answer is <see cref="Exception"/>.</summary>
public enum RequestStatus
{
    Success = 1,
    Exception = 2,
}
