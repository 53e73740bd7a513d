using Engine;

namespace ContentTool.Pictures;

/// <summary>
/// The textures of smoke, fire and sparks. Smoke and flames have four frames each, so that their particles don't look
/// alike; most are white, and get their colour where they are used.
/// </summary>
public sealed class EffectsRecipe : Recipe
{
    private const int Size = 128;

    /// <summary>Towards the light that shades smoke: from above, a little from the left and the front.</summary>
    private static readonly Vector3 light = new Vector3(-0.4f, 0.8f, 0.45f).Normalized;

    public override ContentFiles Make()
    {
        var made = new ContentFiles();
        Add("smoke", Sheet(Puff));
        Add("flame", Sheet(Flame));
        Add("glow", Paint(static (_, _, away) => Color.White.WithAlpha(MathF.Pow(MathF.Max(0, 1 - away), 2.2f))));
        Add("dot", Paint(static (_, _, away) => Color.White.WithAlpha((1 - away) * 5)));
        Add("ring", Paint(static (_, _, away) => Color.White.WithAlpha(MathF.Pow(away, 6) * Math.Clamp((1 - away) * 8, 0, 1))));
        Add("fireball", Sheet(Fireball));
        Add("blaze", Sheet(Blaze));
        Add("scorch", Sheet(Scorch));
        Add("splat", Sheet(Splat));
        Add("star", Paint(Star));
        Add("tracer", Paint(Tracer));
        Add("streak", Paint(static (x, y, _) => Color.White.WithAlpha((1 - y * y) * (1 - y * y) * (x + 1) / 2 * MathF.Min(1, (1 - x) * 8))));
        return made;

        void Add(string name, Canvas picture) => made.Add("effects/" + name, ".png", picture.ToPng());
    }

    /// <param name="color">Takes x and y from -1 to 1, and the distance from the centre.</param>
    private static Canvas Paint(Func<float, float, float, Color> color)
    {
        var canvas = new Canvas(Size, Size);
        Fill(canvas, 0, 0, color);
        return canvas;
    }

    private static Canvas Sheet(Func<Random, Func<float, float, float, Color>> picture)
    {
        var canvas = new Canvas(Size * 2, Size * 2);
        for (int i = 0; i < 4; i++)
            Fill(canvas, i % 2 * Size, i / 2 * Size, picture(new Random(i + 5)));
        return canvas;
    }

    private static void Fill(Canvas canvas, int left, int low, Func<float, float, float, Color> color)
    {
        for (int i = 0; i < Size * Size; i++)
        {
            float x = (i % Size + 0.5f) * 2 / Size - 1, y = (i / Size + 0.5f) * 2 / Size - 1;
            canvas[left + i % Size, low + i / Size] = color(x, y, MathF.Sqrt(x * x + y * y));
        }
    }

    /// <summary>A cloud of soft balls, lit from above.</summary>
    private static Func<float, float, float, Color> Puff(Random chance)
    {
        var balls = new (float X, float Y, float Radius)[9];
        for (int i = 0; i < balls.Length; i++)
        {
            float turn = i * 2.4f + chance.NextSingle(), away = i == 0 ? 0 : 0.36f + 0.16f * chance.NextSingle();
            balls[i] = (away * MathF.Cos(turn), away * MathF.Sin(turn), i == 0 ? 0.6f : 0.32f + 0.14f * chance.NextSingle());
        }
        return (x, y, _) =>
        {
            float weight = 0, cover = 0;
            Vector3 normal = default;
            foreach ((float ballX, float ballY, float radius) in balls)
            {
                float dx = (x - ballX) / radius, dy = (y - ballY) / radius, inside = 1 - dx * dx - dy * dy;
                if (inside <= 0)
                    continue;
                // A soft maximum of the balls' heights, so there is no hard edge between two.
                float front = MathF.Pow(inside * radius, 3);
                normal += new Vector3(dx, dy, MathF.Sqrt(inside)) * front;
                weight += front;
                cover = 1 - (1 - cover) * (1 - MathF.Min(1, inside * 1.6f));
            }
            float lit = weight > 0 ? Vector3.Dot(normal.Normalized, light) * 0.5f + 0.5f : 0.5f;
            float shade = 0.42f + 0.58f * lit;
            return new(shade, shade, shade * 1.01f, cover * cover);
        };
    }

    /// <summary>A cloud that is hottest where it is thickest.</summary>
    private static Func<float, float, float, Color> Fireball(Random chance)
    {
        Func<float, float, float, Color> cloud = Puff(chance);
        return (x, y, away) =>
        {
            Color puff = cloud(x, y, away);
            return Heat((puff.R - 0.6f) * 1.9f + (0.85f - away) * 0.95f).WithAlpha(MathF.Min(1, puff.A * 1.4f));
        };
    }

    /// <summary>A flame with colours of its own, for daylight, in which additive blending turns white.</summary>
    private static Func<float, float, float, Color> Blaze(Random chance)
    {
        Func<float, float, float, Color> tongue = Flame(chance);
        return (x, y, away) =>
        {
            float inside = tongue(x * 0.58f, y, away).A;
            return Heat(0.15f + inside * (1 - y * 0.45f)).WithAlpha(MathF.Min(1, inside * 2.6f));
        };
    }

    /// <param name="heat">From 0, red embers, to 1, nearly white.</param>
    private static Color Heat(float heat)
    {
        Color ember = new(0.85f, 0.2f, 0.04f), fire = new(1, 0.58f, 0.1f), core = new(1, 0.95f, 0.62f);
        return heat < 0.5f ? Color.Lerp(ember, fire, heat * 2) : Color.Lerp(fire, core, heat * 2 - 1);
    }

    /// <summary>Burnt ground, with rays where earth was thrown.</summary>
    private static Func<float, float, float, Color> Scorch(Random chance)
    {
        float phase = chance.NextSingle() * 6;
        return (x, y, away) =>
        {
            float turn = MathF.Atan2(y, x);
            float rays = 0.5f * MathF.Sin(turn * 7 + phase) + 0.3f * MathF.Sin(turn * 17 + phase * 3) + 0.2f * MathF.Sin(turn * 29 + phase * 5);
            return Color.White.WithAlpha(MathF.Pow(Math.Clamp((1 - away / (0.8f + 0.18f * rays)) * 1.7f, 0, 1), 1.4f));
        };
    }

    /// <summary>A pool with drops around it.</summary>
    private static Func<float, float, float, Color> Splat(Random chance)
    {
        var drops = new (float X, float Y, float Radius)[12];
        for (int i = 0; i < drops.Length; i++)
        {
            float turn = chance.NextSingle() * MathF.Tau, away = 0.07f * i;
            drops[i] = (away * MathF.Cos(turn), away * MathF.Sin(turn), 0.36f * MathF.Pow(0.84f, i));
        }
        return (x, y, _) => Color.White.WithAlpha(drops.Max(drop => drop.Radius - float.Hypot(x - drop.X, y - drop.Y)) * 25);
    }

    /// <summary>A flash with four long spikes and four short ones.</summary>
    private static Color Star(float x, float y, float away)
    {
        static float Spikes(float a, float b) => MathF.Max(0, 1 - MathF.Sqrt(MathF.Abs(a)) * 0.95f - MathF.Sqrt(MathF.Abs(b)) * 0.95f);
        float spikes = MathF.Max(Spikes(x, y), Spikes((x + y) * 1.2f, (x - y) * 1.2f));
        return Color.White.WithAlpha((spikes * 4 + MathF.Pow(MathF.Max(0, 1 - away * 1.6f), 2)) * Math.Clamp((1 - away) * 6, 0, 1));
    }

    /// <summary>A bullet that flies upwards: a round head, and a tail that thins out.</summary>
    private static Color Tracer(float x, float y, float away)
    {
        float half = y > 0.6f ? MathF.Sqrt(MathF.Max(0, 1 - (y - 0.6f) * (y - 0.6f) / 0.16f)) : (y + 1) / 1.6f;
        float inside = half - MathF.Abs(x);
        // A pale tracer would be lost on sand.
        return Color.Lerp(new(1, 0.5f, 0.05f), new(1, 1, 0.85f), inside * 2.2f - 0.4f).WithAlpha(inside * 5);
    }

    /// <summary>A tongue that narrows upwards and sways.</summary>
    private static Func<float, float, float, Color> Flame(Random chance)
    {
        float sway = chance.NextSingle() * 6, bend = 0.1f + 0.12f * chance.NextSingle();
        return (x, y, _) =>
        {
            float up = (y + 1) / 2, middle = bend * MathF.Sin(up * 5 + sway) * up;
            float half = 0.62f * MathF.Sqrt(MathF.Max(0, up * 1.15f)) * MathF.Pow(MathF.Max(0, 1 - up), 0.8f) * 1.35f;
            float inside = half > 0 ? 1 - MathF.Abs(x - middle) / half : 0;
            float ends = Math.Clamp(up * 4, 0, 1) * Math.Clamp((1 - up) * 3, 0, 1);
            return Color.White.WithAlpha(MathF.Pow(Math.Clamp(inside, 0, 1), 1.2f) * ends);
        };
    }
}
