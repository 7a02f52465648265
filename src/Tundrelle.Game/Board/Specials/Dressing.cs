using Tundrelle.Game.Board.Effects;
using Tundrelle.Game.Board.Elements;
using Tundrelle.Game.Board.Match;
using Tundrelle.Game.Board.Motion.Gestures;

namespace Tundrelle.Game.Board.Specials;

/// <summary>Turns the candy on a cell into a special of any kind.</summary>
internal sealed class Dressing(GamePlay board)
{
    /// <summary>What a new special starts with.</summary>
    private readonly record struct Dress(CandyKind Kind, CandyLook Look, int Score, string? Sound);

    private static Dress? Of(SpecialType type) => type switch
    {
        SpecialType.StripeUp => new(CandyKind.StripeUp, CandyLook.None, 150, GamePlaySounds.StripePowerGenerateClip),
        SpecialType.StripeSide => new(CandyKind.StripeSide, CandyLook.None, 150, GamePlaySounds.StripePowerGenerateClip),
        SpecialType.Wrapped => new(CandyKind.Wrapped, CandyLook.None, 300, GamePlaySounds.WrapperPowerGenerateClip),
        SpecialType.ColorBomb => new(CandyKind.ColorBomb, CandyLook.Chocolate, 500, GamePlaySounds.ChocolatePowerGenerateClip),
        SpecialType.Plus => new(CandyKind.Plus, CandyLook.None, 350, GamePlaySounds.WrapperPowerGenerateClip),
        SpecialType.PlusPower => new(CandyKind.PlusPower, CandyLook.None, 150, GamePlaySounds.WrapperPowerGenerateClip),
        SpecialType.FreezeBlast => new(CandyKind.FreezeBlast, CandyLook.FreezeBlast, 150, GamePlaySounds.WrapperPowerGenerateClip),
        SpecialType.Special => new(CandyKind.Special, CandyLook.Special, 0, null),
        _ => null,
    };

    public IEnumerator<Wait> Run(BlockManager cell, SpecialType type, bool fromMatch, bool byMove, int color, bool afterFlight, bool silent)
    {
        if (fromMatch)
        {
            board.UpdateCandyCounter(cell, increase: true);
            board.UpdateNewCandyCounter(cell);
        }
        if (cell._Candy is not { } candy)
            yield break;
        if (color != 0)
            board.changeCandyColor(candy, color > 0 ? color : board.World.Rules.Pick(board.Session.ColorComb));
        if (candy.Kind.Has(Trait.StaysPlain))
            yield break;
        candy.Count = 0;
        if (fromMatch)
        {
            board.Pass.GetEntireLineBlockList.Clear();
            board.DowngradeBlockEnergy(cell, checkForAdjacent: true, fromSwap: true, fromSwipe: byMove);
        }
        if (afterFlight)
            yield return Wait.Seconds(0.2f);
        if (type == SpecialType.ColorBomb && byMove)
            board.World.Preferences.SetInt("RainbowMadeBySwipe", 1);
        if (Of(type) is { } dress)
            Put(cell, candy, dress, fromMatch, isShown: byMove, isHeard: !silent);
        else
            Sequence.MakePrize(board, candy, type);
        if (fromMatch && byMove && !BonusArea.Holds(board, cell))
            LevelEvents.Current.OnBlastScored(board, cell, BlastPoints(type));
    }

    private static float BlastPoints(SpecialType type) => type switch
    {
        SpecialType.StripeUp or SpecialType.StripeSide => 1,
        SpecialType.Plus => 1.5f,
        SpecialType.Wrapped => 2,
        SpecialType.ColorBomb => 2.5f,
        _ => 0,
    };

    private void Put(BlockManager cell, Candy candy, Dress dress, bool fromMatch, bool isShown, bool isHeard)
    {
        if (candy.Piece?.OnSpecial(dress.Kind) == false)
            candy.Undress();
        candy.Kind = dress.Kind;
        if (candy.Piece is null || dress.Look != CandyLook.None)
            candy.Look = dress.Look;
        candy.ShowsColor = false;
        candy.ShowPicture();
        if (dress.Kind == CandyKind.ColorBomb)
            board.Get<IdleSpecials>()?.AddGlitter(candy);
        board.AddScore(dress.Score);
        if (dress.Kind == CandyKind.Plus)
            board.Turn.generateSquareMatch = false;
        if (isShown)
            board.Effects.NewSpecial(cell, candy);
        if (isShown || fromMatch)
            board.Motion.Play(candy, new Birth(isShown ? 0 : BoardEffects.GatherSeconds));
        if (isHeard && dress.Sound is { } sound && !board.Pass.powerGenerated)
        {
            board.Pass.powerGenerated = true;
            board.PlayClip(sound);
        }
    }
}
