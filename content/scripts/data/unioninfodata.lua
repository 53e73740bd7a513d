-- The player's guild; 0 is none.

UnionInfoData = {}

local net = require "net"

local id = 0

-- In an arena, entries and marches name sides where they name guilds elsewhere.
function UnionInfoData.GetGuildId()
  return Global.GetMobaMode() ~= 0 and MobaMainData.GetTeamID() or id
end

net.onconnected(function()
  net.request("MsgSeeMyGuildRequest", nil, function(response)
    id = response.guildInfo and response.guildInfo.guildId or 0
  end)
end)
