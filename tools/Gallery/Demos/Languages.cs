/*
 * Shows one sentence per language in two columns, each in its own box below the name of the
 * language. Build goes through texts once and decides for each entry how it is aligned. It is a
 * check of fonts, line breaks and text that runs from right to left.
 */
namespace Gallery.Demos;

/// <summary>Text in all languages of the game, with what labels can do to it.</summary>
public sealed class Languages : WidgetDemo
{
    private static readonly (string Name, string Text)[] texts =
    [
        ("English", "Commander, our scouts have sighted an enemy column near the northern pass."),
        ("Français", "Commandant, nos éclaireurs ont repéré une colonne ennemie près du col."),
        ("Español", "¡Comandante! Nuestros exploradores avistaron una columna enemiga al norte."),
        ("Português", "Comandante, nossos batedores avistaram uma coluna inimiga ao norte."),
        ("Italiano", "Comandante, gli esploratori hanno avvistato una colonna nemica a nord."),
        ("Deutsch", "Kommandant, unsere Späher haben am Nordpass eine feindliche Kolonne gesichtet."),
        ("Русский", "Командир, разведчики заметили колонну противника у северного перевала."),
        ("日本語", "司令官、偵察隊が北の峠で敵の縦隊を発見しました。迎撃の準備をしてください。"),
        ("한국어", "사령관님, 정찰대가 북쪽 고개 근처에서 적의 대열을 발견했습니다."),
        ("简体中文", "指挥官，我们的侦察兵在北部山口附近发现了一支敌军纵队，请立即部署防御。"),
        ("繁體中文", "指揮官，我們的偵察兵在北部山口附近發現了一支敵軍縱隊，請立即部署防禦。"),
        ("فارسی", "فرمانده، پیشاهنگان ما در نزدیکی گردنه شمالی یک ستون دشمن با 1,250 سرباز دیده‌اند."),
    ];

    protected override void Build()
    {
        Sprite window = AddSprite(Root, "window", 0, 0, 1160, 660);
        Label title = AddLabel(window, "Every language of the game", 0, 296, 30);
        (title.Font, title.GradientTop, title.GradientBottom) = (Font.Bold, new(1, 0.95f, 0.75f), new(0.95f, 0.65f, 0.25f));
        (title.Effect, title.EffectSize, title.EffectColor) = (TextEffect.Outline, 2, new(0.2f, 0.1f, 0.05f));
        for (int i = 0; i < texts.Length; i++)
        {
            // Even entries go left and odd ones right, and the whole division i / 2 gives the row:
            // i = 3 lands at x = 283, y = 123. Twelve texts make six rows, the last at -245, still
            // inside the window.
            float x = i % 2 * 565 - 282, y = 215 - i / 2 * 92;
            AddSprite(window, "input", x, y, 550, 84, 1);
            // Shape is called for every language, so the loop needs no special case for Persian.
            Label name = AddLabel(window, RightToLeft.Shape(texts[i].Name), x - 260, y + 24, 17, Pivot.Left);
            (name.Font, name.Color) = (Font.Bold, new(1, 0.82f, 0.45f));
            // The width set below is fixed at 520 and the label grows in height, so long sentences
            // wrap inside the box of 550.
            Label text = AddLabel(window, RightToLeft.Shape(texts[i].Text), x - 260, y + 10, 18, Pivot.TopLeft);
            (text.Overflow, text.Width) = (Overflow.GrowHeight, 520);
            (name.Overflow, name.Width) = (Overflow.GrowHeight, 520);
            // The sentence decides for its name too, so both stand on the same side. The name
            // needs the full width for this, or it would have no room to move to the right.
            name.Alignment = text.Alignment = RightToLeft.IsIn(texts[i].Text) ? Alignment.Right : Alignment.ByPivot;
        }
    }
}
