namespace Tundrelle.Game.Cloud.Ports;

public enum Outcome
{
    /// <summary>No answer came, or the request was faulty. A write may have happened all the same.</summary>
    Failed,

    Done,

    /// <summary>The request's condition did not hold; nothing was written.</summary>
    Refused,
}

/// <summary>What a port answers: a value, "condition refused" or "failed". Ports throw nothing.</summary>
public readonly struct Answer<T>
{
    private readonly T _value;

    private Answer(Outcome outcome, T value, string reason) => (Outcome, _value, Reason) = (outcome, value, reason);

    public static Answer<T> Refused => new(Outcome.Refused, default!, "the condition does not hold");

    public Outcome Outcome { get; }

    public bool IsDone => Outcome == Outcome.Done;

    /// <summary>Why there is no value, for the log.</summary>
    public string Reason { get; }

    /// <summary>The value. Work of several requests reads it unchecked, and so ends at the first one that fails.</summary>
    /// <exception cref="CloudException">There is none.</exception>
    public T Value => IsDone ? _value : throw new CloudException(Reason);

    /// <summary>Whether the condition of a write held.</summary>
    /// <exception cref="CloudException">The request failed.</exception>
    public bool WasAccepted => Outcome == Outcome.Failed ? throw new CloudException(Reason) : IsDone;

    public static implicit operator Answer<T>(T value) => Of(value);

    public static Answer<T> Of(T value) => new(Outcome.Done, value, "");

    public static Answer<T> Failed(string reason) => new(Outcome.Failed, default!, reason);
}

/// <summary>The value of an answer that says only that the request was carried out.</summary>
public readonly record struct Done;

/// <summary>A request that some work needed was not carried out.</summary>
public sealed class CloudException(string message) : Exception(message);
