using Tundrelle.Game.Board.Motion.Gestures;
using Tundrelle.Game.Profile;

namespace Tundrelle.Game.Board.Powers;

/// <summary>Takes one candy or one layer off a cell. The rest of its move scores five times as much.</summary>
internal sealed class HammerPower(GamePlay board) : AimedPower(board, PowerId.Hammer)
{
    private const int Score = 2000;
    private const float SwingSeconds = 0.4f;

    /// <summary>The part of the sound before its knock.</summary>
    private const float WhooshSeconds = 0.17f;

    /// <summary>From the blow until a struck candy goes.</summary>
    private const float ScoopSeconds = 0.3f;

    public override float? HoldSeconds => 0;

    /// <summary>A water drop wiggles too, although the hammer refuses it in an open cell.</summary>
    public override bool Wiggles(BlockManager cell)
        => cell is { _BlockType.IsPlayable: true, _Candy: { } candy } && (candy.Kind == CandyKind.WaterDrop || !candy.Kind.Has(Trait.HammerProof));

    public override bool Accepts(BlockManager cell)
    {
        var code = cell._BlockType;
        if (cell._Candy is not { } candy)
        {
            // Without a candy, jelly is out of reach, but where a walnut has just gone the cell still counts as filled.
            bool hasOpenJelly = code is { IsPlayable: true, JellyLayers: > 0 } && code.Emptied != code;
            return code.IsBlocker || code.IsWired || hasOpenJelly;
        }
        // Any cover takes the hammer, but not a tray: there the candy decides, as it does in an open cell.
        bool hitsCover = !code.IsPlayable && code != CellCode.Tray;
        return hitsCover || !candy.Kind.Has(Trait.HammerProof);
    }

    public override IEnumerator<Wait> Strike(BlockManager cell)
    {
        Record(UpdatedLevelDataField.ScoopPower);
        Board.AddScore(Score);
        Board.Turn.PowerMultiplier = Multiplier;
        Board.SpawnView("Prefabs/GamePlay/scoop_animation", cell._Block);
        Board.PlayClip(GamePlaySounds.scoopPower, SwingSeconds - WhooshSeconds);
        yield return Wait.Seconds(SwingSeconds);

        Board.SpawnEffect("scoop hammer", cell._Block.Position with { Z = -4 });
        if (cell._BlockType.IsPlayable || cell._BlockType.IsCloud)
        {
            Board.Work.LookAgain(cell);
            if (cell._Candy is { } candy)
            {
                Board.Motion.Play(candy, new Squeeze(ScoopSeconds));
                yield return Wait.Seconds(ScoopSeconds);
            }
            Board.addToMatchedBlock([cell], checkForAdjacent: false, isFromHammer: true);
        }
        Board.DowngradeBlockEnergy(cell, checkForAdjacent: false, fromSwap: false, isFromHammer: true);
    }
}
