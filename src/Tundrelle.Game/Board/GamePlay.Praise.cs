using Tundrelle.Engine.Routines;
using Tundrelle.Engine.Ui;

namespace Tundrelle.Game.Board;

public sealed partial class GamePlay
{
    private static readonly (string Word, string Effect, string Sound)[] s_praise =
    [
        ("Sweet", "sweet", GamePlaySounds.sweetSound),
        ("Yummy", "yummy", GamePlaySounds.yummySound),
        ("Delicious", "delicious", GamePlaySounds.deliciousSound),
    ];

    /// <summary>Praises a long cascade, in large letters and aloud.</summary>
    /// <param name="id">From 1 to 3, the largest last.</param>
    public IEnumerator<Wait> showSatisfaction(int id)
    {
        if (World.IsHeadless)
            yield break;
        var (word, effect, sound) = s_praise[id - 1];
        var text = World.Spawn($"Prefabs/UIScreeens/{word}", World.FindComponent<Canvas>()?.Object);
        SpawnEffect("Texts", text.Position);
        SpawnEffect(effect, text.Position);
        yield return Wait.Seconds(0.5f);
        PlayClip(GamePlaySounds.textSplashSound);
        PlayClip(sound);
        yield return Wait.Seconds(2);
        text.Destroy();
    }
}
