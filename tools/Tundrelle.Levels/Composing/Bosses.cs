namespace Tundrelle.Levels.Composing;

/// <summary>Writes the mole, the yeti and the hazards that they and some pieces leave.</summary>
internal static class Bosses
{
    private const int Damage = 2;

    private static readonly string[] s_snowballs = ["cross", "row", "column"];

    public static void Ask(Sketch sketch, Term boss)
    {
        bool isMole = boss.Name == "mole";
        sketch.Ask(isMole ? Objective.Mole : Objective.Yeti);
        if (boss.Name == "small-yeti")
        {
            sketch.SetUsual($"BossAttackInterval2=1,5 bossHealthCount2=1 boss2AttacksList=3 boss2AttacksListProb={boss.RequiredNumber()} smallYetiMoveCount=4");
            return;
        }
        string suffix = isMole ? "" : "2";
        sketch.Set("bossHealthCount" + suffix, boss.RequiredNumber());
        foreach (int color in boss.Colors.Count > 0 ? boss.Colors : throw boss.Fault($"needs the colours that hurt him, as in {boss.Name}@12:200"))
        {
            sketch.Add($"ColorToDisplayForBoss{suffix}/ColorNoForBoss{suffix}", color);
            sketch.Add($"ColorToDisplayForBoss{suffix}/ColorProbForBoss{suffix}", Damage);
        }
        sketch.SetUsual(isMole ? "BossAttackInterval=3 bossAttacksList=6 bossAttacksListProb=100" : "BossAttackInterval2=3");
    }

    /// <param name="every">The moves after which the boss throws, as level files write them.</param>
    public static void Attack(Sketch sketch, List<Term> attacks, string every)
    {
        bool isMole = sketch.Objectives[(int)Objective.Mole];
        sketch.Set(isMole ? "BossAttackInterval" : "BossAttackInterval2", every.Replace('/', ','));
        if (attacks.Count == 0)
            return;
        string list = isMole ? "bossAttacksList" : "boss2AttacksList";
        sketch.SetEvenChances(list, list + "Prob", attacks.ConvertAll<int>(isMole ? Hazard : Snowball));
    }

    /// <summary>Sets what the mysteries and counters of the level turn into.</summary>
    public static void SetHazards(Sketch sketch, List<Term> hazards)
    {
        foreach (string list in ((string[])["negMysterySurprise", "NegBugSurprise"]).Where(list => sketch.Get(list) is not null))
            sketch.SetEvenChances(list, list + "Prob", hazards.ConvertAll(Hazard));
    }

    private static int Snowball(Term attack)
        => Array.IndexOf(s_snowballs, attack.Name) is >= 0 and var kind ? kind : throw attack.Fault("is no snowball: cross, row or column");

    /// <summary>The number of a hazard in level files, which counts walnuts, jelly and balloons down by their layers; see elements/covers.md.</summary>
    private static int Hazard(Term hazard) => hazard.Name switch
    {
        "walnut" => 9 - 3 * hazard.Number(1, most: 2),
        "wire" => 15,
        "jelly" => 18 - hazard.Number(1, most: 2),
        "licorice" => 20,
        "thick-licorice" => 28,
        "balloon" => 27 - hazard.Number(1, most: 6),
        "wafer" => 31,
        _ => throw hazard.Fault("is no hazard"),
    };
}
