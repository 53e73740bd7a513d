-- The maps that there are, and the messages by which each is entered, played and left. "number" is what Global.GetMobaMode
-- returns; "locate" responds with the player's home. The camera begins there, or so many tiles "ahead" on both axes: else the
-- window's edge would cut an arena's citadel.

local modes = {}

modes.world = { number = 0, title = "Map_World", icon = "world", locate = "SceneBaseInfoRequest", march = "MsgArmySetoutStarRequest" }

modes.arena = {
  number = 1, title = "Map_Arena", icon = "arena", ahead = 2,
  enter = "MsgMobaEnterRequest", locate = "MsgMobaClientMainDataRequest", march = "MsgMobaArmySetoutStarRequest",
}

modes.guildarena = {
  number = 2, title = "Map_GuildArena", icon = "guild", ahead = 2,
  enter = "GuildMobaEnterMapRequest", locate = "GuildMobaClientMainDataRequest", march = "GuildMobaArmySetoutStarRequest",
  leave = "GuildMobaQuitMapRequest",
}

-- Without a server, for developers.
modes.offline = { number = 0, title = "Map_Offline", icon = "world", home = { x = 106, y = 202 } }

return modes
