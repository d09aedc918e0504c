// Result popup of Roulette, with the winning number beside it.
using System.Diagnostics.CodeAnalysis;
using Orvel.Play.Popups;

namespace Orvel.Games.Table.Roulette;

public sealed class RouletteResultMenu : ResultMenu
{
    private readonly SceneObject _anywhere, _tapToContinue;
    private readonly NumberMedal _number;
    private Tween? _tapToContinueTween;

    [SetsRequiredMembers]
    private RouletteResultMenu(SceneObject medal) : base(figure: medal)
    {
        _number = medal.Require<NumberMedal>();
        _anywhere = new SceneObject("Anywhere") { Components = { new Button { Clicked = () => OnCollectButtonClick(false) } } }.Stretch();
        // Place this hint at the panel's bottom edge, where it covers neither the button nor the table.
        _tapToContinue = Make.Box(Look.Toast with { Radius = 22, Shadow = 0 }, 420, 44, "TapToContinue")
            .Pin(0.5f, 0, 0, 2)
            .With(Make.Caption(Text("TAP_ANYWHERE_TO_CONTINUE"), Align.Center).Stretch());
    }

    // This text only says "This spin", because the minus sign beside it already shows the loss.
    protected override string LostKey => "ROULETTE.LOST";

    public static new SceneObject Build()
    {
        var menu = new RouletteResultMenu(NumberMedal.Build(150).At(0, 0));
        SceneObject frame = menu.BuildFrame();
        frame.Child("Panel")!.Add(menu._tapToContinue);
        frame.Add(menu._anywhere).MoveToBack();
        return frame;
    }

    protected override void OnAfterShow(object? param)
    {
        base.OnAfterShow(param);
        var args = (Args)CurrentArgs;
        _number.Show(args.Pocket);
        ShowTapToContinue(false);
        _tapToContinueTween = new Sequence().Interval(Math.Max(0, args.TapToContinueDelay)).Real().For(this).Done(() => ShowTapToContinue(true));
    }

    protected override void OnBeforeHide()
    {
        _tapToContinueTween?.Kill();
        base.OnBeforeHide();
    }

    // No jingle after a loss: the table plays its own sound while the popup opens.
    protected override void PlayJingle()
    {
        if (CurrentArgs.IsWin)
            base.PlayJingle();
    }

    private void ShowTapToContinue(bool isShown) => _anywhere.Active = _tapToContinue.Active = isShown;

    public new sealed class Args(ResultMenuArgs plain, RewardArgs shown, float tapToContinueDelay, int pocket)
        : ResultMenuArgs(shown, plain.Multiplier, plain.OnRejected, plain.IsWin, plain.OnMenuShowCompleted, finishTemplate: null)
    {
        public float TapToContinueDelay => tapToContinueDelay;
        public int Pocket => pocket;
    }
}
