namespace Tundrelle.Game.Board.Elements.PositiveArea;

/// <summary>The glittering tiles of the positive areas, and the glow that runs over them now and then.</summary>
internal sealed class PositiveAreaView : Decoration
{
    private const float RestSeconds = 10;

    public void Show(GamePlay board)
    {
        foreach (var cell in board.Rules.positiveAreas.SelectMany(static area => area).Where(static cell => cell._BlockType.HasGround).Distinct())
            World.Spawn("Prefabs/GamePlay/positive_glitters", cell._Block);
        Start(Blink(board));
    }

    private static IEnumerator<Wait> Blink(GamePlay board)
    {
        while (true)
        {
            yield return Wait.Seconds(RestSeconds);
            yield return Wait.Seconds(board.blinkPositiveArea(togather: false));
        }
    }
}
