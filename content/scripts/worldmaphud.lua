-- What the scripts add to the labels of the world map. The client fills each label first, then hands over those kinds that are
-- enabled here.

WorldMapHUD = {}

local net = require "net"

local HOME, ARENA_CENTRE, WORLD_CITY, LAST_ENTRY_KIND = 1, 20, 26, 27
local ATTACK_MONSTER = 7
local NAME = 1
local OWN = { r = 0.45, g = 1, b = 0.35, a = 1 }

local function tintown(label, owner)
  if owner == label:GetPlayerID() then label:SetWidgetColor(NAME, OWN) end
end

-- The last two share their templates with smaller buildings, so their labels are moved out of the way.
local decorate = {
  [HOME] = function(label) tintown(label, label:GetBaseOwnerID()) end,
  [ARENA_CENTRE] = function(label)
    label:SetWidgetY(0, -28)
    label:SetWidgetY(1, -50)
    label:SetWidgetY(2, -38)
  end,
  [WORLD_CITY] = function(label) label:SetWidgetY(0, -70) end,
}

-- A flag for each kind of entry, from 0 on.
function WorldMapHUD.GetSwitch_MapHUDInfo4Luas()
  local flags = {}
  for kind = 0, LAST_ENTRY_KIND do
    flags[kind + 1] = decorate[kind] and 1 or 0
  end
  return table.concat(flags, ",")
end

-- Pairs of a march's kind and its flag, with ";" between them.
function WorldMapHUD.GetSwitch_PathHUDInfo4Luas() return ATTACK_MONSTER .. ",1" end

-- True would leave the labels of resource fields to InitializeHUD and RefreshHUD of this module.
function WorldMapHUD.EnableHotFixedDebug() return false end

-- For marches that the client has no vehicle for: the vehicle, the line's colour, and whether WorldMap is notified of the
-- arrival.
function WorldMapHUD.SetExpeditionID() return 9, { r = 1, g = 0.62, b = 0.2, a = 1 }, true end

function WorldMapHUD.SetHUDInfo(label, kind) decorate[kind](label) end

function WorldMapHUD.SetExpeditionHUDInfoInLua(label, pathid)
  tintown(label, net.decode("SEntryPathInfo", WorldMapMgr.Instance:GetPathMsg(pathid)).charid)
end
