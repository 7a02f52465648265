using System.Text;
using Tundrelle.Engine;
using Tundrelle.Engine.Storage;
using Tundrelle.Game;
using Tundrelle.Game.Editor;
using Tundrelle.Game.Editor.Controls;
using Tundrelle.Game.Services.Settings;

namespace Tundrelle.Play.Damage;

/// <summary>The level editor refuses a damaged file with a message, or opens it, and whatever it saves can be played.</summary>
internal static class DamagedDraft
{
    private const int Passes = 45;
    private const int PassesPerSave = 20;
    private const int Rarity = 20;

    private static readonly LevelName s_name = LevelName.Parse("damaged")!;

    /// <returns>What went wrong, or null.</returns>
    public static string? Try(ulong seed)
    {
        var (chance, folder) = (new Chance(seed), new MemoryStore());
        string text = new Spoiler(chance).Spoil(DamagedLevel.AnyText(chance));
        folder.Write(s_name.FileName, Encoding.UTF8.GetBytes(text));
        var world = new World(new WorldOptions { Seed = seed, Content = ShippedContent.All, Store = folder, WindowSize = new(1280, 720) });
        string? fault = null;
        world.Log.Sink = entry => fault ??= entry.StartsWith("error", StringComparison.Ordinal) ? entry : null;
        KeyManager.Initialize("{}");
        GameStart.Begin(world, new StartOptions { Editor = s_name.Text });
        Edit(world, new RandomDesigner(world, chance));
        fault ??= DamagedLevel.Play(Encoding.UTF8.GetString(folder.Read(s_name.FileName)!), seed);
        return fault is null ? null : $"in the editor, {fault}\n{DamagedLevel.Save(seed, text)}";
    }

    /// <summary>Looks into every window, then changes anything and saves, until the designer leaves for the game.</summary>
    private static void Edit(World world, RandomDesigner designer)
    {
        designer.Pass();
        if (world.FindComponent<GameEditor>() is not { Question: null } editor)
            return;
        foreach (var window in editor.Windows)
        {
            editor.Show(window.Title);
            designer.Pass();
        }
        editor.Save();
        designer.Rarity = Rarity;
        for (int pass = 1; pass <= Passes && GuiScreen.AnyIn(world); pass++)
        {
            designer.Pass();
            if (pass % PassesPerSave == 0 && GuiScreen.AnyIn(world))
                editor.Save();
        }
        world.Run(1);
    }
}
