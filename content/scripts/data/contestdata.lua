-- Who holds the buildings that guilds fight over, for their labels on the map. The local server runs no contests, so the
-- holders are fixed, and the times count from the map's first opening.

FortsData, GovernmentData, StrongholdData, FortressData, PveMonsterData = {}, {}, {}, {}, {}

local MINUTE, HOUR = 60, 3600

local rebels = { ID = 0, Banner = "", Name = "", Badge = 0 }
local greenvale = { ID = 1, Banner = "GVL", Name = "Green Vale", Badge = 10101 }
local ironpact = { ID = 2, Banner = "IRN", Name = "Iron Pact", Badge = 20202 }

-- Defines a function for each of the guild's values, such as GetRulerGuildID and GetRulerGuildBanner.
local function heldby(module, beginning, guild)
  for key, value in pairs(guild) do
    module[beginning .. key] = function() return value end
  end
end

local function after(seconds)
  return function() return (WorldMap and WorldMap.OpenedAt or Orvane.GameTime.GetSecTime()) + seconds end
end

heldby(FortsData, "GetOwnerGuild", rebels)
FortsData.GetContendStartTime = after(5 * MINUTE)
function FortsData.GetOccupyGuildNum() return 0 end
function FortsData.isAvailable() return true end

heldby(GovernmentData, "GetGOVRulerGuild", ironpact)
heldby(GovernmentData, "GetTurretRulerGuild", greenvale)
GovernmentData.GetGOVContendStartTime = after(2 * HOUR)
GovernmentData.GetGOVContendEndTime = after(6 * HOUR)

heldby(StrongholdData, "GetRulerGuild", greenvale)
StrongholdData.GetContendStartTime = after(-10 * MINUTE)
StrongholdData.GetContendEndTime = after(3 * HOUR)

heldby(FortressData, "GetRulerGuild", ironpact)
FortressData.GetContendStartTime = after(-3 * HOUR)
FortressData.GetContendEndTime = after(-HOUR)

-- Marches don't fight, so no treasure has been attacked.
function PveMonsterData.HasAttackPveMonster() return false end
