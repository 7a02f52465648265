using Tundrelle.Game.Editor.Controls;

namespace Tundrelle.Game.Editor.Lists;

/// <summary>One kind that a list offers.</summary>
/// <param name="Id">Its number in level files.</param>
/// <param name="Icon">Asked for when the row is drawn, because icons belong to a world.</param>
public sealed record ListRow(int Id, string Label, Func<Icon>? Icon = null)
{
    /// <summary>Unique within its list, even where several rows share a label.</summary>
    public string Name { get; init; } = Label;

    /// <summary>Explains the label at the end of the row.</summary>
    public string Note { get; init; } = "";
}
