namespace Tundrelle.Game.Services;

/// <summary>Makes a property of <see cref="RemoteConfig"/> a remote value. Its type is the value's type and its initialiser the default.</summary>
[AttributeUsage(AttributeTargets.Property)]
internal sealed class RemoteAttribute : Attribute
{
    /// <summary>The key, when it is not the property's name.</summary>
    public string? Key { get; set; }

    /// <summary>The value is kept in a preference, so that the next run has it before the fetch.</summary>
    public bool IsMirrored { get; set; } = true;

    /// <summary>The name of that preference, when it is not the key.</summary>
    public string? Mirror { get; set; }

    /// <summary>A regular expression that a text must match.</summary>
    public string? Format { get; set; }
}
