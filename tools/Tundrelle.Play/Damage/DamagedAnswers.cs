using Tundrelle.Engine;
using Tundrelle.Play.Soak.Players;

namespace Tundrelle.Play.Damage;

/// <summary>The game goes on whatever the servers answer.</summary>
internal static class DamagedAnswers
{
    private const int Actions = 60;

    /// <returns>What went wrong, or null; and how many damaged rows and files the game got.</returns>
    public static (string? Fault, int Answers) Try(ulong seed)
    {
        var chance = new Chance(seed);
        List<SpoiledTables> tables = [];
        List<SpoiledObjects> objects = [];
        bool isAtEnd = chance.Coin();
        var player = new RandomPlayer(seed, actions: Actions)
        {
            Level = isAtEnd ? AddedEpisodes.LastShippedLevel : null,
            Cloud = cloud =>
            {
                if (isAtEnd)
                    AddedEpisodes.Publish(cloud, () => DamagedLevel.AnyText(chance));
                tables.Add(new(cloud.Tables, chance));
                objects.Add(new(cloud.Objects, chance));
                return cloud with { Tables = tables[^1], Objects = objects[^1] };
            },
        };
        string? fault = player.Play();
        return (fault is null ? null : $"with damaged answers, {fault}", tables.Sum(static table => table.Rows) + objects.Sum(static store => store.Files));
    }
}
