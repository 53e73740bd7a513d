-- Presents new troops. A guide's step opens and closes it.

Unlock = {}

local ui, supplies = require "ui", require "battle/supplies"

-- "what" is the menu's name, a comma, and the unit's row.
function Unlock.SetUnlockId(what)
  local unit = tonumber(what:match(",(%d+)"))
  for _, army in ipairs(supplies.armies) do
    if army.unit == unit then
      ui.component(Unlock, "bg_soldier/bg/picture", Sprite).SpriteName = army.picture
      ui.write(Unlock, "bg_soldier/bg/name", ui.text("Unlock_Army" .. unit))
    end
  end
end

-- Over a battle the back key is the battle's; a developer may have opened this alone.
function Unlock.GoBack()
  if GUIMgr.Instance:FindMenu("InGameUI") then
    InGameUI.GoBack()
  else
    ui.close("Unlock")
  end
end
