using Tundrelle.Game.Profile;

namespace Tundrelle.Game.Board.Powers;

/// <summary>A power that its button arms and a tap on the board sets off. <see cref="PlayerPowers"/> runs what they all share.</summary>
public abstract class AimedPower(GamePlay board, int id)
{
    /// <summary>The factor on all scores in the move of a hammer or a swap.</summary>
    protected const int Multiplier = 5;

    /// <summary>One of <see cref="PowerId"/>.</summary>
    public int Id => id;

    /// <summary>May its button arm it or offer more of it? If not, a press does nothing at all.</summary>
    public virtual bool IsAvailable => true;

    /// <summary>May a lesson arm it on this board?</summary>
    public virtual bool CanBeTaught => true;

    /// <summary>It has acted on a first tap and waits for another; it can no longer be disarmed.</summary>
    public virtual bool IsCommitted => false;

    /// <summary>Seconds for which it counts as in use after its move has ended. Null: only until the board begins to settle.</summary>
    public virtual float? HoldSeconds => 1;

    protected GamePlay Board => board;

    /// <summary>Does what stands on the cell wiggle while the power is armed?</summary>
    public virtual bool Wiggles(BlockManager cell) => Accepts(cell);

    public abstract bool Accepts(BlockManager cell);

    /// <summary>Takes an accepted tap. False when the power needs a further one.</summary>
    public virtual bool Pick(BlockManager cell) => true;

    /// <summary>The effect, with the input gate closed. The board settles afterwards.</summary>
    public abstract IEnumerator<Wait> Strike(BlockManager cell);

    /// <summary>Lets go of what was picked: the level has ended while it was armed.</summary>
    public virtual void Abandon() { }

    protected static bool Holds(BlockManager cell, Trait trait)
        => cell is { _BlockType.IsPlayable: true, _Candy: { } candy } && candy.Kind.Has(trait);

    protected static bool Holds(BlockManager cell, params ReadOnlySpan<CandyKind> kinds)
    {
        if (cell is not { _BlockType.IsPlayable: true, _Candy: { } candy })
            return false;
        foreach (var kind in kinds)
        {
            if (candy.Kind == kind)
                return true;
        }
        return false;
    }

    /// <summary>Counts a use in the level's record. Call it before the effect: a win makes the next level's record the current one.</summary>
    protected static void Record(UpdatedLevelDataField field) => UserProfile.instance?.UpdateLevelField(field, 1);
}
