/*
 * Holds a whole number, decimal, bool or text under a kind that the constructor fixes. Setters and
 * adders check the kind first and return false, changing nothing, when it doesn't fit.
 * OrvBuffAffectAttribute keeps one such value as the base and another as the current one; as this
 * is a struct, assigning copies it, and changes to the current value leave the base alone.
 */
using System.Globalization;

namespace Orvane;

/// <summary>A value that buffs may change. Its kind stays; whatever doesn't fit the kind is refused.</summary>
public struct OrvBuffValue(OrvBuffValueType type)
{
    private int iv;
    private fInt fv;
    /// <summary>
    /// The initial true and the empty text come from the constructor; a default OrvBuffValue skips
    /// it and has false and null.
    /// </summary>
    private bool bv = true;
    private string sv = "";

    public readonly OrvBuffValueType VType => type;
    /// <summary>
    /// These properties don't check the kind: a whole number 5 has an FValue of 0 and a BValue of
    /// true. TryGet does check.
    /// </summary>
    public readonly int IValue => iv;
    public readonly fInt FValue => fv;
    public readonly bool BValue => bv;
    public readonly string SValue => sv;

    public static OrvBuffValueType toVT<T>() =>
        typeof(T) == typeof(int) ? OrvBuffValueType.BVT_INT
        : typeof(T) == typeof(float) || typeof(T) == typeof(fInt) ? OrvBuffValueType.BVT_FLOAT
        : typeof(T) == typeof(bool) ? OrvBuffValueType.BVT_BOOL
        : typeof(T) == typeof(string) ? OrvBuffValueType.BVT_STR
        : OrvBuffValueType.BVT_NIL;

    public readonly bool isType<T>() => type == toVT<T>();

    public readonly bool TryGet(out int value)
    {
        bool fits = type == OrvBuffValueType.BVT_INT;
        value = fits ? iv : 0;
        return fits;
    }

    public readonly bool TryGet(out fInt value)
    {
        bool fits = type == OrvBuffValueType.BVT_FLOAT;
        value = fits ? fv : default;
        return fits;
    }

    public readonly bool TryGet(out bool value)
    {
        bool fits = type == OrvBuffValueType.BVT_BOOL;
        value = fits && bv;
        return fits;
    }

    public readonly bool TryGet(out string value)
    {
        bool fits = type == OrvBuffValueType.BVT_STR;
        value = fits ? sv : "";
        return fits;
    }

    /// <summary>
    /// The assignment sits behind &amp;&amp;, so it runs only when the kind fits. Keep makes the
    /// result true whatever was set, so storing 0 or false also succeeds.
    /// </summary>
    public bool TrySet(int value) => type == OrvBuffValueType.BVT_INT && Keep(iv = value);
    public bool TrySet(float value) => TrySet((fInt)value);
    public bool TrySet(fInt value) => type == OrvBuffValueType.BVT_FLOAT && Keep(fv = value);
    public bool TrySet(bool value) => type == OrvBuffValueType.BVT_BOOL && Keep(bv = value);
    public bool TrySet(string value) => type == OrvBuffValueType.BVT_STR && Keep(sv = value);

    public bool TrySet(in OrvBuffValue v)
    {
        // BVT_NIL is refused even when both sides have it, since it has no value to copy.
        if (type != v.VType || type == OrvBuffValueType.BVT_NIL)
            return false;
        (iv, fv, bv, sv) = (v.iv, v.fv, v.bv, v.sv);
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
                // Text that is no bool, such as "1", overwrites the value with false.
                return bool.TryParse(text, out bv);
            default:
                // BVT_NIL lands here too, and TrySet refuses it.
                return TrySet(text ?? "");
        }
    }

    public bool TryAdd(fInt value) => type == OrvBuffValueType.BVT_FLOAT && Keep(fv += value);

    public bool TryAdd(in OrvBuffValue v)
    {
        if (type != v.VType || type == OrvBuffValueType.BVT_NIL)
            return false;
        switch (type)
        {
            case OrvBuffValueType.BVT_INT: iv += v.iv; break;
            case OrvBuffValueType.BVT_FLOAT: fv += v.fv; break;
            // Adding bools is an "or": once true, the value stays true whatever is added.
            case OrvBuffValueType.BVT_BOOL: bv |= v.bv; break;
            default: sv += v.sv; break;
        }
        return true;
    }

    /// <summary>Adds to a number of either kind; a whole one takes the whole part.</summary>
    public bool TryFloatAdd(fInt r) => type == OrvBuffValueType.BVT_INT ? Keep(iv += (int)r) : TryAdd(r);

    public readonly bool TryFloatMul(fInt v, out fInt r)
    {
        bool fits = type == OrvBuffValueType.BVT_FLOAT;
        r = fits ? fv * v : default;
        return fits;
    }

    public readonly bool TryFloatMul(in OrvBuffValue v, out fInt r)
    {
        r = default;
        if (v.VType != OrvBuffValueType.BVT_FLOAT)
            return false;
        if (type != OrvBuffValueType.BVT_INT)
            return TryFloatMul(v.fv, out r);
        // Multiplied as a decimal, so the fraction is lost only in TryFloatAdd: 25 times 0.5 gives
        // 12.5, which raises a whole number by 12.
        r = new fInt(iv) * v.fv;
        return true;
    }

    /// <summary>
    /// Compares only the field of the shared kind; two BVT_NIL values are not equal.
    /// </summary>
    public readonly bool Equal(in OrvBuffValue v) => type == v.VType && type switch
    {
        OrvBuffValueType.BVT_INT => iv == v.iv,
        OrvBuffValueType.BVT_FLOAT => fv == v.fv,
        OrvBuffValueType.BVT_BOOL => bv == v.bv,
        OrvBuffValueType.BVT_STR => sv == v.sv,
        _ => false,
    };

    /// <summary>Lets a setter answer in the expression that sets.</summary>
    private static bool Keep<T>(T _) => true;
}
