-- The displays of the guides. The client's GuideManager shows them and fills them in.

Guide = {}

local ui = require "ui"

local onward

function Guide.Awake() onward = Guide.gameObject:FindChild("talk/bg/btn_over") end

function Guide.Update()
  if onward.ActiveInScene and ui.isenterpressed() then
    onward:Send("OnClick")
  end
end
