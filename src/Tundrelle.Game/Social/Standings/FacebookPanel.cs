using Tundrelle.Engine.Binding;
using Tundrelle.Engine.Ui.Scrolling;
using Tundrelle.Game.Cloud;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Screens.Results;
using Tundrelle.Game.Shop;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Layout;
using Tundrelle.Game.Ui.Stack;
using Tundrelle.Game.Ui.Transitions;

namespace Tundrelle.Game.Social.Standings;

/// <summary>
/// The ranking of the current level among friends, or a button to connect. It stands below a level popup, or on its right in wide
/// windows, and takes that room from the popup.
/// </summary>
public sealed class FacebookPanel : FriendsOnly
{
    private const float Padding = 6;

    private readonly List<SceneObject> _cards = [];

    /// <summary>The result window changes the current level while it closes.</summary>
    private int _level;

    public SceneObject FacebookConnectContainer { get; set; } = null!;

    public ScrollView FacebookFriendsListContainer { get; set; } = null!;

    /// <summary>The width taken in wide windows, and the height taken in upright ones.</summary>
    public Vector2 Room { get; set; }

    /// <summary>From card to card: across in upright windows, down in wide ones.</summary>
    public Vector2 Pitch { get; set; }

    /// <summary>On a lost level the banner of a server offer has this place.</summary>
    protected override bool IsOffered => base.IsOffered && NowPlaying.IsRegular
        && !(Object.GetAbove<LevelFail>() is not null && World.Shared<ShopEvents>().ServerOffer?.isOfferAvailable == true);

    private int OwnScore => UserProfile.instance?.GetLevelData(_level, "")?.LevelScore ?? 0;

    private SceneObject? Window => Object.GetAbove<WindowTransition>()?.Object;

    [Bound]
    public void OnConnectButtonPressed() => GameUIController.instance.AnswerTap(this, static () => LoginToFacebook.Open());

    protected override void OnEnable()
    {
        _level = UserProfile.CurrentLevel;
        Manager.OnLoginCompleted += OnLoginCompleted;
        Manager.OnFriendsLastUnlockedLevelFetched += UpdateFacebookData;
        DataBaseManager.instance.OnUserChanged += OnUserChanged;
        World.View.Changed += Arrange;
        Arrange();
    }

    protected override void OnFirstFrame() => UpdateFacebookData();

    protected override void OnDisable()
    {
        Manager.OnLoginCompleted -= OnLoginCompleted;
        Manager.OnFriendsLastUnlockedLevelFetched -= UpdateFacebookData;
        DataBaseManager.instance.OnUserChanged -= OnUserChanged;
        World.View.Changed -= Arrange;
    }

    private void OnLoginCompleted(bool isSuccess) => UpdateFacebookData();

    /// <summary>The level of this popup was the former account's.</summary>
    private void OnUserChanged(bool isChange)
    {
        if (!isChange || Window is not { } window)
            return;
        if (StackManager.instance.PeekScreenName() == LoginToFacebook.WindowName)
            StackManager.instance.OnBackButtonPressed(true);
        StackManager.instance.Close(window);
    }

    private void UpdateFacebookData()
    {
        bool isLoggedIn = Manager.isUserLoggedIn();
        FacebookConnectContainer.Active = !isLoggedIn;
        FacebookFriendsListContainer.Object.Active = isLoggedIn;
        if (isLoggedIn)
            Manager.GetUserFriendsLevelsScore(_level, FillFriendsData);
    }

    private void FillFriendsData(IReadOnlyList<FriendsLevelData> friends)
    {
        if (!IsRunning)
            return;
        _cards.ForEach(static card => card.DestroyNow());
        _cards.Clear();
        // A player without a score is not ranked, and shown only when nobody else is.
        IEnumerable<FriendsLevelData> own = OwnScore > 0 || friends.Count == 0 ? [new(FacebookManager.MeId, _level, OwnScore)] : [];
        var ranking = own.Concat(friends).OrderByDescending(static entry => entry.LevelScore).ToList();
        foreach (var (index, entry) in ranking.Index())
        {
            var card = World.Spawn("Parts/Social/RankCard", FacebookFriendsListContainer.Content!.Object);
            card.SetLayerBelow(Object.Layer);
            card.Get<RankCard>()!.Show(entry, rank: index + 1, isAlone: ranking.Count == 1);
            _cards.Add(card);
        }
        Arrange();
    }

    private void Arrange()
    {
        bool isWide = World.View.IsLandscape;
        Window?.GetBelow<FitInside>()?.Reserved = isWide ? new(Room.X, 0) : new(0, Room.Y);
        var (list, step) = (FacebookFriendsListContainer, isWide ? new Vector2(0, -Pitch.Y) : new Vector2(Pitch.X, 0));
        list.Axes = isWide ? ScrollAxes.Vertical : ScrollAxes.Horizontal;
        list.Content!.SizeDelta = Vector2.Abs(step) * _cards.Count + new Vector2(2 * Padding);
        list.Content.AnchoredPosition = Vector2.Zero;
        foreach (var (index, card) in _cards.Index())
            card.Rect!.AnchoredPosition = step * index + new Vector2(Padding, -Padding);

        if (_cards.Find(static card => card.Get<RankCard>()!.IsOwn) is { IsActiveInScene: true } own)
            list.Reveal(own.Rect!);
    }
}
