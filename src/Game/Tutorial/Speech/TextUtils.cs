// Texts that are typed out letter by letter.
using System.Collections;

namespace Orvel.Tutorial;

public static class TextUtils
{
    public static IEnumerator TextWithTypeRoutine(Label label, string text, float charsPerSecond, bool useUnscaledTime = true)
    {
        (label.Text, label.VisibleCharacters) = (text, 0);
        for (float visible = 0; label.VisibleCharacters < label.CharacterCount;)
        {
            yield return null;
            visible += charsPerSecond * (useUnscaledTime ? Time.RealDelta : Time.Delta);
            label.VisibleCharacters = Math.Min((int)visible, label.CharacterCount);
        }
    }

    public static void ShowAllTextInstantly(Label label, string text) => (label.Text, label.VisibleCharacters) = (text, int.MaxValue);

    /// <summary>For a text that waits for a tap anywhere: says so in a line below.</summary>
    public static string WithTapHint(string text) => WithHint(text, Text("TAP_ANYWHERE_TO_CONTINUE"));

    /// <summary>Says in a smaller line below a text what the player is to do.</summary>
    public static string WithHint(string text, string hint) => $"{text}\n<color=#6A45EA><size=80%>{hint}</size></color>";
}
