// A slot below the pegs. The player wins its multiplier for each chip that lands in it.
using System.Globalization;
using Orvel.App.Models;
using Orvel.Engine.Physics;
using Orvel.Play;
using Orvel.Services.Ads;
using Orvel.Ui.Animations;
using Orvel.Ui.Controls;
using Orvel.Ui.Stating;
using Orvel.Ui.Widgets;

namespace Orvel.Games.Plinko;

public sealed class Slot : OrvelBehaviour
{
    public const string TagName = "PlinkoSlot";

    private static readonly Color s_charge = new(0xFF5FE6FF);
    private static readonly SurfaceLook s_boosted = new()
    {
        Top = default,
        Bottom = default,
        Rim = s_charge,
        RimWidth = 5,
        RimInset = -4,
        Radius = 18,
        Glow = s_charge.WithAlpha(0x90),
        GlowSize = 14,
    };

    private readonly Collider _collider = new();
    private readonly Surface _background = new();
    private readonly Label _text = new() { Weight = 800, Align = Align.Center, AutoShrink = true, SmallestSize = 18 };
    private readonly Burst _shine = new() { Count = 26, Speed = (260, 900), Life = (0.4f, 0.9f), Size = (10, 30), Direction = 90, Spread = 80 };
    private readonly Image _filling = new(PlinkoArt.Charge) { KeepAspect = false, Fill = ImageFill.Vertical, FillAmount = 0 };
    private readonly StateBy<ChargeState> _chargeStates;
    private float _multiplier, _appearDelay;
    private float? _shielded;
    private Sequence? _hit, _textChange;
    private Timer _boostTimer = null!;
    private ChargeState _state;
    private int _charge;
    private bool _isTooltipShown;

    public Slot()
    {
        SceneObject battery = new SceneObject("Battery") { Components = { _filling } }.Stretch();
        SceneObject bolt = Make.Icon("bolt", 38).Pin(0.5f, 0, 0, -8);
        var electricity = new Sparkles { Count = 5, Size = 44, Color = s_charge };
        SceneObject boost = new SceneObject("Boost") { Components = { new Surface(s_boosted) } }.Stretch()
            .With(new SceneObject("Electricity") { Components = { electricity } }.Stretch(-24, -40, -24, -10));
        RewardedButton = new BaseRewardedVideoBtn { AdPlace = AdPlaces.slot_rewarded, VideoCompleted = _ => SetChargeState(ChargeState.Fewer) };
        SceneObject badge = Make.Icon("video-badge", 66).At(0, 34)
            .With(new LoopedLocalZOscillationAnimation { HalfAmplitudeDegrees = 9, Duration = 0.5f });
        VideoButton = new SceneObject("ChargedSlot") { Components = { new Button(), RewardedButton }, Children = { badge } }.At(0, 18);
        FillOverlay = new SceneObject("FillOverlay").Stretch();
        SceneObject text = new SceneObject("Text") { Components = { _text } }.Stretch(3, 0, 3, 0);
        BackgroundRect = new SceneObject("Body") { Components = { _background }, Children = { battery, boost, FillOverlay, text, bolt } }.Stretch();
        ShieldRect = new SceneObject("Shield").Stretch();
        Lights = new SceneObject("Lights").Stretch();
        _chargeStates = new StateBy<ChargeState>
        {
            { ChargeState.None },
            { ChargeState.Charging, battery, bolt },
            { ChargeState.ChargeCompleted, battery, bolt, VideoButton },
            { ChargeState.Fewer, battery, bolt, boost },
        };
    }

    /// <summary>Chips charge the slot; a video then starts `Fewer`, which, despite its name, raises the payout.</summary>
    public enum ChargeState { None = 0, Charging = 1, ChargeCompleted = 2, Fewer = 3 }

    /// <summary>Chips that are already falling to this slot then get the new payout.</summary>
    public event Action? MultiplierChanged;

    /// <summary>Position in the row, from the left.</summary>
    public int Index { get; set; }

    public SlotModel Model { get; private set; } = new();

    /// <summary>The slot's own multiplier, or a higher one while the shield booster covers the slot.</summary>
    public float Multiplier => _shielded ?? _multiplier;

    /// <summary>Visual effect for wins in this slot, instead of the configured one, while the jackpot booster raises its multiplier.</summary>
    public EffectType? EffectOverride { get; set; }

    public EffectType EffectType => EffectOverride ?? ConfiguredEffect;

    /// <summary>Where the won amount and its gems appear: above the slot if it grows, or they would cover its multiplier.</summary>
    public Vector2 WinPlace => Object.ToWorld(new Vector2(0, IsBig ? 1.5f * Object.Height : 0));

    public bool BonusActive => Model.Bonus != null;
    public ChargeableSlot? ChargeableSlot => Model.Bonus;
    public ChargeState CurrentChargeState => _chargeStates.State;
    public bool BonusInProgress => _state == ChargeState.Fewer;

    public ButtonLook Look { get; private set; } = Ui.Kit.Look.Tiles[0];
    public Color Color => Look.Surface.Top;
    public Color TextColor => Look.Text;

    /// <summary>The visible part of the slot. Animations move only this part, so that the collider stays where chips land.</summary>
    public SceneObject BackgroundRect { get; }

    public SceneObject ShieldRect { get; }

    /// <summary>Parent of the jackpot booster's overlay, which is drawn between the slot's background and its multiplier.</summary>
    public SceneObject FillOverlay { get; }

    /// <summary>Parent for the lights of the jackpot booster, drawn behind the slot.</summary>
    public SceneObject Lights { get; }

    /// <summary>The slot's shield, which raises a low payout for a while; null before its first use.</summary>
    public Shield? Shield { get; set; }

    public SceneObject AnimatingRect => _shielded != null ? ShieldRect : BackgroundRect;
    public BaseRewardedVideoBtn RewardedButton { get; }

    private SceneObject VideoButton { get; }

    private bool IsBig => EffectType > EffectType.Default;

    private EffectType ConfiguredEffect =>
        Model.EffectType is >= EffectType.None and <= EffectType.SlotBigWin ? Model.EffectType : EffectType.None;

    private static bool IsChargeTutorialRunning =>
        ServiceManager.TryGet(out ITutorialService? tutorials) && tutorials.CurrentTutorial?.TutorialType == TutorialType.BasketWithAds;

    /// <summary>Number of chips caught since the slot began to charge; enough of them unlock its payout boost.</summary>
    public int CurrentCharge
    {
        get => _charge;
        set
        {
            if (_state != ChargeState.Charging || Model.Bonus is not { } bonus)
                return;
            _charge = value;
            ShowFilling((float)value / Math.Max(1, bonus.ChargeCount), 0.1f);
            if (value >= bonus.ChargeCount && value > 0)
                SetChargeState(ChargeState.ChargeCompleted);
        }
    }

    public static SceneObject Build()
    {
        var slot = new Slot();
        return new SceneObject("Slot")
        {
            Tag = TagName,
            Components = { slot, slot._collider },
            Children =
            {
                new SceneObject("Shine") { Components = { slot._shine } },
                slot.Lights,
                slot.BackgroundRect,
                slot.ShieldRect,
                slot.VideoButton,
            },
        };
    }

    public void Setup(SlotModel model, Vector2 size, float appearDelay)
    {
        Object.Size = size;
        _appearDelay = appearDelay;
        _collider.Box = 0.85f * size;
        _text.Size = Math.Min(40, 0.56f * size.X);
        VideoButton.Size = new Vector2(Math.Max(84, size.X), size.Y + 60);
        UpdateSlotData(model);
        Appear();
    }

    public void UpdateSlotData(SlotModel model)
    {
        Model = model;
        SetMultiplierText(model.Multiplier);
        BeginCharge();
    }

    public void SetColor(ButtonLook look)
    {
        Look = look;
        _background.Look = look.Surface;
        _text.Color = look.Text;
    }

    /// <summary>Sets the multiplier that the slot pays and shows.</summary>
    /// <param name="useBonus">Shows, but doesn't pay, the higher multiplier that a video would unlock.</param>
    public void SetMultiplierText(float multiplier, bool isAnimated = false, bool useBonus = false, float delay = 0)
    {
        _multiplier = multiplier;
        MultiplierChanged?.Invoke();
        _textChange?.Kill(complete: true);
        float shown = useBonus && Model.Bonus is { } bonus ? multiplier * bonus.BonusMultiplier : multiplier;
        string text = shown.ToString("0.#", CultureInfo.InvariantCulture);
        if (!isAnimated)
        {
            _text.Text = text;
            return;
        }
        Object.MoveToFront();
        _textChange = new Sequence()
            .Interval(delay + 0.5f)
            .Append(BackgroundRect.ScaleTo(1.5f, 0.3f).Ease(Ease.OutBack))
            .Append(Tween.Value(0f, text.Length, 0.05f * text.Length, typed => _text.Text = text[..(int)typed]))
            .Interval(0.35f)
            .Append(BackgroundRect.ScaleTo(1, 0.3f).Ease(Ease.InBack));
        _textChange.For(Object).Real();
    }

    /// <summary>Win for a chip with this bet, or the stake if the win rounds down to 0.</summary>
    public long GetWin(long bet) => Gems.WinOrStake(bet, Multiplier);

    /// <summary>Removes and pays a chip that was meant for this slot; ignores chips on their way to another.</summary>
    public void Catch(PlinkoChip chip)
    {
        if (chip.Target == this && chip.Collect())
            Pay(chip.Wager);
    }

    /// <summary>Reports that a chip was caught, so that its wager is paid, and animates the slot.</summary>
    public void Pay(Wager? wager)
    {
        new SlotCollectedChipEvent(this, wager).Raise();
        CurrentCharge++;
        AnimateCollision(IsBig);
        new ShakeRequestEvent(Model.Shake).Raise();
    }

    public void AnimateCollision(bool isBig)
    {
        if (_textChange is { IsOver: false })
            return;
        _hit?.Kill(complete: true);
        SceneObject body = AnimatingRect;
        _hit = new Sequence();
        if (isBig)
        {
            Object.MoveToFront();
            // Move the enlarged slot up and inwards, or it would be cut off.
            var raised = new Vector2(-0.12f * Object.Position.X, Object.Height);
            _hit.Append(body.ScaleTo(3, 0.2f).Ease(Ease.OutCubic))
                .Join(body.MoveTo(raised, 0.2f).Ease(Ease.OutCubic))
                .Append(body.ScaleTo(1, 0.2f).Ease(Ease.OutCubic))
                .Join(body.MoveTo(Vector2.Zero, 0.2f).Ease(Ease.OutCubic));
            _shine.Count = EffectType == EffectType.SlotBigWin ? 60 : 18;
            _shine.Play();
        }
        else
        {
            _hit.Append(body.PunchScale(0.4f, 0.2f, 1)).Join(body.PunchPosition(new Vector2(0, -24), 0.1f, 1, 0.5f));
        }
        _hit.For(Object);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        _collider.Entered += contact =>
        {
            if (contact.Other.Object.Get<PlinkoChip>() is { } chip)
                Catch(chip);
        };
        _boostTimer = new Timer(0, 0, ShowBoostLeft, _ => SetChargeState(ChargeState.Charging), TimeMode.GameTime);
    }

    protected override void OnActivated()
    {
        base.OnActivated();
        ListenWhileActive<ShieldStateChangedEvent>(OnShieldChanged);
    }

    protected override void OnDeactivated()
    {
        base.OnDeactivated();
        // If a menu only hides the game, the slot and its boosters go on afterwards.
        if (Object.Active)
            return;
        _boostTimer.Stop();
        _textChange?.Kill(complete: true);
        Tween.Kill(BackgroundRect, complete: true);
        BackgroundRect.Scale = Vector2.One;
    }

    protected override void OnDestroyed()
    {
        _boostTimer.Dispose();
        base.OnDestroyed();
    }

    private void Appear()
    {
        BackgroundRect.Position = new Vector2(0, -100);
        BackgroundRect.Scale = Vector2.One;
        BackgroundRect.Alpha = 0;
        new Sequence()
            .Append(BackgroundRect.FadeTo(1, 0.3f))
            .Join(BackgroundRect.MoveYTo(0, 0.4f).Ease(Ease.OutBack, 0.75f))
            .Delay(_appearDelay).For(Object);
    }

    private void BeginCharge() => SetChargeState(BonusActive && _shielded == null ? ChargeState.Charging : ChargeState.None);

    private void SetChargeState(ChargeState state)
    {
        _state = _chargeStates.State = state;
        _boostTimer.Stop();
        switch (state)
        {
            case ChargeState.Charging:
                _charge = 0;
                ShowFilling(0, 0.1f);
                SetMultiplierText(Model.Multiplier);
                break;
            case ChargeState.ChargeCompleted when !_isTooltipShown && !IsChargeTutorialRunning:
                _isTooltipShown = true;
                TooltipManager.Instance.ShowTooltip(
                    new Tooltip.Args(Text("PLINKO.REWARDED_SLOT_TOOLTIP"), VideoButton, Tooltip.Placement.Bottom, ShowTime: 5, Offset: 20));
                break;
            case ChargeState.Fewer when Model.Bonus is { } bonus:
                SetMultiplierText(Model.Multiplier * bonus.BonusMultiplier);
                _boostTimer.Start(bonus.FewerTime * 1000);
                break;
        }
    }

    private void ShowBoostLeft(Timer timer) => ShowFilling((float)(timer.CurrentTime / Math.Max(1, timer.StartTime)), 0.3f);

    private void ShowFilling(float share, float seconds)
    {
        Tween.Kill(_filling);
        Tween.Value(_filling.FillAmount, share, seconds, now => _filling.FillAmount = now).For(_filling);
    }

    private void OnShieldChanged(ShieldStateChangedEvent change)
    {
        if (change.Id != Index)
            return;
        _shielded = change.IsActive ? Configs.ShieldModel.Threshold : null;
        _hit?.Kill(complete: true);
        SetMultiplierText(Model.Multiplier);
        Tween.Kill(BackgroundRect, complete: true);
        BackgroundRect.ScaleTo(change.IsActive ? 0 : 1, 0.3f).Ease(change.IsActive ? Ease.InBack : Ease.OutBack);
        BeginCharge();
    }
}
