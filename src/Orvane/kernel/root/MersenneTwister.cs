namespace Orvane;

/// <summary>The published 32-bit generator with 624 words of state and single-word seeding.</summary>
internal sealed class MersenneTwister
{
    private const int Size = 624;
    private const int Middle = 397;

    private readonly uint[] state = new uint[Size];
    private int next = Size;

    public MersenneTwister(uint seed)
    {
        state[0] = seed;
        for (uint i = 1; i < Size; i++)
            state[i] = 1_812_433_253 * (state[i - 1] ^ state[i - 1] >> 30) + i;
    }

    public uint Next()
    {
        if (next == Size)
            Refill();
        uint y = state[next++];
        y ^= y >> 11;
        y ^= y << 7 & 0x9d2c5680;
        y ^= y << 15 & 0xefc60000;
        return y ^ y >> 18;
    }

    private void Refill()
    {
        for (int i = 0; i < Size; i++)
        {
            uint joined = state[i] & 0x80000000 | state[(i + 1) % Size] & 0x7fffffff;
            state[i] = state[(i + Middle) % Size] ^ joined >> 1 ^ ((joined & 1) == 0 ? 0 : 0x9908b0df);
        }
        next = 0;
    }
}
