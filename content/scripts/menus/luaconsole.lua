-- The developers' console: its component does the work.

LuaConsole = {}

local ui = require "ui"

function LuaConsole.Awake()
  ui.onclick(LuaConsole, "window/tools", function() GUIMgr.Instance:CreateMenu("GM", true) end)
end
