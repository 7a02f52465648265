namespace Tundrelle.Engine.Outside;

/// <summary>Reads answers from outside, which may be of any length.</summary>
public static class Answers
{
    /// <returns>Null when the answer is too long; the rest is not read.</returns>
    public static async Task<byte[]?> Read(Stream answer, int mostBytes, CancellationToken cancel)
    {
        using var content = new MemoryStream();
        byte[] part = new byte[1 << 16];
        while (await answer.ReadAsync(part, cancel).ConfigureAwait(false) is > 0 and var count)
        {
            if (content.Length + count > mostBytes)
                return null;
            content.Write(part, 0, count);
        }
        return content.ToArray();
    }
}
