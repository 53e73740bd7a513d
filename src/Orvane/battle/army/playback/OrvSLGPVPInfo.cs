using Engine;

namespace Orvane.SLGPVP;

/// <summary>All that a shown army battle is made of.</summary>
public class OrvSLGPVPInfo
{
    /// <summary>Where the attackers' phalanxes stand, by slot.</summary>
    public Vector3[] LeftPhalanxLayout = [];

    /// <summary>Where the defenders' phalanxes stand, by slot.</summary>
    public Vector3[] RightPhalanxLayout = [];

    /// <summary>Where the attackers look.</summary>
    public Vector3 LeftDir;

    public Vector3 RightDir;
    public Vector3[] SoliderLayout = [];
    public Vector3[] TankLayout = [];

    /// <summary>The positions of the machine-gun towers.</summary>
    public Vector3[] MGLayout = [];

    /// <summary>The positions of the cannons.</summary>
    public Vector3[] PLayout = [];

    public OrvSLGPlayer[] Players = [];
    public uint RandomSeed;

    /// <summary>The document of the grid.</summary>
    public string MapData = "";

    public string strAConfig = "";
    public string strDConfig = "";

    /// <summary>How many soldiers a figure stands for, by phalanx type.</summary>
    public string strPhalanxConfig = "";
}
