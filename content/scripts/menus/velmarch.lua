-- The story that leads a new player into the teaching battle.

Velmarch = {}

local ui, teaching = require "ui", require "battle/teaching"

function Velmarch.Awake() ui.onclick(Velmarch, "start", teaching.enter) end

function Velmarch.Update()
  if ui.isenterpressed() and not GUIMgr.Instance:FindMenu("MessageBox") then
    Velmarch.gameObject:FindChild("start"):Send("OnClick")
  end
end

-- There is nothing behind it.
function Velmarch.GoBack() ShowExit() end
