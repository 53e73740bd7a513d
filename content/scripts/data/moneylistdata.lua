-- What the player has. Without a server, it is what everyone begins with.

MoneyListData = {}

local amounts = { gold = 12500, food = 8000, steel = 4200, oil = 1800, gems = 150 }

-- By the name of its sprite.
function MoneyListData.Get(kind) return amounts[kind] end

function MoneyListData.GetDiamond() return amounts.gems end
