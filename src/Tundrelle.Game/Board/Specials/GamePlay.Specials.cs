using Tundrelle.Game.Board.Effects;
using Tundrelle.Game.Board.Match;
using Tundrelle.Game.Board.Specials;

namespace Tundrelle.Game.Board;

/// <summary>How plain candies become specials.</summary>
public sealed partial class GamePlay
{
    private Creation Creation => field ??= new(this);

    private Dressing Dressing => field ??= new(this);

    /// <summary>Makes the special of a match. Afterwards the lists hold exactly the candies to remove.</summary>
    /// <param name="isSwipe">The player's own swap made the match.</param>
    /// <param name="isFromAnim">The candies of the match are still flying together.</param>
    public IEnumerator<Wait> AddPowerEffectToProperCandy(BlockManager blockItem, SpecialType PowerType,
        List<List<BlockManager>> MatchBlockList, bool isSwipe, bool isFromAnim = false)
        => Creation.Run(blockItem, PowerType, MatchBlockList, isSwipe, isFromAnim);

    /// <summary>Turns the candy on a cell into a special.</summary>
    /// <param name="downgrade">It comes from a match: the candy counts as collected and the cell is hit.</param>
    /// <param name="generatedByMove">Shows the special being made.</param>
    /// <param name="candyNo">A new colour; 0 keeps the old one, -1 is any of the level's.</param>
    /// <param name="isFromRederizore">The closing sequence makes it: no sound.</param>
    /// <param name="isFromAnim">Wait until the candies that fly together have arrived.</param>
    /// <param name="isFromLevelStart">It is there from the beginning: nothing is shown or heard.</param>
    public IEnumerator<Wait> AddPowerEffectToCandy(BlockManager Block, SpecialType PowerType, bool downgrade = false, bool generatedByMove = true,
        int candyNo = 0, bool isFromRederizore = false, bool isFromAnim = false, bool isFromLevelStart = false)
        => Dressing.Run(Block, PowerType, downgrade, generatedByMove && !isFromLevelStart, candyNo, isFromAnim, isFromRederizore || isFromLevelStart);

    /// <summary>Gives a candy a colour and the picture that belongs to it. Licorice stays as it is.</summary>
    public void changeCandyColor(Candy candy, int no)
    {
        if (candy.Kind == CandyKind.Licorice)
            return;
        candy.Color = no;
        candy.Look = CandyLook.None;
        candy.ShowsColor = true;
        candy.ShowPicture();
    }

    /// <summary>Gives the candy at the end of a colour bomb's trail the power that the bomb was swapped with.</summary>
    public IEnumerator<Wait> butterEndAnim(BlockManager b, SpecialType powerType)
    {
        yield return Wait.Seconds(1);
        LevelEvents.Current.OnBlastScored(this, b, points: 0.5f);
        yield return Start(AddPowerEffectToCandy(b, powerType));
        AddScore(powerType switch
        {
            SpecialType.Plus => 300,
            SpecialType.Wrapped => 500,
            _ => 250,
        });
        Pass.powerGenerated = false;
    }

    /// <summary>Flies the candies of a match together into one cell.</summary>
    public void CollectCandiesToOneBlock(List<BlockManager> MatchedBlocks, BlockManager block)
    {
        if (block._Candy is { Kind: CandyKind.Ghost } ghost)
            SpawnEffect(SeasonalEffects.GoodiesTrail, ghost.Front);
        foreach (var cell in MatchedBlocks)
        {
            Pass.collectedToOneBlocks.Add(cell);
            if (cell != block && cell._Candy is { Kind: CandyKind.Plain or CandyKind.Ghost } candy)
                Effects.FlyTogether(candy, block);
        }
    }

    /// <summary>A stripe in either direction, at random.</summary>
    internal SpecialType AnyStripe() => World.Rules.Coin() ? SpecialType.StripeUp : SpecialType.StripeSide;

    /// <summary>Shows again the candies that flew into a match but stayed, behind a wire for example.</summary>
    internal void ShowHiddenCandies()
    {
        if (World.IsHeadless)
            return;
        foreach (var cell in Cells)
        {
            if (cell is not { _BlockType.CanMatch: true, _Candy: { Kind: CandyKind.Plain or CandyKind.Ghost } candy })
                continue;
            candy.Sprite.Enabled = true;
            CountBadge.ShowWithPicture(candy);
            if (cell._BlockType.IsPlayable)
                candy.Object.LocalScale = Vector3.One;
        }
    }

    /// <summary>Hides the colours that tapped colour bombs show. They last until the end of the move.</summary>
    internal void HideBombColors()
    {
        foreach (var cell in Cells)
        {
            if (cell._Candy is { Kind: CandyKind.ColorBomb, ShowsColor: true } bomb)
            {
                bomb.ShowsColor = false;
                bomb.ShowPicture();
            }
        }
    }
}
