namespace Tundrelle.Game.Profile;

/// <summary>The player's privacy consent and their choice about personalised adverts. Times are whole Unix seconds as text.</summary>
public sealed class GDPR_Data
{
    public bool ConsentReceived { get; set; }

    public string ConsentTimeStamp { get; set; } = "";

    /// <summary>The version of the privacy policy that the consent refers to.</summary>
    public string PrivacyPolicyVersion { get; } = "1.0.0";

    /// <summary>The player pays in a European currency.</summary>
    public bool GDPR_user { get; set; }

    public bool ads_personalized_status { get; set; } = true;

    /// <summary>The player has chosen explicitly.</summary>
    public bool ads_personalized_modified { get; set; }

    public string ads_personalized_timeStamp { get; set; } = "";
}
