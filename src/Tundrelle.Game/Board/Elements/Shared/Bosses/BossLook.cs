using Tundrelle.Engine.Binding;

namespace Tundrelle.Game.Board.Elements.Shared.Bosses;

/// <summary>What the screens show of a boss.</summary>
/// <param name="Character">The template that stands on the HUD's stage.</param>
/// <param name="Message">The line of the objective popup.</param>
public sealed record BossLook(
    [NamesContent(ContentKind.Template)] string Character,
    [NamesContent(ContentKind.Text)] string Message);
