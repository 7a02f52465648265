using Tundrelle.Engine;
using Tundrelle.Engine.Templates;

namespace Tundrelle.Play.Checks;

/// <summary>Every sheet of clips can be read, and the pictures that it names exist.</summary>
internal sealed class ClipsLoad : ICheck
{
    public IEnumerable<ContentFault> Run(GameContent content)
        => content.Clips.Names.Select(name => content.Clips.Find(name)!).SelectMany(sheet => sheet.Faults.Concat(
            from named in sheet.Pictures
            where content.Pictures.Find(named.Picture) is null
            select new ContentFault(sheet.File, named.Line, $"there is no picture '{named.Picture}'")));
}
