using Tundrelle.Game.Cloud.Ports;

namespace Tundrelle.Game.Cloud.Offers;

/// <summary>The inputs and the outcome of one choice of a server offer, kept for the operator's evaluation of the rule.</summary>
/// <param name="Offer_Id">Below 1 when no offer suits.</param>
/// <param name="TransactionsPercentage">The share of the purchases that counted as recent.</param>
/// <param name="TransactionsToCheck">How many purchases that is.</param>
/// <param name="Condition_Id">The branch of the rule that decided.</param>
public sealed record ConditionalOfferData(
    int Offer_Id, int TotalPurchases, int TransactionsPercentage, decimal Max_IAP, int TransactionsToCheck, bool MaxIAPInLastTransactions, string Condition_Id)
{
    internal Row ToRow() => new()
    {
        [nameof(Offer_Id)] = Offer_Id,
        [nameof(TotalPurchases)] = TotalPurchases,
        [nameof(TransactionsPercentage)] = TransactionsPercentage,
        [nameof(Max_IAP)] = Max_IAP,
        [nameof(TransactionsToCheck)] = TransactionsToCheck,
        [nameof(MaxIAPInLastTransactions)] = MaxIAPInLastTransactions ? "Yes" : "No",
        [nameof(Condition_Id)] = Condition_Id,
        ["OfferGiven"] = Offer_Id > 0 ? "Yes" : "No",
        ["OfferByModule"] = 1,
    };
}
