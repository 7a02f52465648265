using System.Globalization;
using Tundrelle.Engine.Visuals;
using Tundrelle.Game.Board.Elements;
using Tundrelle.Game.Profile;

namespace Tundrelle.Game.Board.Cells;

/// <summary>
/// A candy or board object. Its typed values are the truth: they write the object's name ("Candy_3") and tag,
/// which are only for display and are never read back.
/// </summary>
public sealed class Candy : Component
{
    public const int Colors = 7;

    /// <summary>Candies are drawn over the ground of their cell and under what covers them.</summary>
    public const int SortingOrder = 3;

    private static readonly string[] s_tags =
        [.. Enum.GetValues<CandyKind>().Select(static kind => ((int)kind).ToString(CultureInfo.InvariantCulture))];

    private static readonly string[,] s_names = MakeNames();

    /// <summary>1 to 7.</summary>
    public int Color
    {
        get;
        set
        {
            field = value;
            Object.Name = s_names[value, (int)Look];
        }
    } = 1;

    public CandyLook Look
    {
        get;
        set
        {
            field = value;
            Object.Name = s_names[Color, (int)value];
        }
    }

    public CandyKind Kind
    {
        get;
        set
        {
            field = value;
            Object.Tag = s_tags[(int)value];
        }
    }

    /// <summary>How many candies were gathered into this one besides itself; shown as "+n" when above 0.</summary>
    public int Count
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            if (!World.IsHeadless)
                CountBadge.Show(this);
        }
    }

    /// <summary>How many candies of its colour an order counts it as; null if none.</summary>
    internal int? Units => IsPlain ? Count + 1 : Piece?.Units;

    /// <summary>A colour bomb that was tapped shows one of the level's colours, and picks it as well as the other candy's.</summary>
    public bool ShowsColor { get; set; }

    /// <summary>The state and the rules of the board object that it is; null for plain candies and specials.</summary>
    public Piece? Piece { get; internal set; }

    /// <summary>The game time at which this spare candy may come back to a board that nobody sees.</summary>
    internal double RestsUntil { get; set; }

    /// <summary>Holds the view of its piece, and moves as its picture does.</summary>
    public SceneObject? Costume { get => field.Live(); private set; }

    /// <summary>What draws the candy.</summary>
    public Sprite Sprite => field ??= Object.GetOrAdd<Sprite>();

    /// <summary>The world position at which its effects are spawned.</summary>
    public Vector3 Front => Object.Position - Vector3.UnitZ;

    public bool IsPlain => Kind == CandyKind.Plain;

    /// <summary>Do two candies line up? Colour and look decide, not the kind.</summary>
    public bool Matches(Candy other) => Color == other.Color && Look == other.Look;

    /// <summary>Makes the candy look like what it is.</summary>
    public void ShowPicture()
    {
        Sprite.PictureName = SeasonalTheme.OnBoard(Piece?.Picture ?? CandyPictures.Of(this));
        Sprite.Enabled = true;
        Sprite.Flash = Tint.Clear;
    }

    /// <summary>The name of a colour's picture, "Candy_3".</summary>
    public static string PictureOf(int color) => s_names[color, 0];

    internal SceneObject MakeCostume() => Costume ??= new SceneObject(World, "costume", Object);

    /// <summary>Makes it a plain candy. Its own picture is up to the caller.</summary>
    internal void Undress()
    {
        Costume?.Destroy();
        (Costume, Piece, Kind, Look, Count) = (null, null, CandyKind.Plain, CandyLook.None, 0);
    }

    private static string[,] MakeNames()
    {
        var looks = Enum.GetValues<CandyLook>();
        string[,] names = new string[Colors + 1, looks.Length];
        for (int color = 0; color <= Colors; color++)
        {
            foreach (var look in looks)
                names[color, (int)look] = $"Candy_{color}{SuffixOf(look)}";
        }
        return names;
    }

    private static string SuffixOf(CandyLook look) => look switch
    {
        CandyLook.None => "",
        CandyLook.Armed => "_Wrapper",
        CandyLook.SpObj1 => ",spObj1",
        CandyLook.SpObj2 => ",spObj2",
        CandyLook.Ghost => ",ghost",
        CandyLook.PpObj => ",ppObj",
        CandyLook.DcObj => ",dcObj",
        CandyLook.Diamond => ",diamond",
        CandyLook.WaterDrop => ",waterDrop",
        CandyLook.Pretzel => ",pretzel",
        CandyLook.EggP => ",eggP",
        CandyLook.EggN => ",eggN",
        CandyLook.BugP => ",bugP",
        CandyLook.BugN => ",bugN",
        CandyLook.ObjD => ",objD",
        _ => $",{look}",
    };
}
