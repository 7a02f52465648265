using System.Reflection;
using Tundrelle.Engine;
using Tundrelle.Engine.Animation;
using Tundrelle.Engine.Binding;
using Tundrelle.Engine.Pictures;
using Tundrelle.Engine.Scenes;
using Tundrelle.Engine.Sounds;
using Tundrelle.Engine.Storage;
using Tundrelle.Engine.Templates;
using Tundrelle.Game;
using Tundrelle.Play.Checks;
using Tundrelle.Play.Checks.Code;
using Tundrelle.Play.Checks.Levels;
using Xunit;

namespace Tundrelle.Play.Tests.Checks;

public sealed class CheckTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("content").FullName;

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Theory]
    [InlineData("<Namer click='OnNamer(3)'/>", null)]
    [InlineData("<Namer click='Gone'/>", "no component answers Gone")]
    [InlineData("<Namer click='OnNamer(x)'/>", "no component answers OnNamer(x)")]
    [InlineData("<Namer sound='gone'/>", "there is no sound 'gone'")]
    [InlineData("<Namer tween='in'/><TweenAnimation id='in'/>", null)]
    [InlineData("<Namer tween='out'/><TweenAnimation id='in'/>", "there is no tween 'out'")]
    [InlineData("<image picture='gone'/>", "there is no picture 'gone'")]
    [InlineData("<Milestone RewardData='Rainbow_1, hamer_1'/>", "'hamer_1' should be a reward")]
    public void A_planted_fault_is_found_with_its_line(string line, string? fault)
    {
        File.WriteAllText(Path.Combine(_folder, "Planted.xml"), $"<box>\n{line}</box>");
        var content = new GameContent
        {
            Templates = new TemplateLibrary(
                _folder, PictureIndex.Empty, SoundIndex.Empty, ClipLibrary.Empty, typeof(Namer).Assembly, typeof(ShippedContent).Assembly),
        };
        ICheck[] checks = [new TemplatesLoad(), new CallsAnswered(), new NamedContent()];
        var found = checks.SelectMany(check => check.Run(content)).Where(f => f.File.EndsWith("Planted.xml")).ToList();
        if (fault is null)
        {
            Assert.Empty(found);
            return;
        }
        Assert.Contains(fault, Assert.Single(found).Text);
        Assert.Equal(2, found[0].Line);
    }

    [Theory]
    [InlineData("<Shelf top='#a' bottom='#b'/>", null)]
    [InlineData("<Shelf top='#a'/>", "Shelf on 'shelf' needs Bottom")]
    [InlineData("<Shelf/>", null)]
    public void A_template_gives_all_that_a_component_needs_or_nothing(string part, string? fault)
    {
        File.WriteAllText(Path.Combine(_folder, "Planted.xml"), $"<box name='shelf'>{part}<box name='a'/><box name='b'/></box>");
        var content = new GameContent
        {
            Templates = new TemplateLibrary(_folder, PictureIndex.Empty, SoundIndex.Empty, ClipLibrary.Empty, typeof(Shelf).Assembly),
        };
        Assert.Equal(fault, new PropertiesGiven().Run(content).SingleOrDefault()?.Text);
    }

    [Theory]
    [InlineData("a/b", typeof(Shelf), true)]
    [InlineData("b/a", typeof(Shelf), false)]
    [InlineData("c", typeof(Shelf), false)]
    [InlineData("c", typeof(string), true)]
    [InlineData("only", typeof(Shelf), true)]
    [InlineData("a/*", typeof(Shelf), true)]
    [InlineData("a*/b*", typeof(Shelf), true)]
    [InlineData("b*/b", typeof(Shelf), false)]
    [InlineData("a/#", typeof(Shelf), false)]
    public void A_component_finds_nodes_in_its_own_templates(string path, Type user, bool isFound)
    {
        File.WriteAllText(Path.Combine(_folder, "Own.xml"), "<box><Shelf/><box name='a'><box name='b'/></box></box>");
        File.WriteAllText(Path.Combine(_folder, "Other.xml"), "<box><box name='c'/></box>");
        File.WriteAllText(Path.Combine(_folder, "Third.xml"), "<box><box name='c'/><box name='only'/></box>");
        var templates = new TemplateLibrary(_folder, PictureIndex.Empty, SoundIndex.Empty, ClipLibrary.Empty, typeof(Shelf).Assembly);
        var nodes = new TemplateNodes(templates, Array.Empty<(Type Key, string Value)>().ToLookup(static pair => pair.Key, static pair => pair.Value));
        Assert.Equal(isFound, nodes.Has(path, user));
    }

    [Theory]
    [InlineData("46,46,46,46", "<Objectives>True,False,False</Objectives><TargetScore>900</TargetScore>", null)]
    [InlineData("46,46,46", "<Objectives>True,False,False</Objectives><TargetScore>900</TargetScore>", "3 items in a board of 4 columns")]
    [InlineData("46,46,46,46", "<Objectives>False,False,True</Objectives><Orders><No>35</No><Counts>5</Counts></Orders>", "nothing on the board counts for orders of kind 35")]
    [InlineData("46,46,46,46", "<Objectives>False,True,False</Objectives>", "there is no jelly to clear")]
    [InlineData("46,46,46,46", "<Objectives>True,False,False</Objectives><TargetScore>99000000</TargetScore>", "the simple player lost all 50 games")]
    [InlineData("46,46,46,43", "<Objectives>False,True,False</Objectives>", "jelly comes before its first level, 5")]
    public void A_level_with_a_fault_is_found(string lastRow, string goals, string? fault)
    {
        const string Plain = "<BlockTag>46,46,46,46</BlockTag>";
        const string Random = "<CandyTag>0,0,0,0</CandyTag>";
        string folder = Directory.CreateDirectory(Path.Combine(_folder, "level-normal")).FullName;
        File.WriteAllText(Path.Combine(folder, "Level-1.xml"), $"""
            <Level><Block>{Plain}{Plain}{Plain}<BlockTag>{lastRow}</BlockTag></Block><Candy>{Random}{Random}{Random}{Random}</Candy>
            <NoOfColors>4</NoOfColors><Mode>Moves</Mode><NoOfMoves>9</NoOfMoves><Star>1,2,3</Star>{goals}</Level>
            """);
        File.WriteAllText(Path.Combine(_folder, "elements.txt"), "jelly 5 - 7 C43");
        var content = new GameContent { Files = new ResourceLibrary(_folder) };
        ICheck[] checks = [new LevelsPlayable(), new GoalsExist(), new ElementsInOrder(), new LevelsWinnable()];
        var found = checks.SelectMany(check => check.Run(content)).Select(found => found.Text).ToList();
        if (fault is null)
            Assert.Empty(found);
        else
            Assert.Contains(fault, found[0]);
    }

    [Fact]
    public void An_element_without_a_row_is_named()
    {
        var shipped = ShippedContent.All.Files;
        File.WriteAllLines(Path.Combine(_folder, "elements.txt"),
            File.ReadLines(shipped.FileOf("elements")!).Where(static row => !row.StartsWith("cage ") && !row.StartsWith("worm ")));
        File.Copy(shipped.FileOf("samples/worm")!, Path.Combine(Directory.CreateDirectory(Path.Combine(_folder, "samples")).FullName, "worm.xml"));
        Assert.Equal(
            ["CageElement needs a row with F162, O23", "WormElement needs a row with worm"],
            new ElementsListed().Run(new GameContent { Files = new ResourceLibrary(_folder) }).Select(static fault => fault.Text));
    }

    [Theory]
    [InlineData("<reward rewardtype='power-20' reward='1'/>", true)]
    [InlineData("<reward rewardtype='powr-20' reward='1'/>", false)]
    [InlineData("<reward rewardtype='coin'/>", false)]
    public void An_item_that_no_buyer_would_get_is_found(string item, bool isGranted)
    {
        string folder = Directory.CreateDirectory(Path.Combine(_folder, "DataFiles")).FullName;
        File.WriteAllText(Path.Combine(folder, "InAppData.xml"), $"<InAppData><skudetail>{item}</skudetail></InAppData>");
        Assert.Equal(isGranted, !new ProductItems().Run(new GameContent { Files = new ResourceLibrary(_folder) }).Any());
    }

    [Theory]
    [InlineData("org.tundrelle.coin2", null)]
    [InlineData("org.tundrelle.coin1", 3)]
    public void A_product_with_the_sku_of_another_is_found(string sku, int? line)
    {
        string folder = Directory.CreateDirectory(Path.Combine(_folder, "DataFiles")).FullName;
        File.WriteAllText(Path.Combine(folder, "InAppData.xml"), $"<InAppData>\n<skudetail sku='org.tundrelle.coin1'/>\n<skudetail sku='{sku}'/></InAppData>");
        Assert.Equal(line, new ProductItems().Run(new GameContent { Files = new ResourceLibrary(_folder) }).SingleOrDefault()?.Line);
    }

    [Fact]
    public void Texts_in_code_are_followed_to_the_parameters_that_take_them()
    {
        var method = typeof(CheckTests).GetMethod(nameof(Speak), BindingFlags.NonPublic | BindingFlags.Static)!;
        var given = new TextFlow(method).Find().Where(g => g.Parameter?.Name is "first" or "second").ToList();
        Assert.Equal(["first a", "first b", "first line-#-end", "second *.*", "second d"], given.Select(g => $"{g.Parameter!.Name} {g.Text}").Order());
        using var lines = new SourceLines(method.Module.Assembly);
        Assert.EndsWith("CheckTests.cs", lines.Find(method, given[0].Offset).File);
    }

    [Fact]
    public void Text_ids_need_no_attribute()
    {
        var faults = new NamedContent().Run(GameContent.Empty).Select(static fault => fault.Text).ToHashSet();
        Assert.Contains("there is no text 'txtReleaseFromCage'", faults);
        Assert.Contains("there is no text 'txt_support_type1'", faults);
    }

    [Fact]
    public void Texts_that_a_method_returns_are_found_behind_a_switch_too()
    {
        var method = typeof(CheckTests).GetMethod(nameof(NameOf), BindingFlags.NonPublic | BindingFlags.Static)!;
        Assert.Equal(["many", "one", "two-#"], new TextFlow(method).Find().Where(given => given.Parameter == method.ReturnParameter).Select(static given => given.Text).Order());
    }

    private static string NameOf(int number) => number switch { 1 => "one", 2 => $"two-{number}", _ => "many" };

    private static void Speak(bool loud)
    {
        try
        {
            Take(loud ? "a" : "b", loud.ToString().Length, "d");
        }
        catch (InvalidOperationException error) when (error.Message.Length > 3)
        {
            Take($"line-{error.HResult}-end", 1, error.Source + "." + error.Message);
        }
    }

    private static void Take(string first, int number, string second) => Console.Write(first + number + second);
}

/// <summary>Cannot do without two nodes.</summary>
public sealed class Shelf : Component
{
    public SceneObject Top { get; set; } = null!;

    public SceneObject Bottom { get; set; } = null!;
}

/// <summary>Names a method, a sound and a tween.</summary>
public sealed class Namer : Component
{
    public BoundCall Click { get; set; }

    [NamesContent(ContentKind.Sound)]
    public string Sound { get; set; } = "";

    [NamesContent(ContentKind.Tween)]
    public string Tween { get; set; } = "";

    [Bound]
    private void OnNamer(int number) => Sound = $"{number}";
}
