using Tundrelle.Engine.Binding;
using Tundrelle.Engine.Ui;

namespace Tundrelle.Game.Board;

/// <summary>Praise words and notices over the board.</summary>
public sealed partial class GamePlay
{
    private static readonly (string Word, string Effect, string Sound)[] s_praise =
    [
        ("Prefabs/UIScreeens/Sweet", "sweet", GamePlaySounds.sweetSound),
        ("Prefabs/UIScreeens/Yummy", "yummy", GamePlaySounds.yummySound),
        ("Prefabs/UIScreeens/Delicious", "delicious", GamePlaySounds.deliciousSound),
    ];

    private SceneObject? Word { get => field.Live(); set; }

    /// <summary>The level may be left while a word shows, and the window opens again with the next level.</summary>
    protected override void OnDestroy() => Word?.Destroy();

    /// <summary>Shows and speaks a praise word for a long cascade.</summary>
    /// <param name="id">From 1 to 3, the largest last; any other shows nothing.</param>
    public IEnumerator<Wait> showSatisfaction(int id)
    {
        if (id < 1 || id > s_praise.Length)
            yield break;
        var (word, effect, sound) = s_praise[id - 1];
        if (ShowWord(word, effect) is not { } text)
            yield break;
        yield return Wait.Seconds(0.5f);
        PlayClip(GamePlaySounds.textSplashSound);
        PlayClip(sound);
        yield return Wait.Seconds(2);
        text.Destroy();
    }

    /// <summary>Shows a word with sparks around it, in place of the last one. The caller destroys it. Null in a headless world.</summary>
    internal SceneObject? ShowWord([NamesContent(ContentKind.Template)] string word, string effect)
    {
        if (World.IsHeadless)
            return null;
        Word?.Destroy();
        var text = Word = World.Spawn(word, Hud.Window);
        foreach (var sparks in (SceneObject?[])[SpawnEffect("Texts", text.Position), SpawnEffect(effect, text.Position)])
            sparks?.LocalScale *= text.LocalScale.X;
        return text;
    }
}
