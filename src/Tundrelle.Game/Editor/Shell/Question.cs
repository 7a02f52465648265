using Tundrelle.Game.Editor.Controls;

namespace Tundrelle.Game.Editor.Shell;

/// <summary>A dialog of the editor. Every answer closes it, and Escape gives the last one.</summary>
public sealed record Question(string Title, IReadOnlyList<string> Lines, params Answer[] Answers);

public sealed record Answer(string Label, Action? Then = null, ButtonLook Look = ButtonLook.Plain);
