using System.Text.RegularExpressions;
using System.Xml.Linq;

namespace Tundrelle.Levels.Composing;

/// <summary>Turns a recipe into a level file, without chance and without playing.</summary>
public sealed partial class LevelComposer
{
    /// <summary>The attribute of a composed file that names its outline and parts. The game ignores it.</summary>
    public const string Origin = "layout";

    /// <summary>Statements take effect in this order, wherever they are written: goals count what the others have placed.</summary>
    private static readonly string[] s_order = ["colors", "timed", "=", "teleport", "drop", "goal", "attack", "hazards", "set"];

    private readonly Recipe _recipe;
    private readonly Sketch _sketch;

    private LevelComposer(Recipe recipe) => (_recipe, _sketch) = (recipe, new Sketch(recipe.Filling.Layout, recipe));

    /// <exception cref="SourceException">A statement of the filling is wrong.</exception>
    public static XElement Compose(Recipe recipe) => new LevelComposer(recipe).Compose();

    /// <summary>The goals as the layout writes them, at the recipe's size.</summary>
    public static IEnumerable<string> GoalsOf(Recipe recipe)
        => recipe.Filling.Statements.Where(static line => VerbOf(line) == "goal").SelectMany(line => Sized(line, recipe.Size).Words[1..]);

    private static string VerbOf(SourceLine line) => line.Words.Contains("=") ? "=" : line.Words[0];

    private static SourceLine Sized(SourceLine line, int size) => line with
    {
        Text = SizedNumber().Replace(line.Text, match => $"{Math.Max(1, (line.ToNumber(match.Value[1..]) * size + 50) / 100)}"),
    };

    private XElement Compose()
    {
        var statements = _recipe.Filling.Statements.Select(line => Sized(line, _recipe.Size)).ToLookup(VerbOf);
        if (statements.FirstOrDefault(static group => !s_order.Contains(group.Key)) is { } unknown)
            throw unknown.First().Fault($"'{unknown.Key}' begins no statement");
        if (!statements.Contains("goal"))
            throw _recipe.Filling.Source.Fault($"{_recipe.Filling} has no goal");
        Picture.Paint(_sketch);
        foreach (string verb in s_order)
        {
            foreach (var line in statements[verb])
                Apply(verb, line);
            if (verb == "=")
                Pieces.Finish(_sketch);
        }
        return Write();
    }

    private void Apply(string verb, SourceLine line)
    {
        string[] words = line.Words;
        switch (verb)
        {
            case "=":
                int equals = Array.IndexOf(words, "=");
                foreach (var place in words[..equals].Select(sign => _sketch.Place(sign, line)))
                    Terms(line, equals + 1).ForEach(term => Put(place, term));
                break;
            case "teleport" when words.Length == 3:
                Ways.Teleport(_sketch, _sketch.Place(words[1], line), _sketch.Place(words[2], line), line);
                break;
            case "drop":
                foreach (var piece in Terms(line))
                {
                    Pieces.Drop(_sketch, piece, line.ToNumber(Option(line, "total"), least: 1), Option(line, "every"));
                    Pieces.RequireList(_sketch, piece);
                }
                break;
            case "goal":
                Terms(line).ForEach(goal => Goals.Ask(_sketch, goal));
                break;
            case "attack":
                Bosses.Attack(_sketch, Terms(line), Option(line, "every"));
                break;
            case "hazards":
                Bosses.SetHazards(_sketch, Terms(line));
                break;
            case "set" when words.Length == 3 && ElementPath().IsMatch(words[1]):
                _sketch.Set(words[1], words[2]);
                break;
            case "teleport" or "set":
                throw line.Fault(verb == "set" ? "write 'set ELEMENT VALUE'" : "write 'teleport ENTRIES EXITS' with two places");
        }
    }

    private void Put(List<Cell> place, Term term)
    {
        if (term.Name == "jelly")
            place.ForEach(cell => cell.Jelly = term.Number(1, most: 2));
        else if (term.Name == "empty")
            place.ForEach(static cell => cell.IsEmpty = true);
        else if (Cell.Covers.TryGetValue(term.Name, out int layers))
            place.ForEach(cell => (cell.Cover, cell.CoverLayers) = (term.Name, term.Number(1, layers)));
        else if (PieceKind.All.ContainsKey(term.Name))
            place.ForEach(cell => Pieces.Put(_sketch, cell, term));
        else if (!LargeObjects.TryPut(_sketch, place, term) && !Ways.TryPut(_sketch, place, term))
            throw term.Fault("is nothing that a place can hold");
    }

    private List<Term> Terms(SourceLine line, int from = 1)
        => [.. line.Words[from..].Where(static word => !word.Contains('=')).Select(word => new Term(word, line, _sketch.Palette))];

    private static string Option(SourceLine line, string name)
        => line.Words.FirstOrDefault(word => word.StartsWith(name + '=', StringComparison.Ordinal))?[(name.Length + 1)..]
            ?? throw line.Fault($"{line.Words[0]} needs {name}=N");

    private XElement Write()
    {
        bool isTimed = _recipe.Filling.IsTimed;
        if ((_sketch.Get("SwipeRow") ?? _sketch.Get("SwipeCol")) is not null)
            _sketch.SetUsual($"SwipeMode={(isTimed ? 1 : 0)}");
        _sketch.SetEvenChances("ColorToDisplay/ColorNo", "ColorToDisplay/ColorProb", [.. _sketch.Palette.Order()]);
        _sketch.Root.AddFirst(
            new XElement("Block", _sketch.Rows.Select(static row => new XElement("BlockTag", string.Join(',', row.Select(static cell => cell.Code))))),
            new XElement("Candy", _sketch.Rows.Select(static row => new XElement("CandyTag", string.Join(',', row.Select(Pieces.CandyOf))))),
            new XElement("NoOfColors", _sketch.Palette.Count),
            new XElement("Mode", isTimed ? "Time" : "Moves"),
            new XElement(isTimed ? "TotalTime" : "NoOfMoves", _recipe.Limit),
            new XElement("Star", string.Join(',', _recipe.Stars)),
            new XElement("Objectives", string.Join(',', _sketch.Objectives)));
        _sketch.Root.SetAttributeValue(Origin, _recipe.Filling.ToString());
        return _sketch.Root;
    }

    [GeneratedRegex("~[0-9]+")]
    private static partial Regex SizedNumber();

    [GeneratedRegex("^[A-Za-z][A-Za-z0-9]*(/[A-Za-z][A-Za-z0-9]*)?$")]
    private static partial Regex ElementPath();
}
