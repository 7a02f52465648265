using System.Globalization;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Services;

namespace Tundrelle.Game.Screens.Consent;

/// <summary>Owns the player's consent record and keeps it in the preferences.</summary>
public sealed class GDPRController : Singleton<GDPRController>
{
    /// <summary>The preference behind the consent tick of the settings. It is inverted: 0 shows the tick.</summary>
    private const string StoredRefusal = "HasUserConsent";

    private const string StoredTaken = "isUserConsentTaken";

    private readonly GDPR_Data _record = new();
    private string? _storeCurrency;

    private event Action? Completed;

    /// <summary>The player has answered all questions of the first launch.</summary>
    public static event Action onGDPRCompleted
    {
        add => instance.Completed += value;
        remove => instance.Completed -= value;
    }

    /// <summary>Whoever pays in one of these currencies falls under the European privacy rules.</summary>
    public static IReadOnlyList<string> lstEuropeCountryCode { get; } = ["EUR", "BGN", "CZK", "DKK", "HRK", "HUF", "PLN", "RON", "SEK", "GBP"];

    public static GDPR_Data UserGDPR_Data => instance._record;

    /// <summary>
    /// The player has withdrawn the consent in the settings. Until they give it again nothing leaves the device, except a request to erase
    /// their data.
    /// </summary>
    public static bool HasRefused
    {
        get => World.Current.Preferences.GetInt(StoredRefusal) != 0;
        set
        {
            World.Current.Preferences.SetInt(StoredRefusal, value ? 1 : 0);
            World.Current.Web.IsRefused = value;
        }
    }

    /// <summary>The controllers may start.</summary>
    public bool IsConsentTaken { get => IsSet(StoredTaken); set => Store(StoredTaken, value); }

    /// <summary>Tests the store's currency or, until the store has reported, that of the system's region.</summary>
    public bool isEuropeCountry => lstEuropeCountryCode.Contains(_storeCurrency ?? RegionCurrency.Of(World.Options.Region));

    /// <summary>The store has reported the currency of its prices.</summary>
    public void checkCountry(string code)
    {
        _storeCurrency = code;
        Store(nameof(GDPR_Data.GDPR_user), _record.GDPR_user = isEuropeCountry);
    }

    /// <summary>Notes the player's consent. It outlasts the program only after <see cref="SetGDPR_Data"/>.</summary>
    public void ReceiveConsent()
    {
        IsConsentTaken = true;
        if (!_record.ConsentReceived)
            (_record.ConsentReceived, _record.ConsentTimeStamp, _record.GDPR_user) = (true, GetCurrentTimeStamp(), isEuropeCountry);
    }

    /// <summary>Notes an explicit choice about personalised adverts, without storing it.</summary>
    public void ChoosePersonalizedAds(bool areAllowed)
        => (_record.ads_personalized_status, _record.ads_personalized_modified, _record.ads_personalized_timeStamp) = (areAllowed, true, GetCurrentTimeStamp());

    public void onStartGamePlayEvent() => Completed?.Invoke();

    public string GetCurrentTimeStamp() => World.UtcNow.ToUnixSeconds().ToString(CultureInfo.InvariantCulture);

    public void GetGDPR_Data()
    {
        _record.ConsentReceived = IsSet(nameof(GDPR_Data.ConsentReceived));
        _record.ConsentTimeStamp = World.Preferences.GetString(nameof(GDPR_Data.ConsentTimeStamp));
        _record.GDPR_user = IsSet(nameof(GDPR_Data.GDPR_user));
        _record.ads_personalized_status = IsSet(nameof(GDPR_Data.ads_personalized_status), otherwise: 1);
        _record.ads_personalized_modified = IsSet(nameof(GDPR_Data.ads_personalized_modified));
        _record.ads_personalized_timeStamp = World.Preferences.GetString(nameof(GDPR_Data.ads_personalized_timeStamp));
    }

    public void SetGDPR_Data()
    {
        Store(nameof(GDPR_Data.ConsentReceived), _record.ConsentReceived);
        World.Preferences.SetString(nameof(GDPR_Data.ConsentTimeStamp), _record.ConsentTimeStamp);
        Store(nameof(GDPR_Data.GDPR_user), _record.GDPR_user);
        StorePersonalizedAds();
    }

    public void StorePersonalizedAds()
    {
        Store(nameof(GDPR_Data.ads_personalized_status), _record.ads_personalized_status);
        Store(nameof(GDPR_Data.ads_personalized_modified), _record.ads_personalized_modified);
        World.Preferences.SetString(nameof(GDPR_Data.ads_personalized_timeStamp), _record.ads_personalized_timeStamp);
    }

    /// <summary>The player's id as the settings show it.</summary>
    public string GetEncryptedUniqueId(string uid) => PlayerCode.Of(uid, World);

    protected override void OnCreate()
    {
        base.OnCreate();
        // Consent without its record, from an earlier version or an interrupted first launch, is asked for again.
        if (!World.Preferences.Has(nameof(GDPR_Data.ConsentReceived)))
            World.Preferences.Delete(StoredTaken);
        GetGDPR_Data();
    }

    private bool IsSet(string key, int otherwise = 0) => World.Preferences.GetInt(key, otherwise) == 1;

    private void Store(string key, bool isSet) => World.Preferences.SetInt(key, isSet ? 1 : 0);
}
