using Tundrelle.Engine.Storage;
using Tundrelle.Game.Cloud.Embedded;
using Tundrelle.Game.Cloud.Ports;
using Tundrelle.Game.Editor;
using Tundrelle.Game.Level.Documents;
using Tundrelle.Game.Level.Reading;
using Tundrelle.Game.Level.Sources;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Profile.Documents;
using Tundrelle.Game.Samples;
using Tundrelle.Game.Screens.Consent;
using Tundrelle.Game.Screens.Hud;
using Tundrelle.Game.Screens.LevelStart;
using Tundrelle.Game.Screens.Menu;
using Tundrelle.Game.Screens.Start;
using Tundrelle.Game.Services;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Languages;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game;

/// <summary>What a game begins with; nothing given means the game's own start.</summary>
/// <param name="Screen">A screen to show alone, with sample data.</param>
/// <param name="Level">A level to play at once.</param>
/// <param name="LevelFile">A level document to play at once.</param>
/// <param name="Language">The code of a language, such as "JA".</param>
/// <param name="Unlock">The level at which a player without progress begins.</param>
/// <param name="Demo">Sets <see cref="GameMode.IsDemo"/>.</param>
/// <param name="SkipMenu">Opens the last unlocked level at once, without consent, lives or map.</param>
public sealed record StartOptions(
    string? Screen = null, int? Level = null, string? LevelFile = null, string? Language = null, int? Unlock = null, bool Demo = false,
    bool SkipMenu = false)
{
    /// <summary>Sets <see cref="GameMode.withCreator"/> for this run.</summary>
    public bool Creator { get; init; }

    /// <summary>The name of the level to open in the editor, in creator mode.</summary>
    public string? Editor { get; init; }
}

/// <summary>What the game was asked to begin with does not exist or cannot be read.</summary>
public sealed class StartException(string message) : Exception(message);

/// <summary>Fills a new world with the game.</summary>
public static class GameStart
{
    /// <exception cref="StartException" />
    public static void Begin(World world, StartOptions options)
    {
        world.Web.IsRefused = GDPRController.HasRefused;
        GameMode.IsDemo = options.Demo;
        GameMode.withCreator |= options.Creator || options.Editor is not null;
        // A level file plays under the number 1, but is not the board that this number's lesson needs.
        Constants.showHelp &= options.LevelFile is null;
        if (options.Language is { } language)
            Speak(language);
        if (options.LevelFile is { } file)
            OpenLevel(world, options, ReadLevel(file), Path.GetFileNameWithoutExtension(file));
        else if (options.Level is { } number)
            OpenLevel(world, options, number);
        else if (options.Screen is { } screen)
            ShowAlone(world, screen, options.Unlock);
        else if (options.SkipMenu)
            OpenGame(world, options, LevelLauncher.PlayNextAlone);
        else
            OpenMenu(world, options);
    }

    /// <summary>Reads the files that grow with the player's progress in the background. Call it before <see cref="Begin"/>.</summary>
    public static void ReadAhead(World world)
    {
        PlayerDocument.ReadAhead(world, UserProfile.LevelFile);
        EmbeddedBackEnd.ReadAhead(world, Schema.Levels);
    }

    /// <summary>
    /// A store for a game beside the player's own, such as a level from a file. It begins with their settings and possessions, and keeps
    /// all changes in memory. The level records stay out: one of them would pass for that of the file, which plays under its number.
    /// </summary>
    public static IStore StoreBeside(IStore own)
    {
        // An order that is granted in it stays open, for the player's own game.
        var beside = new MemoryStore { IsSafe = false };
        beside.WriteTogether([.. own.List("").Where(static name => !HoldsRecords(name)).Select(name => new StoredFile(name, new(() => own.Read(name)!)))]);
        return beside;
    }

    private static bool HoldsRecords(string name)
        => name.StartsWith(UserProfile.LevelFile, StringComparison.Ordinal) || name.StartsWith(EmbeddedBackEnd.Folder + "/", StringComparison.Ordinal);

    private static void Speak(string code)
    {
        var languages = LocaleManager.instance;
        languages.Choose(languages.GetLocaleFromCode(code)
            ?? throw new StartException($"There is no language '{code}', only {string.Join(", ", languages.locales.Select(static l => l.languageLocale))}."));
    }

    /// <summary>Shows a template on an otherwise empty canvas, found by its path or by its name alone.</summary>
    private static void ShowAlone(World world, string name, int? unlocked)
    {
        string path = world.Content.Templates.Paths
            .FirstOrDefault(path => path.Equals(name, StringComparison.OrdinalIgnoreCase) || path.EndsWith("/" + name, StringComparison.OrdinalIgnoreCase))
            ?? throw new StartException($"There is no screen '{name}'.");
        if (unlocked is { } first)
            GiveProgress(world, first);
        SampleData.Prepare(path);
        var template = path.StartsWith(StackManager.Folder, StringComparison.OrdinalIgnoreCase)
            ? StackManager.instance.SpawnUIScreen(path[StackManager.Folder.Length..])!
            : world.Spawn(path, GameUIController.instance.UICanvas);
        if (template.Get<GamePlayUI>() is { } levelScreen)
            levelScreen.Play(SampleData.Level);
        else
            SampleData.Fill(template, path);
    }

    private static void GiveProgress(World world, int first)
    {
        CheckExists(first);
        var profile = new SceneObject(world, nameof(UserProfile)).Add<UserProfile>();
        profile.LoadLevelData();
        HeadStart.Give(profile, first);
    }

    private static LevelDocument ReadLevel(string file)
    {
        try
        {
            var level = LevelDocument.Read(File.ReadAllText(file), file);
            LevelSupport.Check(level, file);
            return level;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or LevelDocumentException)
        {
            throw new StartException(error.Message);
        }
    }

    private static void OpenLevel(World world, StartOptions options, int number)
    {
        if (!LevelFiles.HasEdited(number) && LevelFiles.CheckAndLoadLevel(number, LevelType.Regular) is null)
            throw new StartException($"There is no level {number}.");
        OpenGame(world, options, () => LevelLauncher.PlayAlone(number));
    }

    private static void OpenLevel(World world, StartOptions options, LevelDocument level, string name)
        => OpenGame(world, options, () => LevelLauncher.PlayAlone(new LoadedLevel(level, nameof(LevelType.Regular), name)));

    /// <summary>The game's own start: the loading scene, then the main menu, which asks for consent before anything else starts.</summary>
    /// <remarks>The editor comes before the loading scene, to which its Play button leads.</remarks>
    private static void OpenMenu(World world, StartOptions options)
    {
        Prepare(world, options);
        world.SceneLoaded += static _ => World.Current.Root.FindBelow(MainScene.ScreenName)?.Active = true;
        if (options.Editor is { } level)
            GameEditor.OpenLocalOrShipped(LevelName.Parse(level) ?? throw new StartException(LevelName.Rule));
        else
            world.LoadScene("LoadingScene");
    }

    /// <summary>Opens the main scene without menu and consent, and goes on as soon as the player's records are there.</summary>
    private static void OpenGame(World world, StartOptions options, Action begin)
    {
        Prepare(world, options);
        world.LoadScene(LoadingScreen.NextScene);
        MainScene.isGameLoaded = true;
        Controllers.Begin(world).Later(0, begin);
    }

    private static void Prepare(World world, StartOptions options)
    {
        Features.AddTo(world);
        if (options.Unlock is not { } first)
            return;
        CheckExists(first);
        world.Shared<MenuEvents>().ControllersStarted += profile => profile.Later(0, () => HeadStart.Give(profile, first));
    }

    private static void CheckExists(int level)
    {
        if (level > UserProfile.TotalLevels)
            throw new StartException($"There is no level {level}, only {UserProfile.TotalLevels}.");
    }
}
