using Orvane.Level;

/// <summary>Brings into the scene what a level's document describes.</summary>
public static class LevelScene
{
    /// <summary>Creates an element's object.</summary>
    /// <returns>Null for a simple object, which is only a position.</returns>
    public static XLevelElement? Instantiate(this XElementData element) =>
        element.AddComponent(new SceneObject($"{element.uniqueId}_{element.name}"));

    /// <inheritdoc cref="Instantiate"/>
    public static XLevelElement? AddComponent(this XElementData element, SceneObject obj)
    {
        if (element.elementType is not (XLevelDefine.ElementType.Defense or XLevelDefine.ElementType.Unit))
            return null;
        XLevelInuObject made = obj.Add<XLevelInuObject>();
        made.Init(element);
        return made;
    }

    /// <summary>Marks the positions of the scenery's shapes.</summary>
    public static List<SceneObject> CreateCollideObjects(this XLevelDataXML level) =>
    [
        .. level.collideObjects.Select(shape => new SceneObject(shape.name)
        {
            Position = shape.position, Euler = shape.rotate, LocalScale = shape.scale,
        }),
    ];
}
