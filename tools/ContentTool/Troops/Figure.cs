using System.Text.Json.Nodes;
using ContentTool.Models;
using Engine;

namespace ContentTool.Troops;

/// <summary>
/// What stands or moves on a battlefield, modelled around the origin with its front towards +z. Shots leave from a bone
/// called "muzzle", and one called "turret" follows the target.
/// </summary>
public abstract class Figure
{
    public const string Muzzle = "muzzle", Turret = "turret";

    /// <summary>Figures of a family have the same skeleton, and share their clips.</summary>
    public virtual string Family => GetType().Name.ToLowerInvariant();

    public abstract float Height { get; }

    /// <summary>Width and length of its shadow.</summary>
    public abstract Vector2 Footprint { get; }

    public abstract Motion[] Motions { get; }

    /// <summary>How it lies when it has died.</summary>
    public Pose Fallen => Array.Find(Motions, static motion => motion.Name == "die01")?.Keys[^1].Pose ?? Pose.Rest;

    public abstract Rig Build();

    /// <summary>Sets the fields of its QorUnit that differ from the defaults.</summary>
    public virtual void Describe(JsonObject unit)
    {
    }
}
