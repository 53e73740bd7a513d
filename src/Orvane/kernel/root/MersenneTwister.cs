namespace Orvane;

/// <summary>The published 32-bit generator with 624 words of state and single-word seeding.</summary>
internal sealed class MersenneTwister
{
    private const int Size = 624;
    private const int Middle = 397;

    private readonly uint[] state = new uint[Size];
    private int next;

    public MersenneTwister(uint seed)
    {
        state[0] = seed;
        for (uint i = 1; i < Size; i++)
            state[i] = 1_812_433_253 * (state[i - 1] ^ state[i - 1] >> 30) + i;
    }

    public uint Next()
    {
        // Renews one word a call: a battle that draws little never pays for all 624.
        uint[] words = state;
        int at = next;
        next = at + 1 == Size ? 0 : at + 1;
        uint y = words[at < Size - Middle ? at + Middle : at + Middle - Size] ^ Mix(words[at], words[next]);
        words[at] = y;
        y ^= y >> 11;
        y ^= y << 7 & 0x9d2c5680;
        y ^= y << 15 & 0xefc60000;
        return y ^ y >> 18;
    }

    private static uint Mix(uint word, uint following)
    {
        uint joined = word & 0x80000000 | following & 0x7fffffff;
        return joined >> 1 ^ (0 - (joined & 1) & 0x9908b0df);
    }
}
