using Tundrelle.Engine;
using Tundrelle.Engine.Templates;
using Tundrelle.Game.Screens.Tips;

namespace Tundrelle.Play.Checks;

/// <summary>Every row of the tip table names a level and a tip, and every tip has its cards.</summary>
internal sealed class TipRows : ICheck
{
    public IEnumerable<ContentFault> Run(GameContent content) => TipTable.Load(content).Faults.Concat(
        from card in Enumerable.Range(1, TipTable.LastTip).SelectMany(LoadingTip.CardsOf)
        where !content.Templates.Has(LoadingTip.Cards + card)
        select new ContentFault($"content/templates/{LoadingTip.Cards}{card}.xml", 0, "the file is missing"));
}
