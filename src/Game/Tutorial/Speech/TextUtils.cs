// Types texts letter by letter, and adds smaller lines such as "tap to continue".
using System.Collections;

namespace Orvel.Tutorial;

public static class TextUtils
{
    public static IEnumerator TextWithTypeRoutine(Label label, string text, float charsPerSecond, bool useUnscaledTime = true)
    {
        label.Text = text;
        label.VisibleCharacters = 0;
        for (float visible = 0; label.VisibleCharacters < label.CharacterCount;)
        {
            yield return null;
            visible += charsPerSecond * (useUnscaledTime ? Time.RealDelta : Time.Delta);
            label.VisibleCharacters = Math.Min((int)visible, label.CharacterCount);
        }
    }

    public static void ShowAllTextInstantly(Label label, string text)
    {
        label.Text = text;
        label.VisibleCharacters = int.MaxValue;
    }

    /// <summary>Adds a line that tells the player to tap anywhere to continue.</summary>
    public static string WithTapHint(string text) => WithHint(text, Text("TAP_ANYWHERE_TO_CONTINUE"));

    /// <summary>Adds a smaller line below the text, which tells the player what to do.</summary>
    public static string WithHint(string text, string hint) => $"{text}\n<color=#6A45EA><size=80%>{hint}</size></color>";
}
