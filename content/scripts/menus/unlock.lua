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

function Unlock.GoBack() InGameUI.GoBack() end
