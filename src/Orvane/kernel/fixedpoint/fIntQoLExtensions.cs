/*
 * Turns a whole number into an fInt, as in 3.FI().
 */
namespace Fixedpoint;

public static class fIntQoLExtensions
{
    public static fInt FI(this int i) => new(i);
}
