using ContentTool.Troops;

namespace ContentTool.Battlefields;

public static class Camps
{
    /// <summary>Tents and stores around a base in the middle of the lane, clear of the way to it.</summary>
    /// <param name="towards">1 when its enemy is to the right, -1 when to the left.</param>
    public static Battlefield Camp(this Battlefield plan, float x, int towards, Livery livery)
    {
        float near = plan.Lane.Y, far = plan.Lane.Top;
        return plan
            .Yard(X(0.6f), far - 2.2f, 3).Yard(X(-0.5f), near + 2, 2.2f)
            .Put(X(-3.2f), far - 1.6f, -12 * towards, 2.2f, s => Litter.Tent(s, livery))
            .Put(X(0.2f), far - 0.8f, 8 * towards, 2.2f, s => Litter.Tent(s, livery))
            .Put(X(3), far + 0.4f, 0, 0.6f, s => Litter.Banner(s, livery))
            .Put(X(2.8f), far - 2.2f, 0, 0.6f, static s => s.Column(Paint.DarkStone, default, 0.5f, 0.16f, 7, 0.42f, Paint.Ink))
            .Show("level/campfire", new(X(2.8f), 0, far - 2.2f))
            .Put(X(-0.6f), near + 1.8f, 20, 1.4f, Litter.Crates).Put(X(1.4f), near + 1, 0, 1, Litter.Barrels)
            .Put(X(4.6f), near + 0.2f, 0, 0.8f, static s => Litter.Parapet(s, 5))
            .Put(X(-4), near + 2.6f, 40 * towards, 2.4f, s => Litter.Truck(s, Livery.Olive));

        float X(float ahead) => x + ahead * towards;
    }
}
