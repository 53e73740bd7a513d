/*
 * Tells apart the maps a client can watch; `Traveller.Tick` takes any but `World` for the arena.
 */
namespace LocalServer;

public enum MapKind
{
    World,
    Arena,
    GuildArena,
}
