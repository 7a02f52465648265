using Tundrelle.Game.Board.Cells;
using Tundrelle.Game.Board.Powers;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Profile.Records;

namespace Tundrelle.Game.Board.Elements.Tray;

/// <summary>The player's power that rains three drops into a tray.</summary>
internal sealed class FillTrayPower(TrayElement trays) : AimedPower(trays.Board, PowerId.FillTray)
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
}
