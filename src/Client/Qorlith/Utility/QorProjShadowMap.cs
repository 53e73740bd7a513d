namespace Qorlith;

/// <summary>Throws the shadows of a scene onto its ground. It can't do so yet, and says so.</summary>
public class QorProjShadowMap : Component
{
    public bool Initialize(ProjCfg? param, Color fogColor, float fogmax, bool fixedshadowRect) => false;

    public void Adjust(Vector3 pos)
    {
    }

    [Serialized]
    public class ProjCfg
    {
        public Vector3 LightDir;
        public float ShadowStrength = 0.0218f;

        /// <summary>The shadow doesn't care how high things stand.</summary>
        public bool SupportYIgnore = true;

        public float Hight = 40;

        /// <summary>Layers of what throws shadows, and of what they fall on.</summary>
        public int ShadowLayer, GroundLayer;
    }
}
