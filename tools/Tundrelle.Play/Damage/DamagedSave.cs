using System.Security.Cryptography;
using System.Text;
using Tundrelle.Engine;
using Tundrelle.Engine.Storage;
using Tundrelle.Game.Cloud.Ports;
using Tundrelle.Game.Profile;
using Tundrelle.Play.Soak.Players;

namespace Tundrelle.Play.Damage;

/// <summary>The game starts with damaged files among the player's, says which progress it cannot read, and can be played.</summary>
internal static class DamagedSave
{
    public const int Files = 3;

    private const int Players = 6;
    private const int PastActions = 800;
    private const int Actions = 25;

    /// <summary>The folders of players who have seen much of the game; the last one also has downloaded episodes.</summary>
    private static readonly Lazy<MemoryStore[]> s_folders = new(static () => [.. Enumerable.Range(1, Players).AsParallel().AsOrdered().Select(static seed =>
    {
        var player = new RandomPlayer((ulong)seed, actions: PastActions)
        {
            Level = seed == Players ? AddedEpisodes.LastShippedLevel : null,
            Cloud = AddEpisodes,
        };
        player.Play();
        return player.Folder;
    })]);

    /// <summary>Makes the players, which takes longer than any trial.</summary>
    public static void Prepare() => _ = s_folders.Value;

    /// <returns>What went wrong, or null.</returns>
    public static string? Try(ulong seed)
    {
        var chance = new Chance(seed);
        var (folder, names) = (new MemoryStore(), new List<string>());
        var whole = chance.Pick(s_folders.Value);
        foreach (string name in whole.List(""))
            folder.Write(name, whole.Read(name)!);
        // A damaged level of an added episode is fetched again, so the server keeps its copy whole.
        string[] files = [.. folder.List("").Where(static name => !name.StartsWith("cloud/levels/"))];
        for (int file = 0; file < Files; file++)
        {
            string name = chance.Pick(files);
            names.Add(name);
            byte[] spoiled = Spoil(folder.Read(name)!, chance);
            folder.Write(name, spoiled);
            // An unreadable document is replaced by its copy, so a copy with the same damage gets further.
            if (chance.Coin() && folder.Exists(name + ".copy"))
                folder.Write(name + ".copy", spoiled);
        }
        return new RandomPlayer(seed, folder, Actions).Play() is { } fault ? $"with damage in {string.Join(", ", names)}, {fault}" : null;
    }

    private static BackEnd AddEpisodes(BackEnd cloud)
    {
        var chance = new Chance(1);
        AddedEpisodes.Publish(cloud, () => DamagedLevel.AnyText(chance));
        return cloud;
    }

    private static byte[] Spoil(byte[] file, Chance chance)
    {
        var spoiler = new Spoiler(chance);
        if (chance.Range(0, 3) == 0)
            return spoiler.Spoil(file);
        try
        {
            var plain = DataEncryptor.Decrypt(file);
            byte[] spoiled = Encoding.UTF8.GetBytes(spoiler.Spoil(Encoding.UTF8.GetString(plain)));
            return plain.Array == file ? spoiled : DataEncryptor.Encrypt(spoiled);
        }
        catch (CryptographicException)
        {
            return spoiler.Spoil(file);
        }
    }
}
