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
        uint[] words = state;
        // Three loops instead of one with a remainder for each index, which would cost more than the mixing.
        for (int i = 0; i < Size - Middle; i++)
            words[i] = words[i + Middle] ^ Mix(words[i], words[i + 1]);
        for (int i = Size - Middle; i < Size - 1; i++)
            words[i] = words[i + Middle - Size] ^ Mix(words[i], words[i + 1]);
        words[Size - 1] = words[Middle - 1] ^ Mix(words[Size - 1], words[0]);
        next = 0;
    }

    private static uint Mix(uint word, uint following)
    {
        uint joined = word & 0x80000000 | following & 0x7fffffff;
        return joined >> 1 ^ (0 - (joined & 1) & 0x9908b0df);
    }
}
