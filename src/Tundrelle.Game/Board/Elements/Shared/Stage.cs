namespace Tundrelle.Game.Board.Elements;

/// <summary>One entry of a list in <see cref="Sequence"/>: what an element, or the board itself, does at that point.</summary>
/// <param name="Element">Its position in the <see cref="Catalogue"/>; -1 for the board.</param>
/// <param name="Run">Gives a routine to wait for, or null.</param>
internal sealed record Stage(int Element, Func<GamePlay, IEnumerator<Wait>?> Run)
{
    public bool IsFor(GamePlay board) => Element < 0 || board.Elements.Find(Element) is not null;
}

/// <summary>An entry that is given something and never waits.</summary>
internal sealed record Stage<TArgument>(int Element, Action<Element, TArgument> Run);

/// <summary>A candy that is counted, as the collectors get it.</summary>
/// <param name="Units">How many candies of its colour it counts as.</param>
public readonly record struct Meal(BlockManager Cell, Candy Candy, int Units);
