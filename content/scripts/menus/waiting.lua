-- Shows that the client is waiting for a response.

Waiting = {}

local ui = require "ui"

-- A loading screen says so already.
function Waiting.LateUpdate()
  if ui.isopen(Waiting) then
    Waiting.gameObject:FindChild("sign").Active = not GUIMgr.Instance:FindMenu("loading")
  end
end
