using Amazon.DynamoDBv2.Model;
using Amazon.Runtime;
using Tundrelle.Game.Cloud.Ports;

namespace Tundrelle.Aws;

/// <summary>
/// Waits for requests and turns their exceptions into answers. After a request that nobody answered, the others fail at once for a
/// while, so that a queue of them does not wait out one time limit after another.
/// </summary>
internal sealed class Requests(TimeSpan timeLimit)
{
    private const long PauseMilliseconds = 20_000;

    private long _pausedUntil;

    public TimeSpan TimeLimit => timeLimit;

    public bool IsReachable => Environment.TickCount64 >= Volatile.Read(ref _pausedUntil);

    /// <param name="fault">Why the request must not be sent; null when it may.</param>
    public Answer<T> Send<T>(string? fault, Func<CancellationToken, Task<T>> request)
    {
        if (fault is not null || !IsReachable)
            return Answer<T>.Failed(fault ?? "the service cannot be reached");
        try
        {
            using var timeout = new CancellationTokenSource(timeLimit);
            return Answer<T>.Of(request(timeout.Token).WaitAsync(timeout.Token).GetAwaiter().GetResult());
        }
        catch (ConditionalCheckFailedException)
        {
            return Answer<T>.Refused;
        }
        catch (ResourceNotFoundException)
        {
            return Answer<T>.Failed("a table is missing, which `cloud setup` creates");
        }
        catch (CloudException error)
        {
            return Answer<T>.Failed(error.Message);
        }
        catch (AmazonServiceException error) when (error.StatusCode != 0)
        {
            // The service's own message may quote the pool id or a key.
            return Answer<T>.Failed($"the service answered {(int)error.StatusCode} {error.ErrorCode}");
        }
        catch (Exception error)
        {
            Volatile.Write(ref _pausedUntil, Environment.TickCount64 + PauseMilliseconds);
            return Answer<T>.Failed($"no usable answer from the service ({error.GetType().Name})");
        }
    }

    /// <summary>Sends a request whose response says nothing; the answer tells only whether it arrived.</summary>
    public Answer<Done> Do(string? fault, Func<CancellationToken, Task> request) => Send(fault, async cancel =>
    {
        await request(cancel).ConfigureAwait(false);
        return new Done();
    });
}
