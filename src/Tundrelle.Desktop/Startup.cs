using Tundrelle.Desktop.Drawing;
using Tundrelle.Desktop.Text;
using Tundrelle.Engine;
using Tundrelle.Engine.Storage;
using Tundrelle.Engine.Text;
using Tundrelle.Game;

namespace Tundrelle.Desktop;

/// <summary>What can be made ready while the window still opens.</summary>
sealed class Startup
{
    private readonly Task<GameContent> _content;

    public Startup()
    {
        _content = Task.Run(() =>
        {
            var content = GameContent.Load(ContentRoot.Folder, typeof(GameStart).Assembly);
            Pages.Start(content.Pictures.Pages);
            return content;
        });
        Task.Run(WarmUpText);
    }

    public GameContent Content => _content.Result;

    public PageReader Pages { get; } = new();

    /// <summary>The first text takes a hundred times as long as all others, because libraries and fonts are loaded for it.</summary>
    private static void WarmUpText()
    {
        using var fonts = new FontSet(ContentRoot.File("fonts"));
        var layout = TextArranger.Arrange(new TextShaper(fonts).Shape("Level 1", heavy: true), 20, 20, 0);
        new TextPainter().Paint(layout, new TextStyle { Bottom = Tint.Black, OutlineWidth = .1f, Outline = Tint.Black, Shadow = Tint.Black, ShadowBlur = .1f }, 0, 1);
    }
}
