/*
 * Carries one element of a level between its XML form and the OrvElementData that a level holds.
 * ReadFromXml and WriteToXml convert it from and to attributes and Collide children, while the
 * AddCollideInfo overloads and AddBoundsInfo take shapes from colliders and boxes instead. Shapes
 * from these sources gather in mCollideInfo, which grows until ClearCollideInfo empties it. Clone
 * copies the description without team and shapes, and ToOrvElementData hands on only part of the
 * values.
 */
using System.Globalization;
using System.Xml.Linq;
using Engine;
using static Orvane.Level.OrvElementData;

namespace Orvane.Level;

/// <summary>Something that stands in the level, as its document describes it.</summary>
[Serialized]
public class XElementData
{
    public int uniqueId;
    /// <summary>
    /// Cast from the document's number without a check, so a number that has no name is kept, not
    /// refused.
    /// </summary>
    public XLevelDefine.ElementType elementType;
    public string? name;
    public int tableId;
    public Vector3 position;

    /// <summary>Where it faces; "rotation" in the document.</summary>
    public Vector3 forward;

    /// <summary>
    /// The attribute is "Team", with a capital. Clone leaves it at 0.
    /// </summary>
    public int teamId;
    public Vector3 scale;

    /// <summary>Its scene object starts active.</summary>
    public bool activeWhenInitial;

    /// <summary>It comes into the scene with the level.</summary>
    public bool isGlobal;

    /// <summary>The elements that hang below this one.</summary>
    public int[]? linkedElementsUID;

    public bool isFloatInBeginning;
    public readonly List<CollideInfo> mCollideInfo = [];

    /// <summary>
    /// Numbers and flags must be present, or a FormatException names the attribute; the fields read
    /// before it have changed by then. A missing name becomes an empty string. linkedElementsUID
    /// isn't touched.
    /// </summary>
    public void ReadFromXml(XElement element)
    {
        uniqueId = element.Whole("uniqueId");
        elementType = (XLevelDefine.ElementType)element.Whole("elementType");
        name = element.Text("name");
        tableId = element.Whole("tableId");
        activeWhenInitial = element.Flag("activeWhenInitial");
        position = element.Vector("position");
        forward = element.Vector("rotation");
        teamId = element.Whole("Team");
        scale = element.Vector("scale");
        isGlobal = element.Flag("isGlobal");
        isFloatInBeginning = element.Flag("isFloatInBeginning");
        // Appends, so a second read into the same object doubles the shapes unless
        // ClearCollideInfo runs first. Only centre, size and rotation are taken; a shape's other
        // fields keep their defaults.
        mCollideInfo.AddRange(element.Elements("Collide").Select(shape => new CollideInfo
        {
            centerPosition = shape.Vector("center"),
            size = shape.Vector("size"),
            rotation = shape.Vector("rotation"),
        }));
    }

    /// <summary>Replaces the attributes and shapes that the element has already.</summary>
    public void WriteToXml(XElement element)
    {
        element.SetAttributeValue("uniqueId", uniqueId);
        element.SetAttributeValue("elementType", (int)elementType);
        // SetAttributeValue removes an attribute when it gets null, so a null name is written as
        // an empty one.
        element.SetAttributeValue("name", name ?? "");
        element.SetAttributeValue("tableId", tableId);
        // Interpolation writes "True" or "False"; LevelXml.Flag reads them back, since
        // bool.TryParse ignores case.
        element.SetAttributeValue("activeWhenInitial", $"{activeWhenInitial}");
        // Vectors of the element keep their full precision, those of shapes only two decimals:
        // 1.234 stays so in a position but becomes 1.23 in a shape's centre.
        element.SetAttributeValue("position", Exact(position));
        element.SetAttributeValue("rotation", Exact(forward));
        element.SetAttributeValue("scale", Exact(scale));
        element.SetAttributeValue("isGlobal", $"{isGlobal}");
        element.SetAttributeValue("isFloatInBeginning", $"{isFloatInBeginning}");
        element.SetAttributeValue("Team", teamId);
        // Null and an empty array both give an empty string; the ids 3 and 7 give "3,7".
        element.SetAttributeValue("linkedElementsUID", string.Join(',', linkedElementsUID ?? []));
        // Without this, writing twice to the same element would repeat the shapes. Children of
        // other names stay.
        element.Elements("Collide").Remove();
        element.Add(mCollideInfo.Select(shape => new XElement(
            "Collide", new XAttribute("Type", shape.typeName ?? ""),
            new XAttribute("center", LevelXml.Rounded(shape.centerPosition)), new XAttribute("height", shape.height),
            new XAttribute("radius", shape.radius), new XAttribute("direction", shape.direction),
            new XAttribute("size", LevelXml.Rounded(shape.size)),
            new XAttribute("rotation", LevelXml.Rounded(shape.rotation)))));
    }

    /// <summary>Always true: an element loads nothing of its own.</summary>
    public bool CheckResIsReady(string levelChapterPath) => true;

    /// <summary>The same for a new element, which belongs to no team and has no shapes yet.</summary>
    public XElementData Clone() => new()
    {
        uniqueId = uniqueId,
        elementType = elementType,
        name = name,
        tableId = tableId,
        activeWhenInitial = activeWhenInitial,
        position = position,
        forward = forward,
        scale = scale,
        isGlobal = isGlobal,
        linkedElementsUID = linkedElementsUID?.ToArray(),
        isFloatInBeginning = isFloatInBeginning,
    };

    /// <summary>
    /// The centre is taken as the collider has it; the owner's position is added only for a box.
    /// </summary>
    public void AddCollideInfo(CapsuleCollider capsule) => mCollideInfo.Add(CollideInfo.Of(capsule));

    /// <summary>Takes a box as it stands in the scene.</summary>
    public void AddCollideInfo(BoxCollider box) => mCollideInfo.Add(new()
    {
        typeName = nameof(BoxCollider),
        centerPosition = box.Center + box.Owner.Position,
        size = box.Size,
        rotation = box.Owner.Forward,
    });

    /// <summary>
    /// The centre is used as given, and rotation stays zero.
    /// </summary>
    public void AddBoundsInfo(BoundingBox bounds) =>
        mCollideInfo.Add(new() { typeName = "bounds", centerPosition = bounds.Center, size = bounds.Size });

    public void ClearCollideInfo() => mCollideInfo.Clear();

    /// <summary>
    /// Name, scale and shapes don't go along. The type is cast by its number, so both enums must
    /// number their kinds alike: 2 has to mean Defense in each.
    /// </summary>
    public OrvElementData ToOrvElementData() => new()
    {
        uniqueId = uniqueId,
        tableId = tableId,
        position = position,
        forward = forward,
        teamId = teamId,
        elementType = (ElementType)elementType,
    };

    /// <summary>
    /// The invariant culture matters because commas separate the components: with a decimal comma,
    /// 1.5 would look like two of them.
    /// </summary>
    private static string Exact(Vector3 value) =>
        string.Create(CultureInfo.InvariantCulture, $"{value.X},{value.Y},{value.Z}");
}
