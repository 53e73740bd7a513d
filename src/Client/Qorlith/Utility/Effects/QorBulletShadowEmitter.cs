namespace Qorlith;

/// <summary>Scenes may carry one for the shadows of bullets. Nothing feeds it, so it draws nothing.</summary>
public class QorBulletShadowEmitter : Component;
