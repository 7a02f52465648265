namespace Tundrelle.Game.Board.Boosters;

/// <summary>An element's own power that the power combo sets off several times, on cells that the power chooses itself.</summary>
internal interface IComboPower
{
    IEnumerator<Wait> StrikeUnaimed(int times);
}
