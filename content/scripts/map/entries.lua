-- What screens say about the entries and marches of the map.

local entries = {}

local ui = require "ui"

-- Kinds of marches.
local gather, garrison, hunt, attack, camp, storm, capture, besiege = 1, 4, 7, 8, 11, 17, 23, 26

-- By entry kind: its name, and the march that goes there.
local kinds = {
  [1] = { nil, attack },
  [2] = { "Map_Monster", hunt },
  [3] = { "Map_Food", gather },
  [4] = { "Map_Iron", gather },
  [5] = { "Map_Oil", gather },
  [6] = { "Map_Power", gather },
  [7] = { "Map_Camp", camp },
  [8] = { "Map_Camp", camp },
  [9] = { "Map_Monster", hunt },
  [10] = { "Map_GuildHall", gather },
  [11] = { "Map_TrainingField", camp },
  [12] = { "SiegeMonster_1", hunt },
  [13] = { "Duke_15", storm },
  [14] = { "GOV_ui7", storm },
  [15] = { "TurretName_1", storm },
  [16] = { "Map_Elite", hunt },
  [17] = { "Map_Stronghold", storm },
  [18] = { "Map_Fortress", storm },
  [26] = { "Map_WorldCity", besiege },
  [27] = { "map_rebel_1000", hunt },
}

local arenabuildings = { [1] = "Arena_Center", [2] = "Arena_EastGate", [3] = "Arena_WestGate", [7] = "Arena_Fort", [8] = "Arena_Depot" }

local sides = { "moba_mapzone1", "moba_mapzone2" }

local marches = {
  [gather] = "March_Gather", [garrison] = "March_Camp", [5] = "March_Rally", [9] = "March_Scout", [camp] = "March_Camp",
  [15] = "March_Siege", [24] = "March_Camp",
}

local function namekey(entry)
  local monster = entry.monster
  if entry.mobaBuild then
    return arenabuildings[entry.mobaBuild.buidingid]
  elseif monster and monster.guildMon and monster.guildMon.guildMonster then
    return "Map_GuildMonster"
  elseif monster and monster.digMon and monster.digMon.monsterBaseId ~= 0 then
    return "Map_Treasure"
  end
  return kinds[entry.data.entryType] and kinds[entry.data.entryType][1]
end

-- Nil is a tile without an entry.
function entries.name(entry)
  if entry and entry.home then
    return entry.home.name
  end
  return ui.text(entry and namekey(entry) or "Map_OpenLand")
end

-- Nil for entries without a level.
function entries.level(entry)
  local record = entry.res or entry.elite or entry.data.entryType == 2 and entry.monster
  return entry.home and entry.home.homelvl or record and record.level or nil
end

-- The name of a guild or, in an arena, of the side whose number is sent instead.
function entries.guild(guild)
  if not guild or guild.guildid == 0 then
    return nil
  elseif Global.GetMobaMode() ~= 0 then
    return sides[guild.guildid] and ui.text(sides[guild.guildid])
  end
  return "[" .. guild.guildbanner .. "] " .. guild.guildname
end

local function isofownguild(entry)
  local guild = entry.ownerguild and entry.ownerguild.guildid or 0
  return guild ~= 0 and guild == UnionInfoData.GetGuildId()
end

function entries.marchto(entry)
  if entry and entry.mobaBuild then
    return capture
  elseif entry and entry.home and isofownguild(entry) then
    return garrison
  end
  local kind = entry and kinds[entry.data.entryType]
  return kind and kind[2] or camp
end

function entries.purpose(march)
  return ui.text(march.status == -1 and "March_Return" or marches[march.pathType] or "March_Attack")
end

return entries
