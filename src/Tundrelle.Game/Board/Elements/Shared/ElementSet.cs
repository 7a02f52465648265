using Tundrelle.Game.Board.Powers;
using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Board.Elements;

/// <summary>The elements that one board has met so far.</summary>
public sealed class ElementSet(GamePlay board)
{
    private readonly Element?[] _byIndex = new Element?[Catalogue.All.Count];

    /// <summary>In the order in which they came. Replaced, never changed, so one may join during a loop.</summary>
    public Element[] Present { get; private set; } = [];

    public bool Any => Present.Length > 0;

    /// <summary>The level's boss, or null. Of two, only the first fights.</summary>
    public IRocketTarget? Boss => (IRocketTarget?)Array.Find(Present, static element => element is IRocketTarget);

    public float HintDelay => Any ? Present.Max(static element => element.HintDelay) : 0;

    /// <summary>The board's element of that type; it joins the board if it was not there.</summary>
    public T Get<T>() where T : Element => (T)Get(Catalogue.Of<T>.Index);

    /// <summary>The board's element of that type, or null when the board has not met it.</summary>
    public T? Find<T>() where T : Element => (T?)_byIndex[Catalogue.Of<T>.Index];

    public bool Wants(int color)
    {
        foreach (var element in Present)
        {
            if (element.Wants(color))
                return true;
        }
        return false;
    }

    /// <summary>The element to which removed candies of a colour fly, if there is one.</summary>
    public Element? Attracting(int color)
    {
        foreach (var element in Present)
        {
            if (element.Attracts(color))
                return element;
        }
        return null;
    }

    internal Element? Find(int index) => _byIndex[index];

    internal Element Get(int index)
    {
        if (_byIndex[index] is { } present)
            return present;
        var element = (Element)Activator.CreateInstance(Catalogue.All[index].GetType())!;
        element.Board = board;
        _byIndex[index] = element;
        Present = [.. Present, element];
        element.Begin();
        return element;
    }

    internal void Read(LevelDocument level)
    {
        foreach (int index in Catalogue.In(level))
            Get(index);
    }

    /// <summary>Runs the stages of the present elements that need no waiting.</summary>
    internal void Do<TArgument>(Stage<TArgument>[] stages, TArgument argument)
    {
        if (!Any)
            return;
        foreach (var stage in stages)
        {
            if (_byIndex[stage.Element] is { } element)
                stage.Run(element, argument);
        }
    }
}
