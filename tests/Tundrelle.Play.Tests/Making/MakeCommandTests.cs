using Tundrelle.Game;
using Tundrelle.Levels;
using Tundrelle.Levels.Composing;
using Tundrelle.Levels.Elements;
using Tundrelle.Levels.Layouts;
using Tundrelle.Levels.Lines;
using Tundrelle.Play.Games;
using Tundrelle.Play.Making;
using Tundrelle.Play.Tests.Levels;
using Xunit;

namespace Tundrelle.Play.Tests.Making;

public sealed class MakeCommandTests : IDisposable
{
    private const string Parts = """
        terrain cellar: w is up < 4 & side > 0; h is up < 2
        terrain chest: w is side < 3 & up < 5 & above > 1; h is side < 2 & up < 4 & up > 0
        terrain pillars: w is above > 1 & side % 2 = 0; h is up < 4 & side % 2 = 1
        terrain shell: w is depth = 2 & above > 1; h is depth > 2 & above > 1
        prize party-packs: k picks 2 of h; k = party-pack:3; goal party-pack
        prize gift-packs: k picks 2 of h; k = party-pack:3
        prize ice-cakes: k picks 2 2x2 of !w & above > 0; k = ice-cake@12:~10; goal ice-cake
        wall walnuts: w = walnut:~2; goal walnut
        wall walnut: w = walnut
        wall wafer: w = wafer
        wall balloons: w = balloon:~2; goal balloon
        ground snow: g is w | h; g = jelly:~1; goal jelly
        order candies: goal candy@12:~25
        picture zones: colour is w | h
        picture rows: colour is row / 2
        picture columns: colour is side / 2
        """;

    private readonly string _folder = Directory.CreateTempSubdirectory("levels").FullName;

    public MakeCommandTests()
    {
        File.Copy(ShippedContent.All.Files.FileOf("elements")!, Path.Combine(_folder, "elements.txt"));
        Write("parts/all.part", Parts);
        Write("layouts/all.layout", string.Concat(Enumerable.Range(0, 4).Select(static cut => $"layout board-{cut}\n"
            + string.Concat(Enumerable.Range(0, 8).Select(row => (row >= 8 - cut ? ". . . # # . . ." : ". . . . . . . .") + "\n")))));
    }

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Fact]
    public void Made_levels_lie_in_their_band_on_other_seeds_and_differ_from_their_neighbours()
    {
        string[] make = ["make", "--levels", "543-545", "--source", _folder, "--jobs", "1"];

        Assert.Equal("levels 3, failed 0", CommandLine.Run(make).Lines[^1]);
        Assert.Equal("levels 0, failed 0", CommandLine.Run(make).Lines[^1]);

        var sources = new LevelSources(_folder);
        var slots = LevelSet.Normal.Slots.Take(542..545).ToList();
        var lines = slots.ConvertAll(slot => sources.Lines(LevelSet.Normal).Of(slot)!);
        Assert.Distinct(lines.ConvertAll(static line => line.Filling!.Split('/')[0]));
        Assert.All(lines.Zip(lines.Skip(1)), static pair => Assert.NotEqual(pair.First.Goals, pair.Second.Goals));
        var held = slots.ConvertAll(slot => sources.FactsOf(sources.Level(LevelSet.Normal, slot)).Held.Select(static element => element.Name).Except(["jelly"]));
        Assert.All(held.Zip(held.Skip(1)), static pair => Assert.Empty(pair.First.Intersect(pair.Second)));
        foreach (var slot in slots)
        {
            var games = new Series(GameResult.PlayMany(LevelChoice.Read("made", 1, sources.Level(LevelSet.Normal, slot).ToString(), "made"), 60, 1, jobs: 2));
            Assert.InRange(Band.Of(slot.Difficulty, slot.Name).Miss(games.Wins()), 0, 12);
            Assert.All([1, 2, 3], stars => Assert.NotEqual(0, games.WithStars(stars)));
        }
    }

    [Theory]
    [InlineData(3, false)]
    [InlineData(4, true)]
    public void A_thing_returns_after_four_levels_on_either_side(int distance, bool mayReturn)
    {
        var sources = new LevelSources(_folder);
        var stock = new Stock(sources);
        var near = Enumerable.Range(1, 5).Select(step => sources.FillingOf($"board-0/chest+{(step == distance ? "party-packs+" : "")}wafer+snow+zones")!)
            .Select(board => new Neighbour(board, sources.FactsOf(board))).ToList();
        var plan = new Plan(LevelSet.Normal.Slots[542], Role.Mix, null, 0);
        var part = stock.Parts.Single(static part => part.Part.Name == "gift-packs");

        Assert.Equal(mayReturn, new Neighbourhood(plan, stock.WallsAt(543), new(near, [])).Allows(part));
        Assert.Equal(mayReturn, new Neighbourhood(plan, stock.WallsAt(543), new([], near)).Allows(part));
    }

    [Fact]
    public void Tuning_keeps_the_board_and_brings_a_loose_level_into_its_band()
    {
        const string Board = "board-0/chest+party-packs+walnuts+snow+zones";
        Write("lines/normal.tsv", $"543\t{Board}\t-\t15263\t100\t-\t40\t1000,2000,3000\tMedium\t100\n");

        Assert.Equal("levels 1, failed 0", CommandLine.Run("make", "--tune", "--levels", "543", "--source", _folder, "--jobs", "1").Lines[^1]);

        var line = new LevelSources(_folder).Lines(LevelSet.Normal).Of(LevelSet.Normal.Slots[542])!;
        Assert.Equal(Board, line.Filling);
        Assert.InRange(line.Limit, 15, 39);
        Assert.InRange(line.Wins!.Value, 60, 95);
    }

    [Fact]
    public void A_new_board_has_another_figure_than_those_around_it_that_stay_though_they_would_not_be_made_today()
    {
        Write("lines/normal.tsv", string.Concat(Enumerable.Range(0, 3).Select(static board
            => $"{541 + board}\tboard-{board}/chest+party-packs+walnuts+snow+zones\t-\t15263\t100\t-\t30\t1000,2000,3000\tMedium\t-\n")));

        Assert.Equal("levels 1, failed 0", CommandLine.Run("make", "--levels", "544", "--source", _folder, "--jobs", "1").Lines[^1]);

        Assert.StartsWith("board-3/", new LevelSources(_folder).Lines(LevelSet.Normal).Of(LevelSet.Normal.Slots[543])!.Filling);
    }

    [Fact]
    public void Neighbours_have_no_task_in_common_and_all_tasks_take_turns()
    {
        var arc = new Arc(new Stock(new LevelSources(_folder)), LevelSet.Normal, static _ => null);

        var plans = LevelSet.Normal.Slots.Skip(60).Select(arc.Of).ToList();
        var tasks = plans.ConvertAll(static plan => plan.Tasks);

        Assert.All(tasks.Zip(tasks.Skip(1)), static pair => Assert.Equal(TaskKinds.None, pair.First & pair.Second));
        Assert.All(tasks.Chunk(500), static block => Assert.All([TaskKinds.Floor, TaskKinds.Walls, TaskKinds.Pieces, TaskKinds.Feed, TaskKinds.Gather],
            task => Assert.InRange(block.Count(dealt => dealt.HasFlag(task)), block.Length / 10, block.Length * 2 / 5)));
        Assert.InRange(plans.Count(static plan => plan.IsOpen), plans.Count / 6, plans.Count / 4);
    }

    [Fact]
    public void A_boss_has_a_few_fights_in_his_land_which_lie_apart_and_get_harder()
    {
        Write("parts/fights.part", string.Concat(Enumerable.Range(1, 12).Select(static fight => $"twist fight-{fight}: goal mole@12:{100 + fight}\n")));
        var sources = new LevelSources(_folder);
        var kinds = new Stock(sources).Parts.Select(static part => part.Part.Name).ToList();
        var arc = new Arc(new Stock(sources), LevelSet.Normal, static slot => slot.Number == 541 ? TaskKinds.Boss : null);
        var road = LevelSet.Normal.Slots.Select(arc.Of).ToList();

        foreach (var (index, land) in road.Chunk(LevelSet.LevelsPerEpisode).Index().Where(static land => land.Index % 10 == 7))
        {
            int first = index * LevelSet.LevelsPerEpisode;
            var places = Enumerable.Range(first - 2, LevelSet.LevelsPerEpisode + 4).Where(place => road[place].Tasks.HasFlag(TaskKinds.Boss)).ToList();
            var fights = land.Select(static plan => plan.Fight).OfType<StockedPart>().Select(fight => kinds.IndexOf(fight.Part.Name)).ToList();

            Assert.InRange(land.Count(static plan => plan.Tasks.HasFlag(TaskKinds.Boss)), 4, 5);
            Assert.All(places.Zip(places.Skip(1)), static pair => Assert.InRange(pair.Second - pair.First, 3, LevelSet.LevelsPerEpisode));
            Assert.InRange(fights.Count, 3, 5);
            Assert.All(fights.Zip(fights.Skip(1)), static pair => Assert.True(pair.First < pair.Second));
        }
    }

    [Theory]
    [InlineData(560, false)]
    [InlineData(561, true)]
    public void No_land_sees_the_same_fight_twice(int level, bool mayReturn)
    {
        Write("parts/fights.part", "twist fight: goal mole@12:~150");
        Write("lines/normal.tsv", "541\tboard-0/chest+fight+wafer+zones\t-\t15263\t100\t-\t30\t1000,2000,3000\tMedium\t80\n");
        var sources = new LevelSources(_folder);
        var stock = new Stock(sources);
        var (slot, fight) = (LevelSet.Normal.Slots[level - 1], stock.Parts.Single(static part => part.Part.Name == "fight"));
        var fights = new Road(sources, LevelSet.Normal, stock).FightsBeside(level - 1, new HashSet<Slot>());

        Assert.Equal(mayReturn, new Neighbourhood(new(slot, Role.Mix, null, 0), [], new([], [])) { Fights = fights }.Allows(fight));
    }

    [Fact]
    public void One_level_of_each_episode_from_the_eighth_on_gets_a_figure_of_several_rooms()
    {
        Write("layouts/rooms.layout", "layout two-halls rooms\n" + string.Concat(Enumerable.Repeat(". . . . # . . . .\n", 8)));
        var arc = new Arc(new Stock(new LevelSources(_folder)), LevelSet.Normal, static _ => null);

        var episodes = LevelSet.Normal.Slots.Chunk(LevelSet.LevelsPerEpisode).Select(episode => episode.Where(slot => arc.Of(slot).Shape == Shape.Rooms).ToList()).ToList();

        Assert.All(episodes.Index(), static episode => Assert.Equal(episode.Index < 7 ? 0 : 1, episode.Item.Count));
    }

    [Theory]
    [InlineData("101", 90, 80, 72, 60)]
    [InlineData("5000", 84, 69, 63, 55)]
    [InlineData("1_5-p1-s1", 86, 78, 70, 45)]
    public void The_road_slowly_gets_harder_and_each_episode_rises_to_its_hard_levels(string level, params int[] aims)
        => Assert.Equal(aims, new[] { Difficulty.EasyMedium, Difficulty.Medium, Difficulty.MediumPlus, Difficulty.Hard }.Select(difficulty => Band.Of(difficulty, level).Aim));

    [Fact]
    public void Retasking_changes_only_levels_that_have_another_task_than_was_dealt()
    {
        Write("lines/normal.tsv", "543\tboard-0/chest+party-packs+walnuts+snow+zones\t-\t15263\t100\t-\t30\t1000,2000,3000\tMedium\t80\n");
        string[] retask = ["make", "--retask", "--levels", "543", "--source", _folder, "--jobs", "1"];

        Assert.Equal("levels 1, failed 0", CommandLine.Run(retask).Lines[^1]);
        Assert.Equal("levels 0, failed 0", CommandLine.Run(retask).Lines[^1]);
    }

    [Fact]
    public void A_hand_made_level_is_only_measured()
    {
        Write("level-normal/Level-543.xml", LevelComposer.Compose(Recipe.Plain(Boards.Fill(string.Join('\n', Enumerable.Repeat(". . . . . . . .", 8)), "goal candy@1:15"), 5)).ToString());

        Assert.Equal("levels 1, failed 0", CommandLine.Run("make", "--levels", "543", "--source", _folder, "--jobs", "1").Lines[^1]);

        var line = new LevelSources(_folder).Lines(LevelSet.Normal).Of(LevelSet.Normal.Slots[542])!;
        Assert.Equal((null, 30), (line.Filling, line.Limit));
        Assert.InRange(line.Wins!.Value, 90, 100);
    }

    [Fact]
    public void Try_shows_a_part_on_many_boards_and_names_the_one_that_has_a_fault()
    {
        string files = Path.Combine(_folder, "tried");

        Assert.Equal(0, Try("cellar").ExitCode);
        Assert.InRange(Directory.GetFiles(files).Select(LevelChoice.OfFile).Count(), 10, 20);

        Write("parts/more.part", "gift mines: t picks 2 of above = 1; t = mine; goal mine:9");
        Assert.Equal((1, "boards 1, bad 1"), Try("board-0/cellar+mines+rows"));

        (int ExitCode, string) Try(string name) => CommandLine.Run("try", name, "--source", _folder, "--out", files, "--games", "0") is var (exitCode, lines) ? (exitCode, lines[^1].Split(';')[0]) : default;
    }

    [Theory]
    [InlineData("goal candy@1:40", 0)]
    [InlineData("a = moves-candy; goal candy@1:40", 0)]
    [InlineData("timed; a = time-candy; goal candy@1:40", 4)]
    public void A_generous_game_tells_the_least_limit_that_wins_it(string statements, int slack)
    {
        var recipe = Recipe.Plain(Boards.Fill(". . . . . .\n. a . . a .\n. . . . . .\n. . . . . .\n. . . . . .\n. . . . . .", statements), 5);
        for (ulong seed = 1; seed <= 4; seed++)
        {
            int needed = Play(200).Needed!.Value;

            Assert.NotEqual(0, Play(needed + slack).Stars);
            Assert.Equal(0, Play(needed - slack - 1).Stars);

            GameResult Play(int limit) => GameResult.Play(LevelChoice.OfRecipe(recipe with { Limit = limit }), seed, toResult: limit < 200);
        }
    }

    private void Write(string path, string text)
    {
        var file = new FileInfo(Path.Combine(_folder, path));
        file.Directory!.Create();
        File.WriteAllText(file.FullName, text);
    }
}
