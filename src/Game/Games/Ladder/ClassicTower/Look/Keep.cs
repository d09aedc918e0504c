// The board of Classic Tower: the tower, its treasure and the knight beside it.
using Orvel.Games.Common.Cells;
using Orvel.Ui.Scrolling;
using static Orvel.Games.Ladder.ClassicTower.KeepArt;

namespace Orvel.Games.Ladder.ClassicTower;

/// <summary>
/// Shows the state of a round as a scrolling tower with a knight on a hoist. Build creates the
/// objects and connects them to ClassicTowerMachine. BuildFloors must run before the hoist climbs,
/// because the banners it creates also tell MoveHoist where the roof is. Doors then call Knock and
/// ShowResult, and ClimbTo or Celebrate continues the round. The floor number is shared state: it
/// places the knight and picks the banner that lights up. After each frame's updates, OnLateUpdate
/// fits the rope, banners and cloud to the new positions.
/// </summary>
public sealed class Keep : Component
{
    /// <summary>
    /// KeepArt uses these too, so that the painted towers match the playable one.
    /// </summary>
    internal const float FloorHeight = 210, Ledge = 28, DoorsWidth = 636, RoofHeight = 430, RoofOverlap = 19;

    /// <summary>
    /// Horizontal positions are measured from the tower's middle: the knight hangs on the left and
    /// the prizes on the right.
    /// </summary>
    private const float Ground = 56, HoistX = -418, BannerX = 420, SlingHeight = 334, ChestY = 160;

    // The tower's clip area extends past the board by these distances, so that the tower also fills tall windows.
    private const float Above = 1200, Below = 420, Beside = 200;

    private static readonly Color s_ink = new(0xFF1A1C5C);

    /// <summary>
    /// The window clips and shakes, the view inside it is the scroll area, and the content moves
    /// within the view.
    /// </summary>
    private readonly SceneObject _window = new("Window") { Clip = true };
    private readonly SceneObject _view = new("View");
    private readonly SceneObject _content = new("Tower");
    private readonly SceneObject _floors = new SceneObject("Floors").Pin(0.5f, 0, 0, Ground);
    private readonly SceneObject _hoist = new("Hoist");
    private readonly SceneObject _swing = new("Swing");
    private readonly SceneObject _rope =
        Make.Box(new SurfaceLook { Top = new(0xFF8A5A2A), Bottom = new(0xFF8A5A2A), Radius = 3 }, 7, 0, "Rope");
    private readonly SceneObject _veil = Part("veil"), _chest = Make.Icon("chest", 270), _rays = Make.Rays(420, new(0x70FFF6C0));
    /// <summary>
    /// One banner per floor, bottom first, so the index is the floor number and the count is the
    /// number of the roof.
    /// </summary>
    private readonly List<SceneObject> _banners = [];

    private readonly Burst _glints = new()
    {
        Picture = Picture.Named("sparkle"), Colors = [], Count = 14,
        Speed = (280, 640), Gravity = -200, Drag = 3, Size = (24, 58),
    };

    /// <summary>
    /// Blows almost straight to the left, where the knight hangs. ShowResult sets the speed for
    /// each door.
    /// </summary>
    private readonly Burst _fire = new()
    {
        Picture = Named("flame"), Colors = [], Count = 22, Direction = 176, Spread = 12,
        Gravity = 260, Drag = 2, Life = (0.55f, 0.95f), Size = (60, 140), Spin = 300,
    };

    private readonly Burst _treasure = new()
    {
        Picture = Picture.Named("gem"), Colors = [], Count = 26, Speed = (600, 1200), Spread = 40,
        Gravity = -2000, Life = (0.9f, 1.4f), Size = (40, 76), Spin = 200,
    };

    /// <summary>
    /// Assigned in Build, before anything can use it.
    /// </summary>
    private Knight _knight = null!;
    /// <summary>
    /// The floor where the hoist is or is heading, from 0; the roof comes after the last floor.
    /// </summary>
    private int _floor;
    private bool _isHighlighted;

    /// <summary>Distance that the view has scrolled up the tower.</summary>
    public float Altitude => Math.Max(0, _view.Rect.Y - _content.LocalPosition.Y);

    public static SceneObject Build()
    {
        var keep = new Keep();
        // Cell and spacing add up to 182 + 28 = 210, the height of a floor, so each row of doors
        // stays level with its floor.
        var grid = new GridLayout
        {
            CellSize = new Vector2(0, FloorHeight - Ledge),
            Spacing = new Vector2(0, Ledge),
            Align = new Vector2(0.5f, 0),
        };
        var doors = new SceneObject("Doors")
        {
            AnchorMin = new Vector2(0.5f, 0),
            AnchorMax = new Vector2(0.5f, 1),
            Size = new Vector2(DoorsWidth, 0),
            Position = new Vector2(0, Ground + Ledge),
        };
        var scroll = new ProgrammaticOnlyScrollView { Content = keep._content, Elastic = false };
        // The swing's origin is the top of the sling, 334 above the hoist, so the knight and
        // basket rotate around that point. The knight comes before the basket, which covers his
        // legs.
        keep._swing.At(0, SlingHeight).With(
            Part("sling").Top(0),
            Knight.Build().At(0, 10 - SlingHeight).Out(out keep._knight),
            Part("basket").At(0, 35 - SlingHeight));
        keep._hoist.With(keep._swing);
        // With the pivot at the top, a longer rope grows downwards.
        keep._rope.Pivot = new Vector2(0.5f, 1);
        keep._veil.Pivot = new Vector2(0.5f, 1);
        // The cloud lies over the tower and would otherwise catch clicks meant for the doors.
        keep._veil.BlocksInput = false;
        keep._content.Bottom(0).With(
            Part("crag").Bottom(Ground - 420),
            keep._floors,
            keep.BuildRoof().Pin(0.5f, 1, 0, -RoofHeight),
            doors.With(grid),
            keep._rope.Pin(0.5f, 1, HoistX, 300 - RoofHeight),
            keep._hoist.Pin(0.5f, 0, HoistX, Ground),
            new SceneObject("Glints").With(keep._glints),
            new SceneObject("Fire").With(keep._fire));
        // OnLateUpdate sets the bounds only when the highlight changes, so the first layout has to
        // be made here.
        keep.SetBounds(isHighlighted: false);
        return new SceneObject("Board") { Size = new Vector2(1020, 930) }.With(keep)
            .With(new ClassicTowerMachine { GridLayoutGroup = grid, ScrollRect = scroll, Keep = keep })
            .With(keep._window.With(keep._view.With(scroll).With(keep._content), keep._veil));
    }

    /// <summary>Rebuilds the floors after the player has selected another tower.</summary>
    public void BuildFloors(int rows, int columns, MineChanceModel prizes)
    {
        // Destroying a floor can change the list of children, so loop over a copy.
        foreach (SceneObject old in _floors.Children.ToArray())
            old.Destroy();
        _banners.Clear();
        // Eight rows give 56 + 8 * 210 + 430 = 2166.
        _content.Size = new Vector2(1020, Ground + rows * FloorHeight + RoofHeight);
        for (int row = 0; row < rows; row++)
        {
            // Row 0 shows the prize after one gem, hence the added 1.
            _banners.Add(Banner(prizes.GetMultiplierByRevealCount(row + 1)).At(BannerX, row * FloorHeight + 124));
            _floors.With(_banners[row], Part($"floor-{row % 2}").Bottom(row * FloorHeight).With([.. Torches(columns)]));
        }
    }

    public void Reset()
    {
        _banners.ForEach(static banner => SetBannerColors(banner, isWon: false));
        _chest.Require<Image>().Picture = Picture.Named("chest");
        _rays.Active = false;
        _knight.SetMood(Knight.Idle);
        MoveHoist(0);
    }

    public void StartRound()
    {
        Sounds.Play(ClassicTowerSounds.Call);
        _knight.SetMood(Knight.Cheering);
    }

    /// <summary>Lifts the knight to a floor or the roof.</summary>
    public void ClimbTo(int floor)
    {
        // The knight is already there, so there is no ride to show and he just cheers.
        if (floor == _floor)
        {
            Celebrate(isAtTop: false);
            return;
        }
        Sounds.Play(ClassicTowerSounds.Winch);
        MoveHoist(floor);
    }

    public void Celebrate(bool isAtTop)
    {
        _knight.SetMood(Knight.Cheering);
        Sounds.Play(isAtTop ? ClassicTowerSounds.Fanfare : Sounds.BonusReveal);
        // The chest, rays and flying gems are for the top only; Reset closes the chest and hides
        // the rays again.
        if (!isAtTop)
            return;
        _chest.Require<Image>().Picture = Picture.Named("chest-open");
        _rays.Active = true;
        _chest.PunchScale(0.25f, 0.4f, vibrato: 4);
        _treasure.Play();
    }

    /// <summary>
    /// Comes before the result is shown, so the knight braces himself for either outcome.
    /// </summary>
    internal void Knock()
    {
        Sounds.Play(ClassicTowerSounds.Knock);
        _knight.SetMood(Knight.Braced);
    }

    internal void ShowResult(Cell cell)
    {
        // The fire and the glints have the same parent and origin, so one local position serves
        // both.
        Vector2 door = _fire.Object.ToLocal(cell.Object.WorldPosition);
        if (cell.IsBomb())
        {
            // Fire from distant doors flies faster, so it always reaches the knight.
            float distance = door.X - HoistX;
            // With two doors, the left one is 259 from the hoist and gets speeds from about 207 to
            // 932; the right one is 577 away and gets about 462 to 2077.
            _fire.Speed = (0.8f * distance, 3.6f * distance);
            _fire.Play(door - new Vector2(30, 10));
            _knight.SetMood(Knight.Singed);
            SwingBasket(-11);
            // Completing the last shake puts the window back in place; otherwise the new shake
            // would start from a shifted position.
            Tween.Kill(_window, complete: true);
            _window.ShakePosition(18, 0.4f, 22);
            return;
        }
        // The pitch rises with the floor until the highest note, which then repeats.
        Sounds.Play(ClassicTowerSounds.Chime, Sounds.Step(Math.Min(_floor, RisingSound.HighestNote)));
        _glints.Play(door);
        _knight.SetMood(Knight.Cheering);
        // The hoist must still be on the floor of the picked door, so ShowResult has to run before
        // ClimbTo changes the number.
        SetBannerColors(_banners[_floor], isWon: true);
        _banners[_floor].PunchScale(0.3f, 0.4f, vibrato: 4);
    }

    protected override void OnLateUpdate()
    {
        // Measures from the beam down to the sling, with 6 units of overlap. In a tower of eight
        // rows with the hoist on the ground, that is 2166 - 130 - 56 - 334 + 6 = 1652.
        float ropeLength = _content.Height + _rope.Position.Y - _hoist.Position.Y - SlingHeight + 6;
        _rope.Size = _rope.Size with { Y = Math.Max(0, ropeLength) };
        bool isHighlighted = Object.Lift != null;
        // Only a change counts, because SetBounds also stops a running shake.
        if (_isHighlighted != isHighlighted)
            SetBounds(isHighlighted);
        // Fade out prize banners that scroll above the board: the screen shows buttons there.
        foreach (SceneObject banner in _banners)
            banner.Alpha = Math.Clamp((_view.Rect.Top - _view.ToLocal(banner.WorldPosition).Y) / 80, 0, 1);
        MoveVeil();
    }

    // Keeps the cloud behind the header, so that no floors show there.
    private void MoveVeil()
    {
        // Both heights are converted to the window's space, since the screen, the content and the
        // window have different origins.
        float skyTop = _window.ToLocal(Scene.Root.ToWorld(new Vector2(0, Scene.Root.Rect.Top))).Y + 20;
        float wallTop = _window.ToLocal(_content.ToWorld(new Vector2(0, _content.Rect.Top - RoofHeight))).Y;
        _veil.LocalPosition = new Vector2(0, skyTop);
        // The cloud starts to appear once the top of the walls is less than 380 below its own
        // position, and is solid 40 units later. A short or unscrolled tower may thus never need
        // it.
        _veil.Alpha = _isHighlighted ? 0 : Math.Clamp((wallTop - skyTop + 380) / 40, 0, 1);
    }

    private static SceneObject Banner(float multiplier)
    {
        string prize = multiplier > 0 ? NumberUtils.ToMultiplier(multiplier) : "";
        SceneObject text = Make.Text(prize, 44, weight: 800, outline: 4, outlineColor: s_ink).At(-4, 3).Out(out Label label);
        // Shrinks long prizes to a width of 122: text 200 wide gets size 44 * 122 / 200, or about
        // 27. Max avoids dividing by zero when the banner is blank.
        label.Size = Math.Min(44, 44 * 122 / Math.Max(1, label.PreferredSize.X));
        return Part("banner").With(text);
    }

    private static void SetBannerColors(SceneObject banner, bool isWon)
    {
        banner.Require<Image>().Picture = Named(isWon ? "banner-won" : "banner");
        banner.Find<Label>()!.OutlineColor = isWon ? Look.Brown : s_ink;
    }

    // Builds a torch for each gap between the doors, unless the gaps are too narrow.
    private static IEnumerable<SceneObject> Torches(int columns) =>
        Enumerable.Range(1, columns <= 3 ? columns - 1 : 0).Select(gap => Part("torch").At(DoorsWidth * ((float)gap / columns - 0.5f), 20));

    /// <summary>
    /// The two flags get different durations, so that they don't wave in step.
    /// </summary>
    private static SceneObject Flag(float x, float seconds) =>
        Part("flag", 0.8f).Swinging(pivot: new(0, 0.5f), degrees: 7, seconds).At(x, RoofHeight - 10);

    /// <summary>
    /// The order is from back to front: rays behind the roof, chest and treasure before it. The
    /// roof reaches 19 units down over the top floor to hide the seam.
    /// </summary>
    private SceneObject BuildRoof() => new SceneObject("Roof").With(
        _rays.At(0, ChestY),
        Part("beam").At(HoistX + 41, 300),
        Flag(-310, 0.7f),
        Flag(310, 0.8f),
        Part("roof").Bottom(-RoofOverlap),
        _chest.At(0, ChestY),
        Make.Sparkles(340, 260, 4).At(0, ChestY),
        new SceneObject("Treasure").With(_treasure).At(0, ChestY));

    // Clips the tower while a tutorial highlights it, so that it doesn't cover the header and the controls.
    private void SetBounds(bool isHighlighted)
    {
        _isHighlighted = isHighlighted;
        float above = isHighlighted ? 0 : Above;
        float below = isHighlighted ? 0 : Below;
        // A shake that went on would move the window back to its old position.
        Tween.Kill(_window);
        _window.Stretch(-Beside, -above, -Beside, -below);
        // Insets the view by as much as the window was extended, so the scroll area keeps the
        // board's size in both cases.
        _view.Stretch(Beside, above, Beside, below);
    }

    private void MoveHoist(int floor)
    {
        // Compare before the number is overwritten below; a hoist that stays put shouldn't sway.
        if (floor != _floor)
            SwingBasket(3);
        _floor = floor;
        Tween.Kill(_hoist);
        // At the roof, the hoist stops 50 lower than a floor would put it: 56 + 8 * 210 - 50 =
        // 1686 for eight rows.
        float y = Ground + floor * FloorHeight - (floor == _banners.Count ? 50 : 0);
        // Rides up overshoot a little and settle; the ride to the ground doesn't, as the basket
        // would sink into it.
        _hoist.MoveYTo(y, 0.55f).Ease(floor > 0 ? Ease.OutBack : Ease.OutCubic);
    }

    private void SwingBasket(float degrees)
    {
        // Finishing the last swing first brings the basket upright, so that tilts don't add up.
        Tween.Kill(_swing, complete: true);
        _swing.PunchRotation(degrees, 1.2f, vibrato: 4);
    }
}
