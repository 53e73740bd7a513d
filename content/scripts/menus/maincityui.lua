-- The screen over the home city.

MainCityUI = {}

local ui, language = require "ui", require "language"

local sign

local money = { "gold", "food", "steel", "oil", "gems" }

-- By kind: the amount that the player saw last, also before a battle, and the roll-up that is running.
local seen, rolling = {}, {}

local function showmoney(kind)
  local label, amount = ui.component(MainCityUI, kind .. "/number", Label), MoneyListData.Get(kind)
  if seen[kind] and seen[kind] ~= amount then
    rolling[kind] = UIAnimManager.instance:IncreaseUILabelTextAnim(label, seen[kind], amount)
  elseif not rolling[kind] then
    label.Text = ui.number(amount)
  end
  seen[kind] = amount
end

function MainCityUI.Awake()
  sign, rolling = MainCityUI.gameObject:FindChild("sign"), {}
  language.restore()
  Global.Open()
  MainCityUI.Refresh()

  ui.onclick(MainCityUI, "campaign", function() ui.open("Campaign") end)
  ui.onclick(MainCityUI, "duel", DuelMatch.Search)
  ui.onclick(MainCityUI, "army", require("army/session").enter)
  ui.onclick(MainCityUI, "world", function() WorldMap.Enter("world") end)
  ui.onclick(MainCityUI, "options", function() ui.open("Options") end)

  -- Not when the screen alone is reopened.
  if not maincity.IsAllLoaded() then
    GameStateMain.Instance:LoadMainCity("city")
  end
end

-- Called whenever another screen has closed: it may have spent something.
function MainCityUI.CheckAndRequestNotfy()
  MainCityUI.Refresh()
end

-- Shows the player's data as they are now, if the screen is open.
function MainCityUI.Refresh()
  if not ui.isopen(MainCityUI) then
    return
  end
  ui.write(MainCityUI, "player/name", MainData.GetCharName())
  ui.write(MainCityUI, "player/level", ui.text("Player_Level", MainData.GetLevel()))
  for _, kind in ipairs(money) do
    showmoney(kind)
  end
end

-- A roll-up writes bare digits; the separators come back when it has ended.
function MainCityUI.Update()
  for kind, rollup in pairs(rolling) do
    if rollup.IsDestroyed then
      rolling[kind] = nil
      showmoney(kind)
    end
  end
end

-- Describes a building; nil hides the sign.
function MainCityUI.ShowBuilding(building)
  sign.Active = false
  if building then
    ui.write(MainCityUI, "sign/title", ui.text("Building_" .. building.Name))
    ui.write(MainCityUI, "sign/text", ui.text("BuildingText_" .. building.Name))
    sign.Active = true
    sign:Get(ScaleTween):Restart()
  end
end

-- There is nothing behind the city.
function MainCityUI.GoBack()
  if sign.Active then
    maincity.HideSign()
  else
    ShowExit()
  end
end

-- Keeps the sign at a point of the world.
function MainCityUI.PutSign(point, camera)
  UiCamera.PlaceOver(sign, point, camera)
end
