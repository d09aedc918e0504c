// Base class of panels that fold out under a button of the header.
namespace Orvel.Ui.Screens;

public abstract class HeaderTray : OrvelBehaviour
{
    /// <summary>Whether a panel is unfolded under the header. Nothing else should open automatically then.</summary>
    public static bool IsAnyOpen => Scene.FindAll<HeaderTray>().Any(static tray => tray.IsOpen);

    public abstract bool IsOpen { get; }

    /// <summary>The tray's background, with its pivot at the button that unfolds it.</summary>
    protected SceneObject Ground { get; } = new("Tray")
    {
        Scale = Vector2.Zero,
        Alpha = 0,
        CatchesInput = true,
        Components = { new Surface(Look.Toast with { Top = new(0xFF3B2791), Bottom = new(0xFF281868) }) },
    };

    protected abstract void FoldIn();

    protected override void OnActivated()
    {
        Input.AnyPressed += OnPressed;
        ListenWhileActive<MenuChangedEvent>(_ => Close());
        ListenWhileActive<TutorialStartedEvent>(_ => Close());
    }

    protected override void OnDeactivated()
    {
        Input.AnyPressed -= OnPressed;
        Close();
    }

    protected void Close()
    {
        if (IsOpen)
            FoldIn();
    }

    protected void ShowGround(bool isOpen)
    {
        Ground.BlocksInput = isOpen;
        Tween.Kill(Ground);
        if (isOpen)
        {
            BackKey.Add(Close);
            Ground.ScaleTo(1, 0.22f).Ease(Ease.OutBack, 1.1f).Real();
            Ground.FadeTo(1, 0.1f).Real();
        }
        else
        {
            BackKey.Remove(Close);
            Ground.ScaleTo(0.3f, 0.25f).Ease(Ease.InBack, 1.1f).Real();
            Ground.FadeTo(0, 0.2f).Ease(Ease.InQuad).Real();
        }
    }

    // During a tutorial, a press outside hits the overlay and mustn't close the tray.
    private void OnPressed(Pointer pointer)
    {
        if (pointer.Hit?.FindAbove<HeaderTray>() != this && !IsTutorialActive)
            Close();
    }
}
