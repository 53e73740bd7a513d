namespace Orvane;

/// <summary>
/// How a buff changes an attribute: once for as long as it lasts, or at each application. Those called "Hurt" take the value
/// for damage and send it through the damage formula.
/// </summary>
public enum ModifyMode
{
    MM_Value = 0,
    MM_Add = 1,
    MM_Add_Percent = 2,
    MM_Value_Hurt = 3,
    MM_Add_Hurt = 4,
    MM_Add_Percent_Hurt = 5,
}
