/*
 * Holds one value in the field that its kind selects, and lets callers read, replace, add to,
 * scale or compare it. The implicit operators build values from plain ones, and the Try methods
 * report a mismatch of kinds by returning false instead of throwing. TrySet, TryParse and TryAdd
 * change the struct in place, so calling them on a copy leaves the stored value as it was.
 */
using System.Globalization;

namespace Orvane;

/// <summary>
/// A value that buffs may change: a whole number, a decimal one, a flag or a string. Its kind stays; what is of another kind is
/// refused.
/// </summary>
public struct OrvBuffValue
{
    private readonly OrvBuffValueType type;
    private int iv;
    private fInt fv;
    private bool bv;
    private string? sv;

    /// <summary>
    /// A flag made this way starts as true; numbers start at 0 and a string reads as empty.
    /// </summary>
    public OrvBuffValue(OrvBuffValueType type) => (this.type, bv) = (type, true);

    public readonly OrvBuffValueType VType => type;
    public readonly int IValue => iv;
    public readonly fInt FValue => fv;
    public readonly bool BValue => bv;
    public readonly string SValue => sv ?? "";

    public static implicit operator OrvBuffValue(int value) => new(OrvBuffValueType.BVT_INT) { iv = value };
    public static implicit operator OrvBuffValue(fInt value) => new(OrvBuffValueType.BVT_FLOAT) { fv = value };
    public static implicit operator OrvBuffValue(float value) => (fInt)value;
    public static implicit operator OrvBuffValue(bool value) => new(OrvBuffValueType.BVT_BOOL) { bv = value };
    public static implicit operator OrvBuffValue(string value) => new(OrvBuffValueType.BVT_STR) { sv = value };

    public static OrvBuffValueType toVT<T>() =>
        typeof(T) == typeof(int) ? OrvBuffValueType.BVT_INT
        : typeof(T) == typeof(float) || typeof(T) == typeof(fInt) ? OrvBuffValueType.BVT_FLOAT
        : typeof(T) == typeof(bool) ? OrvBuffValueType.BVT_BOOL
        : typeof(T) == typeof(string) ? OrvBuffValueType.BVT_STR
        : OrvBuffValueType.BVT_NIL;

    public readonly bool isType<T>() => type == toVT<T>();

    /// <summary>
    /// The field is handed out even when the result is false, so only the result tells whether the
    /// value means anything.
    /// </summary>
    public readonly bool TryGet(out int value)
    {
        value = iv;
        return type == OrvBuffValueType.BVT_INT;
    }

    public readonly bool TryGet(out fInt value)
    {
        value = fv;
        return type == OrvBuffValueType.BVT_FLOAT;
    }

    public readonly bool TryGet(out bool value)
    {
        value = bv;
        return type == OrvBuffValueType.BVT_BOOL;
    }

    public readonly bool TryGet(out string value)
    {
        value = SValue;
        return type == OrvBuffValueType.BVT_STR;
    }

    public bool TrySet(in OrvBuffValue v)
    {
        if (!IsSameKind(v))
            return false;
        // This replaces the whole struct, even its readonly kind, so the check above is what keeps
        // the kind fixed.
        this = v;
        return true;
    }

    /// <summary>Reads a value of this kind. What is no number leaves a whole number at 0, a decimal one as it was.</summary>
    public bool TryParse(string? text)
    {
        switch (type)
        {
            case OrvBuffValueType.BVT_INT:
                return int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out iv);
            case OrvBuffValueType.BVT_FLOAT:
                return float.TryParse(text, CultureInfo.InvariantCulture, out float value) && TrySet(value);
            case OrvBuffValueType.BVT_BOOL:
                // Text that is no flag leaves false here, not the true of a new value.
                return bool.TryParse(text, out bv);
            default:
                // The nil kind lands here as well as strings; TrySet then refuses the string, so
                // the result is false.
                return TrySet(text ?? "");
        }
    }

    public bool TryAdd(in OrvBuffValue v)
    {
        if (!IsSameKind(v))
            return false;
        switch (type)
        {
            case OrvBuffValueType.BVT_INT: iv += v.iv; break;
            case OrvBuffValueType.BVT_FLOAT: fv += v.fv; break;
            // Adding can only switch a flag on: true plus false stays true.
            case OrvBuffValueType.BVT_BOOL: bv |= v.bv; break;
            case OrvBuffValueType.BVT_STR: sv += v.sv; break;
        }
        return true;
    }

    /// <summary>Adds to a number of either kind; a whole one takes the whole part.</summary>
    public bool TryFloatAdd(fInt r) => type == OrvBuffValueType.BVT_INT ? TryAdd((int)r) : TryAdd(r);

    /// <summary>This decimal number times another; false for a whole one.</summary>
    public readonly bool TryFloatMul(fInt v, out fInt r)
    {
        bool fits = type == OrvBuffValueType.BVT_FLOAT;
        r = fits ? fv * v : default;
        return fits;
    }

    /// <summary>This number, of either kind, times a decimal one.</summary>
    public readonly bool TryFloatMul(in OrvBuffValue v, out fInt r)
    {
        bool isNumber = type is OrvBuffValueType.BVT_INT or OrvBuffValueType.BVT_FLOAT;
        bool fits = isNumber && v.type == OrvBuffValueType.BVT_FLOAT;
        // A whole number is widened before multiplying, so the fraction survives: 15 times 0.5
        // gives 7.5. Only TryFloatAdd cuts it, adding 7 to a whole number.
        r = !fits ? default : (type == OrvBuffValueType.BVT_INT ? iv : fv) * v.fv;
        return fits;
    }

    public readonly bool Equal(in OrvBuffValue v) => IsSameKind(v) && type switch
    {
        OrvBuffValueType.BVT_INT => iv == v.iv,
        OrvBuffValueType.BVT_FLOAT => fv == v.fv,
        OrvBuffValueType.BVT_BOOL => bv == v.bv,
        _ => SValue == v.SValue,
    };

    /// <summary>
    /// Nil matches nothing, not even another nil, so such a value can't be set or added to, and
    /// Equal is false for two of them.
    /// </summary>
    private readonly bool IsSameKind(in OrvBuffValue v) => type == v.type && type != OrvBuffValueType.BVT_NIL;
}
