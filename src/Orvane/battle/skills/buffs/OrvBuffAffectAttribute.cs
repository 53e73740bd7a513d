namespace Orvane;

/// <summary>
/// An attribute of a unit that buffs change. Their changes pile up, and the base value returns as a whole when the last
/// of them lets go.
/// </summary>
public class OrvBuffAffectAttribute
{
    private int mCount;
    private OrvBuffValue mSource;
    private OrvBuffValue mTmp;
    private Action? mResetCallBack;

    public int ICurValue => mTmp.IValue;
    public fInt FCurValue => mTmp.FValue;
    public bool BCurValue => mTmp.BValue;
    public string SCurValue => mTmp.SValue;

    public int IBaseValue => mSource.IValue;
    public fInt FBaseValue => mSource.FValue;
    public bool BBaseValue => mSource.BValue;
    public string SBaseValue => mSource.SValue;

    /// <param name="rcb">Called whenever the base value returns.</param>
    public void Init(in OrvBuffValue source, Action? rcb) =>
        (mSource, mTmp, mResetCallBack, mCount) = (source, source, rcb, 0);

    public void ReferenceCount() => mCount++;

    public void ReleaseCount()
    {
        if (--mCount <= 0)
            Reset();
    }

    /// <summary>Back to the base value, whoever still holds the attribute.</summary>
    public void Reset()
    {
        mTmp = mSource;
        mCount = 0;
        mResetCallBack?.Invoke();
    }

    /// <summary>A value of this attribute's kind, at its default when the string isn't one.</summary>
    public OrvBuffValue Parse(string? text)
    {
        var value = new OrvBuffValue(mSource.VType);
        value.TryParse(text);
        return value;
    }

    public bool Set(in OrvBuffValue v) => mTmp.TrySet(v);

    public bool Add(in OrvBuffValue v) => mTmp.TryAdd(v);

    /// <summary>Raises a decimal number by a fraction of its base value: 0.1 is a tenth.</summary>
    public void AddPercent(fInt v)
    {
        if (mSource.TryFloatMul(v, out fInt r))
            mTmp.TryFloatAdd(r);
    }

    /// <summary>The same for numbers of both kinds.</summary>
    public void AddPercent(in OrvBuffValue v)
    {
        if (mSource.TryFloatMul(v, out fInt r))
            mTmp.TryFloatAdd(r);
    }

    public bool EqualSource() => mSource.Equal(mTmp);

    public bool IsType<T>() => mSource.isType<T>();
}
