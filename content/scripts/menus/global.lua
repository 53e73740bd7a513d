-- Texts that float over all screens.

Global = {}

local net, ui = require "net", require "ui"

local between = 50

-- The latest is the last.
local notes

function Global.Awake()
  notes = {}
end

-- A note of a menu that has just closed may still finish fading, and is no longer in the list.
local function remove(matches)
  for i = #notes, 1, -1 do
    if matches(notes[i]) then
      table.remove(notes, i).object:Destroy()
    end
  end
end

-- It covers nothing, and only while it is open do scripts hear of a reconnect. So who closes all menus opens it again.
function Global.Open()
  if not GUIMgr.Instance:FindMenu("Global") then
    GUIMgr.Instance:CreateMenu("Global", true)
  end
  GUIMgr.Instance:RemoveActiveMenu("Global")
end

function Global.AddNote(text, color)
  GUIMgr.Instance:BringForward(Global.gameObject)

  remove(function(note) return note.text == text end)
  local object = Global.gameObject:FindChild("note"):Instantiate(Global.gameObject:FindChild("notes"))
  local label = object:FindChild("shade/text"):Get(Label)
  label.Text, label.Color = text, color
  object.Active = true
  notes[#notes + 1] = { text = text, object = object }
  UiEventHandler.Add(object:FindChild("shade"):Get(AlphaTween).Finished, function()
    remove(function(note) return note.object == object end)
  end)
  for i, note in ipairs(notes) do
    note.object.LocalPosition = { x = 0, y = (#notes - i) * between, z = 0 }
  end
end

-- The connection had been lost, and is back.
function Global.Reconnect()
  FloatText.Show(ui.text("Global_Reconnected"), { r = 0.7, g = 1, b = 0.6, a = 1 })
  net.notifyconnected(true)
end

-- The world map has a different land in each mode of the arena; 0 is the usual one.
function Global.GetMobaMode()
  local mode = WorldMap.GetMode()
  return mode and mode.number or 0
end
