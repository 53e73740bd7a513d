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
    public void Init(int source, Action? rcb)
    {
        mSource = new OrvBuffValue(OrvBuffValueType.BVT_INT);
        mSource.TrySet(source);
        Begin(rcb);
    }

    /// <inheritdoc cref="Init(int, Action)"/>
    public void Init(fInt source, Action? rcb)
    {
        mSource = new OrvBuffValue(OrvBuffValueType.BVT_FLOAT);
        mSource.TrySet(source);
        Begin(rcb);
    }

    /// <inheritdoc cref="Init(int, Action)"/>
    public void Init(bool source, Action? rcb)
    {
        mSource = new OrvBuffValue(OrvBuffValueType.BVT_BOOL);
        mSource.TrySet(source);
        Begin(rcb);
    }

    /// <inheritdoc cref="Init(int, Action)"/>
    public void Init(string source, Action? rcb)
    {
        mSource = new OrvBuffValue(OrvBuffValueType.BVT_STR);
        mSource.TrySet(source);
        Begin(rcb);
    }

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

    /// <summary>A value of this attribute's kind, at its default when the text isn't one.</summary>
    public OrvBuffValue Parse(string? text)
    {
        var value = new OrvBuffValue(mSource.VType);
        value.TryParse(text);
        return value;
    }

    public bool Set(fInt v) => mTmp.TrySet(v);
    public bool Set(in OrvBuffValue v) => mTmp.TrySet(v);
    public bool Add(fInt v) => mTmp.TryAdd(v);
    public bool Add(in OrvBuffValue v) => mTmp.TryAdd(v);

    /// <summary>Raises the value by a part of the base value: 0.1 is a tenth.</summary>
    public void AddPercent(fInt v)
    {
        if (mSource.TryFloatMul(v, out fInt r))
            mTmp.TryFloatAdd(r);
    }

    /// <inheritdoc cref="AddPercent(fInt)"/>
    public void AddPercent(in OrvBuffValue v)
    {
        if (mSource.TryFloatMul(v, out fInt r))
            mTmp.TryFloatAdd(r);
    }

    public bool EqualSource() => mSource.Equal(mTmp);

    public bool IsType<T>() => mSource.isType<T>();

    private void Begin(Action? rcb) => (mTmp, mResetCallBack, mCount) = (mSource, rcb, 0);
}
