-- The zones that the login server offers, and the one in which the player plays.

ServerListData = {}

local net = require "net"

-- Each is a DtoAreaZoneInfo with the DtoAreaInfo that holds it.
local entries, current = {}, nil

local function find(zoneid)
  for i, entry in ipairs(entries) do
    if entry.zone.zoneId == zoneid then
      return i
    end
  end
end

-- Takes the response with the zone list. The player's own zones come first: they name the character.
function ServerListData.Update(response)
  entries, current = {}, nil
  for _, areas in ipairs { response.myAreaInfo, response.allAreaInfo } do
    for _, area in ipairs(areas) do
      for _, zone in ipairs(area.zonelist) do
        if not find(zone.zoneId) then
          entries[#entries + 1] = { zone = zone, area = area }
        end
      end
    end
  end
end

-- A zone that the list lacks is offered all the same: the server has the last word.
function ServerListData.Choose(zoneid)
  if not find(zoneid) then
    entries[#entries + 1] = { zone = { zoneId = zoneid, zoneName = "#" .. zoneid }, area = {} }
  end
  current = find(zoneid)
end

-- Chooses the next zone, or with -1 the one before.
function ServerListData.Step(by)
  current = (current + by - 1) % #entries + 1
end

function ServerListData.GetCount() return #entries end
function ServerListData.GetCurrentZone() return current and entries[current].zone end
function ServerListData.GetCurrentZoneId() return current and entries[current].zone.zoneId or 0 end
function ServerListData.GetCurrentZoneName() return current and entries[current].zone.zoneName or "" end
function ServerListData.GetCurrentAreaBytes() return net.encode("DtoAreaInfo", entries[current].area) end
