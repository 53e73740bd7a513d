-- What developers try by hand: a button for each entry of the list.

GM = {}

local ui = require "ui"

local function openlocalmap()
  GUIMgr.Instance:CloseMenu("GM")
  WorldMap.Enter("offline")
end

local function openmapswitches()
  if not GUIMgr.Instance:FindMenu("WorldMap") then
    return FloatText.Show("Open the world map first.", { r = 1, g = 0.92, b = 0.7, a = 1 })
  end
  GUIMgr.Instance:CloseMenu("GM")
  ui.open("MapDebug")
end

-- Under the login's screen it would stay unseen, and end up behind the city's.
local function openshare()
  if GUIMgr.Instance:FindMenu("login") then
    return FloatText.Show("Sign in first.", { r = 1, g = 0.92, b = 0.7, a = 1 })
  end
  ui.close("GM")
  ui.open("ShareUnion")
end

local looksDestroyed = false

local tools = {
  { "Console", function() GUIMgr.Instance:ToggleLuaConsole() end },
  { "Log sounds", function() AudioManager.Instance.enableLog = not AudioManager.Instance.enableLog end },
  { "Log messages", function() Main.Instance:ToggleEnableNetworkLog() end },
  { "Ask something", function() MessageBox.Show("Is this a question?", function() end, function() end) end },
  { "Share", openshare },
  { "Free unused memory", function() GUIMgr.Instance:GC() end },
  { "Map without a server", openlocalmap },
  { "Map shader switches", openmapswitches },
  { "Destroyed look", function()
    looksDestroyed = not looksDestroyed
    GUIMgr.Instance:EnableDestroyEffect(looksDestroyed)
  end },
  { "Fail", function() error("This error was asked for.") end },
}

function GM.Awake()
  local list = GM.gameObject:FindChild("window/tools")
  local first = list:Child(0)
  for i, tool in ipairs(tools) do
    local button = i == 1 and first or first:Instantiate(list)
    button:FindChild("text"):Get(Label).Text = tool[1]
    UiEventHandler.Add(button:Get(Button).Clicked, tool[2])
  end
  ui.onclick(GM, "window/close", function() ui.close("GM") end)
end
