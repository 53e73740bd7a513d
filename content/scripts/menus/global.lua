-- Texts that float over all screens.

Global = {}

local ui = require "ui"

local between = 50

function Global.Awake()
  -- It is always there, and covers nothing.
  GUIMgr.Instance:RemoveActiveMenu("Global")
end

function Global.AddNote(text, color)
  GUIMgr.Instance:BringForward(Global.gameObject)
  local notes = Global.gameObject:FindChild("notes")
  -- Older ones make room.
  for i = 0, notes.ChildCount - 1 do
    local old = notes:Child(i)
    old.LocalPosition = { x = 0, y = old.LocalPosition.y + between, z = 0 }
  end
  local note = Global.gameObject:FindChild("note"):Instantiate(notes)
  local label = note:FindChild("text"):Get(Label)
  label.Text, label.Color = text, color
  note.Active = true
  Notice.Add(note:Get(AlphaTween).Finished, function() note:Destroy() end)
end

-- The connection had been lost, and is back.
function Global.Reconnect()
  FloatText.Show(ui.text("Global_Reconnected"), { r = 0.7, g = 1, b = 0.6, a = 1 })
end

-- The world map has a different land in each mode of the arena; 0 is the usual one.
function Global.GetMobaMode() return 0 end
