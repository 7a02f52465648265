using Tundrelle.Game.Cloud.Ports;

namespace Tundrelle.Game.Cloud.Offers;

/// <summary>A player's row of one server offer: its start, and the counters of <see cref="AudienceCounters.OfPlayerOffer"/>.</summary>
public sealed class IndividualUserOfferData(Row row)
{
    internal const string StartAttribute = "OfferStartDate";

    /// <summary>When the countdown ends; null while no start has been set.</summary>
    public string? OfferStartDate => row.Text(StartAttribute) is not ("" or "0") and var start ? start : null;

    public int TotalSalePurchases => row.Int(AudienceCounters.TotalSalePurchases);
}
