using System.Globalization;
using Engine;

namespace Fixedpoint;

/// <summary>
/// The number of the battle's rules: decimal, six digits after the point, held in 64 bits. Every device computes the
/// same bits from the same input. Sums and products wrap; a quotient by 0 is 0, a remainder by 0 the dividend.
/// </summary>
public readonly struct fInt : IEquatable<fInt>, IComparable<fInt>
{
    public const int PRICISION = 6;
    public const long SCALE = 1_000_000;

    private const long MostWhole = long.MaxValue / SCALE;
    private const int SquareRootRounds = 20;

    /// <summary>Between 1 and here the first round may fall short of the root, which all others approach from above.</summary>
    private const long LeastDirectRoot = 1_002_001;

    /// <summary>Up to here the rounds reach the root, and its square times <see cref="SCALE"/> fits.</summary>
    private const long MostDirectRoot = 1L << 42;

#pragma warning disable RS0030 // Rounded to six digits, far above the last bits in which processors differ.
    /// <summary>Sines of 0 to 45 whole degrees.</summary>
    public static readonly int[] sinTable = MakeTable(Math.Sin);

    /// <summary>Cosines of 0 to 45 whole degrees.</summary>
    public static readonly int[] cosTable = MakeTable(Math.Cos);
#pragma warning restore RS0030

    /// <summary>The number times <see cref="SCALE"/>.</summary>
    public readonly long value;

    public fInt(int i) => value = i * SCALE;

    /// <summary>Takes the raw value as it is; the flag only distinguishes this constructor from the scaling one.</summary>
    public fInt(int i, bool setFalse) => value = i;

    public fInt(long lng)
    {
        if (lng is < -MostWhole or > MostWhole)
            Log.Error("fInt Overflow on creation with scaling");
        value = unchecked(lng * SCALE);
    }

    /// <inheritdoc cref="fInt(int, bool)"/>
    public fInt(long lng, bool setFalse) => value = lng;

    /// <summary>Scales in single precision, as all clients do: large values lose digits alike everywhere.</summary>
    public fInt(float f) => value = (long)(f * SCALE);

    public static fInt MaxValue => Raw(long.MaxValue);
    public static fInt MinValue => Raw(long.MinValue);

    /// <summary>What stands after the point, with the number's sign.</summary>
    public fInt Decimal => Raw(value % SCALE);

    public fInt Sign => Raw(value < 0 ? -SCALE : SCALE);

    public static implicit operator fInt(float f) => new(f);
    public static implicit operator fInt(int i) => new(i);
    public static implicit operator fInt(long lng) => new(lng);

    public static explicit operator int(fInt f)
    {
        const long lowest = int.MinValue * SCALE - (SCALE - 1), highest = int.MaxValue * SCALE + (SCALE - 1);
        if (f.value is < lowest or > highest)
            Log.Error("fInt overflow on conversion to int");
        return unchecked((int)(f.value / SCALE));
    }

    public static explicit operator long(fInt f) => f.value / SCALE;
    public static explicit operator float(fInt f) => (float)f.value / SCALE;
    public static explicit operator double(fInt f) => (double)f.value / SCALE;

    public static fInt operator +(fInt f, fInt g) => Raw(unchecked(f.value + g.value));
    public static fInt operator +(fInt f, int i) => Raw(unchecked(f.value + i * SCALE));
    public static fInt operator +(int i, fInt f) => f + i;
    public static fInt operator +(fInt f, long lng) => Raw(unchecked(f.value + lng * SCALE));
    public static fInt operator +(long lng, fInt f) => f + lng;

    public static fInt operator -(fInt f, fInt g) => Raw(unchecked(f.value - g.value));
    public static fInt operator -(fInt f, int i) => Raw(unchecked(f.value - i * SCALE));
    public static fInt operator -(int i, fInt f) => -(f - i);
    public static fInt operator -(fInt f, long lng) => Raw(unchecked(f.value - lng * SCALE));
    public static fInt operator -(long lng, fInt f) => -(f - lng);

    public static fInt operator ++(fInt f) => Raw(unchecked(f.value + SCALE));
    public static fInt operator --(fInt f) => Raw(unchecked(f.value - SCALE));

    public static fInt operator -(fInt f)
    {
        if (f.value == long.MinValue)
            Log.Error("fInt Overflow on negative operator");
        return Raw(unchecked(-f.value));
    }

    /// <summary>The product in parts, so that only products of fractions are cut and nothing overflows early.</summary>
    public static fInt operator *(fInt f, fInt g)
    {
        long fWhole = f.value / SCALE, gWhole = g.value / SCALE;
        long fRest = f.value - fWhole * SCALE, gRest = g.value - gWhole * SCALE;
        return Raw(unchecked(fRest * gRest / SCALE + fWhole * gRest + f.value * gWhole));
    }

    public static fInt operator *(fInt f, int i) => Raw(unchecked(f.value * i));
    public static fInt operator *(int i, fInt f) => f * i;
    public static fInt operator *(fInt f, long lng) => Raw(unchecked(f.value * lng));
    public static fInt operator *(long lng, fInt f) => f * lng;

    public static fInt operator /(fInt f, fInt g)
    {
        // Nearly every dividend fits in one step; the parts below give the same digits, but divide twice.
        if (f.value is > -MostWhole and < MostWhole)
            return Raw(g.value == 0 ? 0 : f.value * SCALE / g.value);
        long whole = Quotient(f.value, g.value);
        long rest = unchecked(f.value - whole * g.value);
        return Raw(unchecked(Quotient(rest * SCALE, g.value) + whole * SCALE));
    }

    public static fInt operator /(fInt f, int i) => Raw(Quotient(f.value, i));
    public static fInt operator /(fInt f, long lng) => Raw(Quotient(f.value, lng));

    public static fInt operator %(fInt f, fInt g) => g.value switch
    {
        0 => f,
        -1 => default,
        _ => Raw(f.value % g.value),
    };

    public static bool operator ==(fInt f, fInt g) => f.value == g.value;
    public static bool operator !=(fInt f, fInt g) => f.value != g.value;
    public static bool operator <(fInt f, fInt g) => f.value < g.value;
    public static bool operator <=(fInt f, fInt g) => f.value <= g.value;
    public static bool operator >(fInt f, fInt g) => f.value > g.value;
    public static bool operator >=(fInt f, fInt g) => f.value >= g.value;

    public static fInt Abs(fInt f) => Raw(f.value < 0 ? unchecked(-f.value) : f.value);
    public static fInt Min(fInt f1, fInt f2) => f1 < f2 ? f1 : f2;
    public static fInt Max(fInt f1, fInt f2) => f1 > f2 ? f1 : f2;

    public static fInt MakeFraction(int numerator, int denominator) => new fInt(numerator) / new fInt(denominator);

    /// <summary>Up from a half on; a negative number loses its fraction, whatever that is.</summary>
    public static fInt Round(fInt f)
    {
        long rest = f.value % SCALE;
        long whole = f.value - rest;
        return Raw(rest < SCALE / 2 ? whole : unchecked(whole + SCALE));
    }

    /// <summary>
    /// Newton's method from 1, twenty iterations. Every client must compute the same last digit, and the same wrong results above
    /// some six million.
    /// </summary>
    public static fInt Sqrt(fInt f)
    {
        if (f.value == 0)
            return f;
        if (f.value is > LeastDirectRoot and < MostDirectRoot && TryDirectRoot(f.value) is var root and > 0)
            return Raw(root);
        fInt x = Raw(SCALE);
        for (int round = 0; round < SquareRootRounds; round++)
        {
            fInt next = x - (x * x - f) / (2 * x);
            // The rounds that remain would only repeat this one.
            if (next == x)
                break;
            x = next;
        }
        return x;
    }

    /// <summary>The sine of an angle in degrees, of which only the whole ones count.</summary>
    public static fInt Sin(fInt f)
    {
        int degrees = WholeDegrees(f);
        int size = TableValue(degrees, sinTable, cosTable);
        return Raw(degrees > 180 ? -size : size);
    }

    /// <inheritdoc cref="Sin"/>
    public static fInt Cos(fInt f)
    {
        int degrees = WholeDegrees(f);
        int size = TableValue(degrees, cosTable, sinTable);
        return Raw(degrees is > 90 and <= 270 ? -size : size);
    }

    public static fInt Tan(fInt f) => Sin(f) / Cos(f);

    public override string ToString()
    {
        string sign = value is < 0 and > -SCALE ? "-" : "";
        return string.Create(CultureInfo.InvariantCulture, $"{sign}{value / SCALE}.{Math.Abs(value % SCALE):000000}");
    }

    public override bool Equals(object? other) => other is fInt f && Equals(f);
    public bool Equals(fInt other) => value == other.value;
    public int CompareTo(fInt other) => value.CompareTo(other.value);
    public override int GetHashCode() => unchecked((int)value ^ (int)(value >> 32));

    private static fInt Raw(long value) => new(value, false);

    private static long Quotient(long dividend, long divisor) => divisor switch
    {
        0 => 0,
        // The processor traps on the smallest value over -1, so that quotient is made without dividing.
        -1 => unchecked(-dividend),
        _ => dividend / divisor,
    };

    /// <summary>
    /// What the rounds of <see cref="Sqrt"/> end at, or 0 where only they can tell. They come down from above and stay
    /// at the first value that a further round doesn't lower. The root, rounded up, is such a value; when the next one
    /// above it is not, nothing else can stop them.
    /// </summary>
    private static long TryDirectRoot(long raw)
    {
        long square = raw * SCALE;
        long root = (long)Math.Sqrt(square);
        if (root * root < square)
            root++;
        long above = root + 1;
        bool aboveIsLowered = (above * above / SCALE - raw) * SCALE >= 2 * above;
        return aboveIsLowered ? root : 0;
    }

    private static int WholeDegrees(fInt f)
    {
        int degrees = (int)f % 360;
        return degrees < 0 ? degrees + 360 : degrees;
    }

    private static int TableValue(int degrees, int[] even, int[] odd)
    {
        int rest = degrees % 90;
        if (degrees / 90 % 2 == 1)
            (even, odd) = (odd, even);
        return rest <= 45 ? even[rest] : odd[90 - rest];
    }

    private static int[] MakeTable(Func<double, double> function) =>
        [.. Enumerable.Range(0, 46).Select(degree => (int)Math.Round(function(degree * Math.PI / 180) * SCALE))];
}
