using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Tests.Level.Documents;

public sealed class LevelDocumentTests
{
    [Fact]
    public void Every_element_is_written_as_it_was_read()
    {
        Assert.Equal(SampleLevels.Everything, Read(SampleLevels.Everything).Write(), ignoreLineEndingDifferences: true);
    }

    [Fact]
    public void Elements_become_what_they_mean()
    {
        var level = Read(SampleLevels.Everything);

        Assert.Equal((5, 9), (level.Grid.Rows, level.Grid.Columns));
        Assert.Equal(new LevelCell(43, 16), level.Grid[0, 1]);
        Assert.Equal((LevelMode.Time, 90), (level.Limits.Mode, level.Limits.Limit));
        Assert.Equal(ObjectSize.Shape(3), level.Objects.Princesses[0].Place.Rows);
        Assert.Equal(new ObjectSize(2), level.Objects.Princesses[1].Place.Rows);
        Assert.Equal([new(3, 60), new(1, 40)], level.Bosses.Mole.Colors);

        // Only kinds that carry a counter take one from the list: 5 does not.
        Assert.Empty(level.TopEntries[0].Counters);
        Assert.Equal([7], level.TopEntries[1].Counters);
        Assert.Equal([9, 5], level.TopEntries[2].Counters);
        Assert.Equal([[2, 5, 7], [3]], level.TopEntries[3].Diamonds);
    }

    [Fact]
    public void Files_may_leave_out_and_add_what_the_game_ignores()
    {
        string text = Change(SampleLevels.Plain, "<Mode>Moves</Mode>", "<Mode>time</Mode><TotalTime>30</TotalTime>");
        text = Change(text, "</Level>", """
            <SurprisePowerList>5,1</SurprisePowerList><SurprisePowerProb>30,70</SurprisePowerProb>
            <IngredientEntryCol></IngredientEntryCol><onfireCondition>2</onfireCondition><totalMatchForOnFire></totalMatchForOnFire><Orders><No>1</No><Counts>5</Counts></Orders>
            <movingObjTopExitCol>2,3,,x</movingObjTopExitCol>
            <wormsAdded>true</wormsAdded><wormsBlockX>-1,0</wormsBlockX><wormsBlockY>-1,2</wormsBlockY>
            <wormsSizeRow>-1,101</wormsSizeRow><wormsSizeCol>-1,101</wormsSizeCol>
            <ColorToDisplay><ColorNo>3,1</ColorNo><ColorProb>30,40</ColorProb></ColorToDisplay></Level>
            """);
        var level = Read(text);

        Assert.Equal(LevelMode.Time, level.Limits.Mode);
        Assert.Equal([new(1, 70)], level.Prizes.Surprise);
        Assert.Empty(level.Objectives.IngredientEntries);
        Assert.Equal([2], level.MovingObjects.TopExits);
        Assert.Empty(level.Objectives.Orders);
        Assert.Equal(new FireRule(2, null), level.Fire);
        Assert.Equal(new CellPosition(0, 2), Assert.Single(level.Objects.Worms).Anchor);
        Assert.Equal([30, 0, 40, 0, 0, 0, 0], Assert.Single(level.Colors.Stages).Percents);
        Assert.Equal(level.Write(), Read(level.Write()).Write());
    }

    [Theory]
    [InlineData("<BlockTag>46,46,46</BlockTag>", "<BlockTag>46,46,49</BlockTag>", "BlockTag", 3)]
    [InlineData("<BlockTag>46,46,46</BlockTag>\n    <BlockTag>46,46,46</BlockTag>", "<BlockTag>46,46,46</BlockTag>\n    <BlockTag>46,46</BlockTag>", "BlockTag", 4)]
    [InlineData("<BlockTag>46,46,46</BlockTag>", "", "Candy", 7)]
    [InlineData("<CandyTag>0,0,0</CandyTag>", "<CandyTag>0,0,9999</CandyTag>", "CandyTag", 8)]
    [InlineData("<CandyTag>0,0,0</CandyTag>", "<CandyTag>0,0,153</CandyTag>", "JarCounter", 1)]
    [InlineData("<NoOfMoves>20</NoOfMoves>", "<NoOfMoves>2O</NoOfMoves>", "NoOfMoves", 14)]
    [InlineData("<NoOfMoves>20</NoOfMoves>", "", "NoOfMoves", 1)]
    [InlineData("<NoOfMoves>20</NoOfMoves>", "<NoOfMoves><a/></NoOfMoves>", "NoOfMoves", 14)]
    [InlineData("True,False,False", "True,False", "Objectives", 16)]
    [InlineData("True,False,False", "True,False,True", "Orders", 1)]
    [InlineData("True,False,False", "True,False,False,False,True", "PrincessBlockX", 1)]
    [InlineData("<TargetScore>", "<teleportBlocks>0_0;3_0</teleportBlocks><TargetScore>", "teleportBlocks", 17)]
    [InlineData("<TargetScore>", "<PosAreaPowerList>1,2</PosAreaPowerList><PosAreaPowerProb>1</PosAreaPowerProb><TargetScore>", "PosAreaPowerProb", 17)]
    [InlineData("</Level>", "", "", 18)]
    [InlineData("<Level>", "<!DOCTYPE Level [<!ENTITY a SYSTEM \"file:///etc/hostname\">]><Level>", "", 1)]
    public void A_damaged_file_says_where_it_is_damaged(string text, string damage, string element, int line)
    {
        var error = Assert.Throws<LevelDocumentException>(() => Read(Change(SampleLevels.Plain, text, damage)));

        Assert.Equal(("Level-1.xml", element, line), (error.File, error.Element, error.Line));
        Assert.StartsWith($"Level-1.xml({line},", error.Message);
    }

    [Fact]
    public void A_level_that_is_nested_too_deeply_is_refused()
    {
        string nested = string.Concat(Enumerable.Repeat("<a>", 100_000)) + string.Concat(Enumerable.Repeat("</a>", 100_000));
        Assert.Throws<LevelDocumentException>(() => Read(Change(SampleLevels.Plain, "</Level>", nested + "</Level>")));
    }

    [Theory]
    [InlineData("<ColorNo>1,2,3,4,5</ColorNo><ColorProb>100,0,0,0,0</ColorProb>", false)]
    [InlineData("<ColorNo>1,2,3,4</ColorNo><ColorProb>101,100,100,100</ColorProb>", false)]
    [InlineData("<ColorNo>1,2</ColorNo><ColorProb>50,50</ColorProb>", false)]
    [InlineData("<ColorNo>1,2,3,4</ColorNo><ColorProb>40,5,5,50</ColorProb>", true)]
    [InlineData("<ColorNo>1,2,3,4</ColorNo><ColorProb>70,10,10,10</ColorProb>", false)]
    [InlineData("<ColorNo>1</ColorNo><ColorProb>30</ColorProb>", true)]
    [InlineData("<ProbCount>5,9</ProbCount><Probability>-1,-1,-1,0,0,0,0</Probability><Probability>0,0,0,0,0,0,0</Probability>", false)]
    public void Colour_shares_with_which_the_board_never_settles_are_refused(string shares, bool isAccepted)
    {
        var error = Record.Exception(() => Read(Change(SampleLevels.Plain, "</Level>", $"<ColorToDisplay>{shares}</ColorToDisplay></Level>")));

        Assert.Equal(isAccepted ? null : typeof(LevelDocumentException), error?.GetType());
    }

    /// <summary>Yellow stands on the board, so it comes in every stage and takes what the others leave.</summary>
    [Theory]
    [InlineData("40,40,0,0,0,0,0", true)]
    [InlineData("20,10,10,0,0,0,0", false)]
    public void A_colour_that_the_level_needs_counts_among_the_shares(string shares, bool isAccepted)
    {
        string level = Change(SampleLevels.Plain, "<CandyTag>0,0,0</CandyTag>", "<CandyTag>4,0,0</CandyTag>");
        string stage = $"<ColorToDisplay><ProbCount>9</ProbCount><Probability>{shares}</Probability></ColorToDisplay>";
        var error = Record.Exception(() => Read(Change(level, "</Level>", stage + "</Level>")));

        Assert.Equal(isAccepted ? null : typeof(LevelDocumentException), error?.GetType());
    }

    [Fact]
    public void Boards_and_files_have_a_largest_size()
    {
        string row = string.Join(',', Enumerable.Repeat("46", LevelGrid.MaxSide + 1));
        Assert.Throws<LevelDocumentException>(() => Read(Change(SampleLevels.Plain, "46,46,46", row)));
        Assert.Throws<LevelDocumentException>(() => Read(SampleLevels.Plain + new string(' ', LevelDocument.MaxCharacters)));
    }

    [Theory]
    [InlineData("\n")]
    [InlineData("\r\n")]
    public void An_edited_file_keeps_its_declaration_and_line_ends(string lineEnd)
    {
        string file = $"<?xml version=\"1.0\" encoding=\"utf-8\"?>\n{SampleLevels.Plain}".ReplaceLineEndings(lineEnd);
        var level = Read(file);
        Assert.Equal(Change(file, ">20<", ">30<"), (level with { Limits = level.Limits with { Limit = 30 } }).WriteOver(file));
    }

    [Fact]
    public void An_edited_file_keeps_its_indentation_and_the_comments_between_edited_rows()
    {
        const string Before = """
            <Level>
            	<Block>
            		<!-- top --><BlockTag>46,46,46</BlockTag>
            		<BlockTag>46,46,46</BlockTag>
            		<!-- bottom -->
            		<BlockTag>46,46,46</BlockTag>
            	</Block>
            	<Candy>
            		<CandyTag>0,0,0</CandyTag>
            		<CandyTag>0,0,0</CandyTag>
            		<CandyTag>0,0,0</CandyTag>
            	</Candy>
            	<NoOfColors>5</NoOfColors>
            	<Mode>Moves</Mode>
            	<NoOfMoves>20<!-- was 25 --></NoOfMoves>
            	<Star>1000,2000,3000</Star>
            	<Objectives>False,False,True</Objectives>
            	<Orders>
            		<!-- the first island -->
            		<No>1,3</No>
            		<Counts>9,5</Counts>
            	</Orders>
            </Level>
            """;
        string after = Change(Before, "<BlockTag>46,46,46</BlockTag>\n\t\t<!-- bottom", "<BlockTag>46,47,46</BlockTag>\n\t\t<!-- bottom");
        after = Change(after, ">20<", ">30<");
        after = Change(after, "<No>1,3</No>\n\t\t<Counts>9,5</Counts>", "<No>1,2</No>\n\t\t<Counts>9,7</Counts>");
        after = Change(after, "\t</Orders>", "\t</Orders>\n\t<FromTop>\n\t\t<No>8</No>\n\t\t<Counts>3</Counts>\n\t\t<Interval>10</Interval>\n\t</FromTop>");

        Assert.Equal(after, Read(after).WriteOver(Before));
        Assert.Equal(Before, Read(Before).WriteOver(after));
    }

    [Fact]
    public void An_edited_object_takes_the_empty_slots_out_of_its_lists_and_leaves_the_rest_of_the_file()
    {
        string file = Change(SampleLevels.Plain, "</Level>", """
            <Author>me<!-- and you --></Author>
            <wormsAdded>true</wormsAdded>
            <wormsBlockX>-1,0,1</wormsBlockX><wormsBlockY>-1,0,0</wormsBlockY><wormsSizeRow>-1,104,104</wormsSizeRow><wormsSizeCol>-1,104,104</wormsSizeCol>
            </Level>
            """);
        string after = Change(file.Replace("-1,", ""), "<wormsBlockY>0,0<", "<wormsBlockY>1,0<");

        Assert.Equal(after, Read(after).WriteOver(file));
    }

    [Fact]
    public void A_level_that_could_not_be_read_again_is_not_written()
    {
        var level = Read(SampleLevels.Plain);
        Assert.Throws<LevelDocumentException>(() => (level with { Limits = level.Limits with { Limit = 0 } }).Write());
    }

    [Fact]
    public void Whatever_the_damage_reading_gives_a_level_or_a_clear_error()
    {
        const string Pieces = "<>/,;0123456789-aA_@\n\0é";
        var chance = new Random(7);
        int levels = 0;
        for (int i = 0; i < 400; i++)
        {
            var text = new System.Text.StringBuilder(SampleLevels.Everything);
            for (int hits = chance.Next(1, 4); hits > 0; hits--)
            {
                int at = chance.Next(text.Length - 40);
                switch (chance.Next(6))
                {
                    case 0:
                        text.Remove(at, chance.Next(1, 40));
                        break;
                    case 1:
                        text[at] = Pieces[chance.Next(Pieces.Length)];
                        break;
                    default:
                        while (!char.IsAsciiDigit(text[at]))
                            at = (at + 1) % text.Length;
                        text[at] = (char)chance.Next('0', '9' + 1);
                        break;
                }
            }
            try
            {
                string written = Read(text.ToString()).Write();
                Assert.Equal(written, Read(written).Write());
                levels++;
            }
            catch (LevelDocumentException error)
            {
                Assert.True(error.Line > 0, error.Message);
            }
        }
        Assert.InRange(levels, 60, 340);
    }

    [Fact]
    public void A_board_can_be_drawn()
    {
        var level = LevelDocument.FromText("""
            1 2 ?
            . # 14:8
            """);
        Assert.Equal([new(46, 1), new(46, 2), new(46, 0)], level.Grid.Cells[0]);
        Assert.Equal([new(47, 0), new(0, 0), new(14, 8)], level.Grid.Cells[1]);
        Assert.Equal(level.Grid.Cells, Read(level.Write()).Grid.Cells);
    }

    private static LevelDocument Read(string text) => LevelDocument.Read(text, "Level-1.xml");

    private static string Change(string text, string old, string replacement)
    {
        int at = text.IndexOf(old, StringComparison.Ordinal);
        Assert.True(at >= 0, $"{old} is not in the sample");
        return text[..at] + replacement + text[(at + old.Length)..];
    }
}
