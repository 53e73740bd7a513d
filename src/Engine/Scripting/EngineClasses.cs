namespace Engine;

/// <summary>
/// The engine's own part of what scripts know. It stands in the module "Engine"; widgets and tweens, which screens name
/// all the time, belong among the globals. An object of a class that is missing here can be passed around, no more.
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
            typeof(CapsuleCollider), typeof(MeshCollider), typeof(Material), typeof(Shader), typeof(ShaderValues),
            typeof(Texture), typeof(Picture), typeof(Mesh), typeof(Clip), typeof(ClipPlayer), typeof(ClipState), typeof(StateAnimator),
            typeof(Trail), typeof(ParticleSource), typeof(ParticleShape), typeof(ParticleSheet), typeof(ParticleStart),
            typeof(Sound), typeof(SoundSource), typeof(SoundListener), typeof(TextAsset), typeof(ContentBundle));
        scripts.Expose(
            "Engine",
            typeof(Vector2), typeof(Vector3), typeof(Vector4), typeof(Quaternion), typeof(Matrix), typeof(Color), typeof(Rect),
            typeof(Box), typeof(Ray), typeof(RayHit), typeof(Curve), typeof(CurveKey), typeof(Maths), typeof(Chance));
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
