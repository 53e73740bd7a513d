-- The developers' console: its component does the work.

LuaConsole = {}

local ui = require "ui"

function LuaConsole.Awake()
  ui.onclick(LuaConsole, "tools", function() GUIMgr.Instance:CreateMenu("GM", true) end)
end
