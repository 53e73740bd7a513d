-- What belongs to being signed in: the server's clock, and the server's word that the session is over.

local net = require "net"

net.onconnected(function()
  net.request("MsgServerGameTimeRequest", { clientTime = Orvane.GameTime.GetSecTime() }, function(response)
    if response.serverTime > 0 then
      -- Clocks that agreed at the request do so still, though a second may have begun since.
      local agrees = response.serverTime == response.clientTime
      Orvane.GameTime.SetServerTime(agrees and Orvane.GameTime.GetSecTime() or response.serverTime)
    end
  end)
end)

-- The connection ends right after these; the box that reports it then gives the reason.
local function kickoff()
  GUIMgr.Instance.kickOff = true
end

net.onpush("MsgOfflineByDuplicateLoginPush", kickoff)
net.onpush("MsgNotifyUserOfflinePush", kickoff)
