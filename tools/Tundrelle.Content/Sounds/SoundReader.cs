namespace Tundrelle.Content.Sounds;

/// <summary>
/// Reads descriptions of sounds. Instruments come first, whatever file they are in, and may use those
/// above them; sounds and music use them all. Faults are reported and counted, and reading goes on.
/// </summary>
internal sealed class SoundReader
{
    private readonly Dictionary<string, Instrument> _instruments = [];
    private readonly Dictionary<string, Recipe> _recipes = [];

    public int Faults { get; private set; }

    public IReadOnlyCollection<Recipe> Recipes => _recipes.Values;

    public void Read(IEnumerable<string> files)
    {
        var blocks = files.SelectMany(file => Blocks(SourceLine.ReadAll(file))).ToList();
        foreach (var block in blocks.Where(block => block[0].Words[0] == "instrument"))
            Try(block[0], () => ReadInstrument(block));
        foreach (var block in blocks.Where(block => block[0].Words[0] != "instrument"))
            Try(block[0], () => ReadSound(block));
    }

    /// <summary>A line at the margin begins a block; indented lines belong to it.</summary>
    private static IEnumerable<List<SourceLine>> Blocks(IEnumerable<SourceLine> lines)
    {
        List<SourceLine>? block = null;
        foreach (var line in lines)
        {
            if (block is not null && line.IsIndented)
            {
                block.Add(line);
                continue;
            }
            if (block is not null)
                yield return block;
            block = [line];
        }
        if (block is not null)
            yield return block;
    }

    private void Try(SourceLine line, Action read)
    {
        try
        {
            read();
        }
        catch (FormatException fault)
        {
            line.Report(fault.Message);
            Faults++;
        }
    }

    private void ReadInstrument(List<SourceLine> block)
    {
        if (block[0].Words is not [_, var name])
            throw new FormatException("expected: instrument NAME");
        var parts = new List<Part>();
        foreach (var line in block.Skip(1))
            Try(line, () => parts.Add(PartReader.Read(line.Words, _instruments)));
        if (!_instruments.TryAdd(name, new Instrument(parts, TextOf(block))))
            throw new FormatException($"there are two instruments '{name}'");
    }

    private void ReadSound(List<SourceLine> block)
    {
        var reader = block[0].Words switch
        {
            ["sound", _, _, _] => new RecipeReader(block[0], _instruments),
            ["music", _] => (IBlockReader)new ScoreReader(block[0], _instruments),
            _ => throw new FormatException("expected: instrument NAME, sound NAME FAMILY KIND, or music NAME"),
        };
        int faults = Faults;
        foreach (var line in block.Skip(1))
            Try(line, () => reader.Read(line));
        if (Faults > faults)
            return;
        foreach (var recipe in reader.Finish(TextOf(block)))
        {
            if (!_recipes.TryAdd(recipe.Name.ToUpperInvariant(), recipe))
                throw new FormatException($"there are two sounds '{recipe.Name}'");
        }
    }

    /// <summary>The lines with the text of every instrument that they use.</summary>
    private string TextOf(List<SourceLine> block) => string.Join('\n', block.Select(line =>
        line.Text + string.Concat(line.Words.Where(_instruments.ContainsKey).Select(word => $" ({_instruments[word].Text})"))));
}

/// <summary>Takes the indented lines of a block and makes the sounds that it describes.</summary>
internal interface IBlockReader
{
    void Read(SourceLine line);

    IEnumerable<Recipe> Finish(string text);
}
