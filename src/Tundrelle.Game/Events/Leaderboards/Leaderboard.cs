using Tundrelle.Engine.Ui;
using Tundrelle.Engine.Ui.Scrolling;

namespace Tundrelle.Game.Events.Leaderboards;

/// <summary>
/// The list of a leaderboard window, which is loading until it is told otherwise. The player's own row is pinned to the bottom
/// of the view while its place lies below it.
/// </summary>
public sealed class Leaderboard : Component, IEveryTick
{
    /// <summary>How far the shade reaches above the pinned row.</summary>
    private const float ShadeHeight = 30;

    private List<Standing> _rows = [];

    /// <summary>The index of the player's row in <see cref="_rows"/>; -1 if the player is not listed.</summary>
    private int _own = -1;

    /// <summary>The row that is trading places with the player's, and how many rows both are still away from their places.</summary>
    private (int Index, float Away) _passed = (-1, 0);

    public LongList? list { get; set; }

    public LeaderboardRow? ownRow { get; set; }

    public Rectangle? pinShade { get; set; }

    /// <summary>Blurs the last row in view, unless the player's own is pinned there.</summary>
    public SceneObject? bottomFade { get; set; }

    /// <summary>Empty cards that fill the view below a short list.</summary>
    public SceneObject? vacancies { get; set; }

    public SceneObject? aloneNote { get; set; }

    public SceneObject? loadingBar { get; set; }

    public SceneObject? connectionError { get; set; }

    /// <summary>The run is over, and nobody can join it any more.</summary>
    public bool IsFinal { get; set; }

    /// <summary>The rows from top to bottom, as they stand now.</summary>
    public IReadOnlyList<Standing> Rows => _rows;

    public bool IsPinned => pinShade!.Object.Active;

    public bool IsLoading => loadingBar!.Active;

    public bool HasConnectionError => connectionError!.Active;

    internal int OwnIndex => _own;

    private ScrollView View => field ??= Get<ScrollView>()!;

    private float RowHeight => list!.Row!.Size.Y;

    private float Pitch => RowHeight + list!.Spacing;

    /// <summary>The distance from the top of the list to the place of the player's row.</summary>
    private float OwnTop => list!.Padding + (_own + _passed.Away) * Pitch;

    /// <summary>Replaces the rows and keeps the scroll position. It ends a climb. Only the first own row counts as the player's.</summary>
    public void Show(IEnumerable<Standing> rows)
    {
        Get<RankClimb>()!.Cancel();
        _rows = [.. rows];
        (_own, _passed) = (_rows.FindIndex(static row => row.IsOwn), (-1, 0));
        (loadingBar!.Active, connectionError!.Active) = (false, false);
        ownRow!.Object.Active = _own >= 0;
        aloneNote!.Active = !IsFinal && _rows is [{ IsOwn: true }];
        Redraw();
    }

    /// <summary>Shows the message about the connection in place of the rows.</summary>
    public void ShowConnectionError()
    {
        Show([]);
        connectionError!.Active = true;
    }

    /// <inheritdoc cref="RankClimb.From"/>
    public Routine ClimbFrom(int oldRank) => Get<RankClimb>()!.From(oldRank);

    public void CentreOnOwnRow() => ShowTrade(_passed.Away);

    /// <summary>Changes the player's name without ending a climb.</summary>
    public void RenameOwnRow(string name)
    {
        if (_own < 0)
            return;
        _rows[_own] = _rows[_own] with { Name = name };
        Redraw();
    }

    public void Tick()
    {
        var (min, max) = View.VisibleArea;
        vacancies!.Active = _rows.Count > 0 && list!.Length < max.Y - min.Y;
        float lowest = -min.Y - RowHeight - list!.Padding;
        pinShade!.Object.Active = _own >= 0 && OwnTop > lowest + 1;
        bottomFade!.Active = !IsPinned;
        pinShade.AnchoredPosition = pinShade.AnchoredPosition with { Y = ShadeHeight - lowest };
        ownRow!.Object.Rect!.AnchoredPosition = new Vector2(0, -Math.Min(OwnTop, lowest));
    }

    /// <summary>Gives a row another rank to show.</summary>
    internal void SetRank(int index, int rank) => _rows[index] = _rows[index] with { Rank = rank };

    /// <summary>Puts the player's row at another index; the rows between close up.</summary>
    internal void MoveOwnRow(int index)
    {
        var own = _rows[_own];
        _rows.RemoveAt(_own);
        _rows.Insert(_own = index, own);
    }

    /// <summary>Draws the player's row and the one that it has just passed on their way, and keeps the player's in the middle of the view.</summary>
    /// <param name="away">How many rows the player's row is still below its place, from -1 to 1.</param>
    internal void ShowTrade(float away)
    {
        _passed = (away == 0 ? -1 : _own + Math.Sign(away), away);
        var (min, max) = View.VisibleArea;
        float height = max.Y - min.Y;
        var content = list!.Object.Rect!;
        content.AnchoredPosition = content.AnchoredPosition with { Y = Math.Clamp(OwnTop + (RowHeight - height) / 2, 0, Math.Max(0, list.Length - height)) };
        Redraw();
    }

    protected override void OnEnable() => View.Scrolled += Tick;

    protected override void OnDisable() => View.Scrolled -= Tick;

    private void Redraw()
    {
        list!.Show(_rows.Count, Fill);
        if (_own >= 0)
            ownRow!.Show(_rows[_own]);
        Tick();
    }

    private void Fill(SceneObject thing, int index)
    {
        var row = thing.Get<LeaderboardRow>()!;
        row.Show(_rows[index] with { IsOwn = false });
        row.card!.Object.Active = index != _own;
        row.card.Object.Rect!.AnchoredPosition = new Vector2(0, index == _passed.Index ? _passed.Away * Pitch : 0);
        thing.MoveToBack();
    }
}
