namespace Tundrelle.Game;

/// <summary>
/// Marks an established name that nothing in the game uses, neither code nor content. It stays for stored files, content and code
/// outside this repository. <c>DormantTests</c> keeps the mark true.
/// </summary>
/// <param name="reason">Why nothing uses it, and what does the work instead.</param>
[AttributeUsage(AttributeTargets.All)]
public sealed class DormantAttribute(string reason) : Attribute
{
    public string Reason { get; } = reason;
}
