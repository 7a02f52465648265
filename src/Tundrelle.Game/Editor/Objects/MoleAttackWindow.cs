using Tundrelle.Game.Editor.Lists;

namespace Tundrelle.Game.Editor.Objects;

/// <summary>The mole turns cells into obstacles.</summary>
public sealed class MoleAttackWindow() : AttackWindow(BossKind.Mole, intervalLength: 3)
{
    private const int Kinds = 29;

    public override IEnumerable<string> Elements => ["BossAttackInterval", "bossAttacksList", "ColorToDisplayForBoss", "rocket"];

    protected override WeightedList Attacks
        => field ??= new(this, AttacksName, [.. ListRows.Spaces.Take(Kinds)], AttackChances) { Switch = AttacksSwitch, MayBeEmpty = true };
}
