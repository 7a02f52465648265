namespace Tundrelle.Game.Board.Elements.Mystery;

/// <summary>Which of the level's lists a surprise is drawn from.</summary>
public enum SurpriseKind
{
    NegativeBug = 0,
    PositiveBug = 1,
    Mystery = 4,
}
