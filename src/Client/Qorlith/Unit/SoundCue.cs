using System.Globalization;

namespace Qorlith;

/// <summary>A text of the sound table: a sound's name, then optionally ';' and the normalized clip time at which it starts.</summary>
internal readonly record struct SoundCue(string Name, float Start, bool IsValid)
{
    // The same few texts are read at every shot and every hit.
    private static readonly Dictionary<string, SoundCue> parsed = [];

    public bool IsSilent => Name is "" or "NA";

    public static SoundCue Of(string? text)
    {
        text ??= "";
        if (!parsed.TryGetValue(text, out SoundCue cue))
            parsed[text] = cue = Parse(text);
        return cue;
    }

    /// <summary>As <see cref="Of"/>, and logs a text with too many parts.</summary>
    public static bool TryRead(string? text, SceneObject owner, out SoundCue cue)
    {
        cue = Of(text);
        if (!cue.IsValid)
            DebugUtils.LogError($"wrong sfx config : unit : {owner.Name}sfxCfg:{text}");
        return cue is { IsValid: true, IsSilent: false };
    }

    /// <summary>A start that is no number is NaN, which no clip ever reaches.</summary>
    private static SoundCue Parse(string text)
    {
        string[] parts = text.Split(';');
        float start = 0;
        if (parts.Length == 2 && !float.TryParse(parts[1], NumberStyles.Float, CultureInfo.InvariantCulture, out start))
            start = float.NaN;
        return new(parts[0], start, parts.Length <= 2);
    }
}
