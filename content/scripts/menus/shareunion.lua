-- Shares an invitation. A desktop has no social network: its publisher puts the text on the clipboard.

ShareUnion = {}

local ui = require "ui"

function ShareUnion.Awake()
  local invitation = ui.text("Share_Invitation", ServerListData.GetCurrentZoneName())
  ui.write(ShareUnion, "window/invitation", invitation)
  ui.onclick(ShareUnion, "window/share", function() GUIMgr.Instance:SendMessageToSocial(0, 0, "Tarsk", invitation, "", "") end)
  ui.onclick(ShareUnion, "window/close", function() ui.close("ShareUnion") end)
end

-- The publisher has shared it.
function ShareUnion.SocialCallback()
  FloatText.Show(ui.text("Share_Copied"), { r = 0.7, g = 1, b = 0.6, a = 1 })
end
