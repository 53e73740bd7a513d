-- The map's local mode: the script supplies what a server would.

local offline = {}

local view = require "map/view"

local shield, monster, home, camp = 0, 2, 1, 7

local homes

local function place(each)
  view.map:SetHomeData(each.x, each.y, each.name, each.level, each.banner, each.picture or 0)
  if each.isshielded then
    view.map:ShowEffect(each.x, each.y, shield)
  end
end

function offline.reset()
  homes = {
    { x = 106, y = 202, name = MainData.GetCharName(), level = MainData.GetLevel(), banner = "GVL", picture = -1, isshielded = true },
    { x = 109, y = 201, name = "Isolde", level = 24, banner = "GVL" },
    { x = 107, y = 207, name = "Tobin", level = 9, picture = 104 },
  }
end

-- A jump empties the map's caches.
function offline.fill()
  local map, now = view.map, Orvane.GameTime.GetSecTime()
  for _, each in ipairs(homes) do
    place(each)
  end
  map:UpdateSprite()
  map:ClearPathData()
  map:ClearLine()
  map:SetPathData(106, 202, 112, 207, MainData.GetCharName(), monster, now, 40, "GVL")
  map:SetPathData(107, 207, 109, 201, "Tobin", home, now, 50, nil)
  map:SetPathData(109, 201, 102, 202, "Isolde", camp, now, 60, nil)
  map:DrawLine()
  map:SetCustomLine("road", 106, 202, 107, 207, { r = 1, g = 0.85, b = 0.4, a = 1 }, 5)
end

-- Removes the home on a tile, or places one there.
function offline.toggle(x, y)
  local map = view.map
  for i, each in ipairs(homes) do
    if each.x == x and each.y == y then
      table.remove(homes, i)
      map:RemoveHomeData(x, y)
      map:HideEffect(x, y)
      return map:UpdateSprite()
    end
  end
  if map:GetSprite(x, y) == 0 then
    homes[#homes + 1] = { x = x, y = y, name = "Settler", level = math.random(30) }
    place(homes[#homes])
    map:UpdateSprite()
  end
end

return offline
