using Tundrelle.Game.Board.Boosters;
using Tundrelle.Game.Board.Powers;
using Tundrelle.Game.Profile;

namespace Tundrelle.Game.Board.Elements.Tray;

/// <summary>The player's power that rains three drops into a tray.</summary>
internal sealed class FillTrayPower(TrayElement trays) : AimedPower(trays.Board, PowerId.FillTray), IComboPower
{
    private const int Score = 2500;
    private const float RestSeconds = 0.2f;

    public override bool IsAvailable => trays.flowerContainer.Any();

    public override bool Accepts(BlockManager cell) => trays.flowerContainer.Contains(cell.Cover);

    public override IEnumerator<Wait> Strike(BlockManager cell)
    {
        Record(UpdatedLevelDataField.GlacierMaker);
        Board.AddScore(Score);
        yield return Board.Start(trays.FillByPower(cell));
        yield return Wait.Seconds(RestSeconds);
    }

    /// <summary>Stays with one tray, unless that lacked exactly one compartment.</summary>
    public IEnumerator<Wait> StrikeUnaimed(int times)
    {
        var open = Board.Cells.Select(static cell => cell.Cover).OfType<TrayCover>().ToList();
        Board.World.Rules.Shuffle(open);
        for (int fill = 0; fill < times && open is [var tray, ..]; fill++)
        {
            if (tray.Needed == TrayCover.Quarter)
                open.RemoveAt(0);
            yield return Board.Start(Board.OnFillTrayPower(tray.Cell));
            yield return Wait.Seconds(1);
        }
    }
}
