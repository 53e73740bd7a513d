-- The player's resources.

MoneyListData = {}

local net = require "net"

-- The MoneyType of each kind, by the name of its sprite.
MoneyListData.Types = { gems = 2, food = 3, steel = 4, oil = 5, gold = 6 }

local amounts = {}

function MoneyListData.Get(kind) return amounts[MoneyListData.Types[kind]] or 0 end

function MoneyListData.GetDiamond() return MoneyListData.Get("gems") end

-- Takes a MoneyFreshInfo with the new totals; nil changes nothing.
function MoneyListData.Update(fresh)
  for _, money in ipairs(fresh and fresh.money or {}) do
    amounts[money.type] = money.value
  end
  MainCityUI.Refresh()
end

net.onpush("MsgFreshMoneyPush", function(push) MoneyListData.Update(push.money) end)
