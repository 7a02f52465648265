using Tundrelle.Engine.Animation;
using Tundrelle.Game.Board.Elements.Shared.Bosses;
using Tundrelle.Game.Ui.Audio;

namespace Tundrelle.Game.Tutorials.Story;

/// <summary>What the characters of each step do. Between their clips they return to the one that they started with.</summary>
public sealed partial class StorySteps
{
    private const float ActDelay = 1;
    private const float PassSeconds = 5;
    private const float ShakeSeconds = 0.5f;

    /// <summary>In canvas units; the page is that much larger than the window.</summary>
    private static readonly Vector3 s_shake = new(15, 15, 0);

    public Skeleton? Girl { get => field.Live(); set; }

    /// <summary>The panda, the mole or the yeti.</summary>
    public Skeleton? Guest { get => field.Live(); set; }

    private IEnumerator<Wait> Act()
    {
        RestBetweenClips(Girl);
        RestBetweenClips(Guest);
        if (storystepnumber == 7)
        {
            Start(JumpIn());
            yield break;
        }
        yield return Wait.Seconds(ActDelay);
        switch (storystepnumber)
        {
            case 2:
                Start(Repeat(Girl, "Girl_Extreme_Happy"));
                break;
            case 4:
                Girl?.Play("Girl_Sad", loops: true);
                break;
            case 5:
                Start(CheerTogether());
                break;
            case 6:
                Object.PlaySound(MoleAudio._mole_hahaha);
                Start(Repeat(Guest, "Story_Step-6"));
                break;
        }
    }

    private static void RestBetweenClips(Skeleton? character) => character?.Completed += clip =>
    {
        if (clip != character.StartClip && clip != "Girl_Sad")
            character.Play(character.StartClip, loops: true);
    };

    private static IEnumerator<Wait> Repeat(Skeleton? character, string clip)
    {
        while (true)
        {
            character?.Play(clip);
            yield return Wait.Seconds(PassSeconds);
        }
    }

    /// <summary>The panda cheers twice in each pass; the girl joins in from the second pass on.</summary>
    private IEnumerator<Wait> CheerTogether()
    {
        for (bool doAnim = false; ; doAnim = true)
        {
            if (doAnim)
                Girl?.Play("Story_Step_3_&_5_2nd");
            yield return Wait.Seconds(1);
            Guest?.Play("panda_Extreme_Happy");
            yield return Wait.Seconds(1);
            Guest?.Play("panda_Extreme_Happy");
            yield return Wait.Seconds(PassSeconds - 2);
        }
    }

    private IEnumerator<Wait> JumpIn()
    {
        yield return Wait.Seconds(0.01f);
        Guest?.Play("Yeti_Story_Step_Jump");
        yield return Wait.Seconds(0.5f);
        Object.PlaySound("YetiEntryJumpSound");
        yield return Wait.Seconds(0.2f);
        Object.Find("MainContent")?.ShakePosition(s_shake, ShakeSeconds);
        Girl?.Play("Girl_Afraid");
        yield return Wait.Seconds(0.4f);
        Object.PlaySound("YetiHmmmSound");
    }
}
