namespace Engine;

/// <summary>
/// The engine classes exposed to scripts. They are in the module "Engine"; widgets and tweens, which screens use all the time,
/// are globals. An object of a class that is missing here can be passed around, no more.
/// </summary>
internal static class EngineClasses
{
    public static void Expose(ScriptState scripts)
    {
        WidgetClasses.Expose(scripts);
        scripts.Expose(
            "Engine",
            typeof(SceneObject), typeof(Component), typeof(Camera), typeof(Projector), typeof(Sun),
            typeof(Renderer), typeof(MeshRenderer), typeof(SkinnedRenderer), typeof(Collider), typeof(BoxCollider),
            typeof(CapsuleCollider), typeof(MeshCollider), typeof(Material), typeof(Shader), typeof(Uniforms),
            typeof(Texture), typeof(RenderTarget), typeof(Mesh), typeof(Clip), typeof(ClipPlayer), typeof(ClipState), typeof(StateAnimator),
            typeof(Trail), typeof(ParticleEmitter), typeof(ParticleShape), typeof(ParticleSheet), typeof(ParticleOverrides),
            typeof(Sound), typeof(SoundSource), typeof(SoundListener), typeof(TextAsset), typeof(ContentBundle));
        scripts.Expose(
            "Engine",
            typeof(Vector2), typeof(Vector3), typeof(Vector4), typeof(Quaternion), typeof(Matrix), typeof(Color), typeof(Rect),
            typeof(BoundingBox), typeof(Ray), typeof(RayHit), typeof(Curve), typeof(CurveKey), typeof(Maths), typeof(GameRandom));
        scripts.Expose(
            "Engine",
            typeof(Game), typeof(Clock), typeof(Screen), typeof(RenderSettings), typeof(Layers), typeof(Physics), typeof(Log),
            typeof(Machine), typeof(Preferences), typeof(DeviceInput), typeof(Touch), typeof(WebRequest));
        scripts.Expose(
            "Engine",
            typeof(Key), typeof(TouchPhase), typeof(AmbientMode), typeof(FogMode), typeof(ClearMode), typeof(LogLevel),
            typeof(ClipWrap), typeof(MixMode), typeof(ParticleFacing), typeof(ParticleShapeKind), typeof(NetworkKind), typeof(PlatformKind), typeof(SystemLanguage));
    }
}
