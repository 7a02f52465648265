using Tundrelle.Engine.Effects;
using Tundrelle.Engine.Visuals;
using Tundrelle.Game.Board.Match;
using Tundrelle.Game.Ui;

namespace Tundrelle.Game.Board.Effects;

/// <summary>The board's visual effects. No rule waits for them, and a headless world has none.</summary>
internal sealed class BoardEffects(GamePlay board)
{
    private const int FarthestWave = 7;

    /// <summary>Canvas units in one unit of the board.</summary>
    private const float CanvasUnits = 100;

    /// <summary>Steps in which the picture stands still before a heavy blow.</summary>
    private const int HeldSteps = 2;

    private readonly Spotlight _spotlight = new(board);
    private readonly Waves _waves = new(board);
    private readonly Beams _beams = new(board);
    private readonly BombEffects _bombs = new(board);

    private bool IsSeen => !board.World.IsHeadless;

    /// <summary>Darkens the board unless something else did so in this step of the cascade.</summary>
    public void DimOnce(float seconds, float depth = 0)
    {
        if (!IsSeen || board.Pass.shownBlackBg)
            return;
        board.Pass.shownBlackBg = true;
        board.Start(_spotlight.Dim(0.7f, seconds, rest: 0.4f, depth));
    }

    public void Dim(float seconds)
    {
        if (IsSeen)
            board.Start(_spotlight.Dim(0.85f, seconds, rest: 1.1f, depth: -1));
    }

    public void DimForStar()
    {
        if (board.Object.Find(Spotlight.Name) is null)
            Dim(1.5f);
    }

    /// <summary>Hides all candies but those of these cells, and those with one of the traits, until <see cref="ShowAll"/>.</summary>
    public void HideAllBut(List<BlockManager> cells, List<BlockManager> others, Trait staying = Trait.StaysInView)
    {
        if (IsSeen)
            _spotlight.HideAllBut(cells, others, staying);
    }

    /// <summary>Shows all candies again and ends the darkening.</summary>
    public void ShowAll()
    {
        _spotlight.ShowAll();
        _spotlight.Lift();
    }

    public void Wave(BlockManager source, int distance, float delay, bool withSugar, bool alongRow)
    {
        if (IsSeen)
            board.Start(_waves.Run(source, distance, delay, withSugar, alongRow));
    }

    /// <summary>A band of light sweeps the cells from the upper left to the lower right, and each candy answers it.</summary>
    public void Gleam(float delay)
    {
        if (!IsSeen)
            return;
        const float seconds = 0.7f;
        board.Motion.Gleam(delay, seconds);
        float step = seconds / (board.TotalRowCount + board.TotalColumnCount);
        foreach (var cell in board.Cells.Where(static cell => cell._BlockType.HasGround))
            board.Later(delay + step * (cell._RowID + cell._ColumnID), () => board.SpawnEffect("board_gleam", cell._Block.Position with { Z = -7 }));
    }

    public float BlinkBonusAreas(bool together)
    {
        float delay = 0;
        foreach (var cell in board.Rules.positiveAreas.SelectMany(static area => area).Where(static cell => cell._BlockType.HasGround))
        {
            board.Later(delay, () => board.SpawnEffect("positive_glow", cell._Block.Position));
            delay += together ? 0 : 0.1f;
        }
        return delay;
    }

    /// <summary>Shows the beam of a stripe.</summary>
    public void Ray(BlockManager source, bool isColumn, int color)
    {
        if (IsSeen)
            _beams.Show(source, isColumn, SeasonalEffects.Ray(source._Candy, color, isColumn), ColorOf(color, "glow").WithAlpha(0.7f));
    }

    /// <summary>Shows the blast of a wrapped candy; the candies around it sway, the nearest first.</summary>
    public void Blast(BlockManager centre, int size)
    {
        if (!IsSeen)
            return;
        Shake(5, 0.2f);
        if (centre._Candy is { } candy)
        {
            string blast = SeasonalEffects.Blast(candy);
            if (size > 3)
            {
                Burst("5x5ring", centre);
                Burst(blast, centre._RightUpperAdjacentBlock);
                Burst(blast, centre._LeftUpperAdjacentBlock);
                Burst(blast, centre._LeftDownAdjacentBlock);
                Burst(blast, centre._RightDownAdjacentBlock);
            }
            else
            {
                Burst(blast, centre);
            }
        }
        for (int distance = 1; distance <= FarthestWave; distance++)
        {
            float delay = 0.05f * (distance - 1);
            Wave(centre, distance, delay, withSugar: false, alongRow: false);
            Wave(centre, distance, delay, withSugar: false, alongRow: true);
        }
    }

    /// <summary>The blow of two specials together: the picture stands still for a blink, then the whole board shakes.</summary>
    public void Blow()
    {
        if (!IsSeen)
            return;
        board.World.View.Hold(HeldSteps);
        Shake(12, 0.35f, (HeldSteps - 1) * World.StepSeconds);
    }

    private void Shake(float units, float seconds, float delay = 0)
        => board.Object.GetOrAdd<BoardShake>().Strike(units / CanvasUnits, seconds, delay);

    /// <summary>Flashes the candies that a blast is about to remove. Those that wait for their turn, or survive, cool down again.</summary>
    public void Heat(List<BlockManager> cells, float seconds)
    {
        const float cooling = 0.35f;
        if (!IsSeen)
            return;
        float all = seconds + cooling;
        foreach (var cell in cells)
        {
            if (cell._Candy is { Sprite: var sprite } candy)
                board.World.Tweens.Value(candy.Object, 0, all, all, time => sprite.Flash = Tint.White.WithAlpha(Glow(time))).Ease(Ease.Linear);
        }

        float Glow(float time) => time < seconds
            ? 0.8f * MathF.Pow(1 - time / seconds, 3) + 0.9f * MathF.Pow(time / seconds, 4)
            : 0.9f * (all - time) / cooling;
    }

    public void FreezeBlast(BlockManager centre)
        => board.SpawnEffect("soda_blast_boost", centre._Block.Position - new Vector3(0, 0, 2.57f));

    /// <summary>Shows the burst of a removed plain candy.</summary>
    public void Crumbs(Candy candy)
    {
        if (IsSeen)
            board.SpawnEffect(SeasonalEffects.Crumbs(candy.Color), candy.Front);
    }

    /// <summary>Shows the effect of a newly made special.</summary>
    public void NewSpecial(BlockManager cell, Candy candy)
    {
        var place = candy.Front;
        if (BonusArea.Holds(board, cell))
            board.SpawnEffect("positive-power", place);
        else if (board.SpawnEffect("power change 1", place) is { } burst)
            burst.Children[2].Get<Visual>()!.Color = ColorOf(candy.Color, "glow");
    }

    public void BonusCandy(BlockManager cell)
    {
        if (cell._Candy is { } candy)
            board.SpawnEffect("Positive-candy", candy.Front);
    }

    /// <summary>Hides a matched candy and flies a copy of it to the cell of the new special.</summary>
    public void FlyTogether(Candy candy, BlockManager target)
    {
        if (board.SpawnEffect("Candy_1", candy.Object.Position - new Vector3(0, 0, 0.1f)) is not { } copy)
            return;
        copy.Get<Sprite>()!.Picture = candy.Sprite.Picture;
        copy.LocalScale = candy.Object.WorldScale;
        candy.Sprite.Enabled = false;
        copy.MoveTo(target._Block.Position, 0.5f).InRealTime().OnEnd(() => ParticleSpawner.ParticlePool.Despawn(copy));
    }

    /// <summary>The wind-up before a wrapped candy's blast.</summary>
    /// <param name="swells">Also enlarges the candy over the board.</param>
    public void Charge(Candy candy, bool swells)
    {
        if (!IsSeen)
            return;
        var thing = candy.Object;
        if (swells)
        {
            thing.LocalPosition = thing.LocalPosition with { Z = -5 };
            thing.ScaleTo(2, 0.8f).Ease(Ease.OutCirc).Only(Axes.XY);
        }
        thing.ShakeAngle(8, 0.8f, vibrations: 14, fadesOut: false);
    }

    /// <summary>Makes a copy of a special's picture above the board. The caller destroys it.</summary>
    public SceneObject? Copy(Candy candy)
    {
        if (!IsSeen)
            return null;
        var copy = new SceneObject(board.World, candy.Object.Name, board.Object) { Layer = Layers.Screens };
        copy.Position = candy.Object.Position - new Vector3(0, 0, 0.1f);
        copy.WorldScale = candy.Object.WorldScale;
        copy.Add<Sprite>().Picture = candy.Sprite.Picture;
        return copy;
    }

    public void Swell(SceneObject? copy)
    {
        copy?.ScaleTo(copy.LocalScale * 2, 0.2f).Ease(Ease.OutCirc).Only(Axes.XY);
        copy?.ShakePosition(new Vector3(0.15f, 0.15f, 0), 0.3f).After(0.1f);
    }

    /// <summary>A colour bomb sends a comet to each candy.</summary>
    public void Trails(BlockManager bomb, List<BlockManager> targets)
    {
        if (IsSeen)
            _bombs.Reach(bomb, targets);
    }

    /// <summary>Two colour bombs burst over the whole board.</summary>
    public void BombsMeet(BlockManager first, BlockManager second)
    {
        if (IsSeen)
            _bombs.Meet(first, second);
    }

    /// <summary>Flies a remaining move to the candy that it turns into a special.</summary>
    public void SpendMove(BlockManager target, float seconds)
    {
        var start = board.Hud.TakeMove();
        if (board.SpawnEffect("remaining-moves-new", start with { Z = -9 }) is not { } light)
            return;
        var looks = board.World.Looks;
        int color = target._Candy?.Color ?? looks.Range(1, Candy.Colors + 1);
        light.Get<Trail>()!.Color = ColorOf(color, "glow").WithAlpha(0.85f);
        light.Get<ParticleEmitter>()!.Color = ColorOf(color, "light");
        var aside = new Vector3(looks.Range(-1.5f, 1.5f), looks.Range(0.5f, 2), 0);
        light.MoveAlong(seconds, start + aside, target._Block.Position with { Z = -9 }).Ease(Ease.InOutSine);
    }

    /// <summary>Shows how many candies of a match counted, as a number that rises from the cell.</summary>
    public void Count(BlockManager cell, int count)
        => board.scoreAnim($"{count}", cell._Block.Position, cell._Candy?.Color ?? 0);

    private void Burst(string name, BlockManager? cell)
    {
        if (cell is not null)
            board.SpawnEffect(name, cell._Block.Position with { Z = -7.55f })?.SetLayerBelow(Layers.Screens);
    }

    private Tint ColorOf(int candy, string tone) => board.World.Content.Templates.ColorOf($"candy{candy}.{tone}");
}
