-- How a battle has ended: its stars at once, and the reward when the server has sent it.

BattleResult = {}

local ui, session = require "ui", require "battle/session"

local white, dull = { r = 0.96, g = 0.92, b = 0.84, a = 1 }, { r = 0.55, g = 0.6, b = 0.7, a = 1 }
local secondsastar, rewardwidth = 0.4, 160

-- The stars that have yet to drop into their sockets.
local coming, wait = {}, 0

local function part(path) return BattleResult.gameObject:FindChild("window/" .. path) end

-- "goals" are three, each with "text" and "met".
function BattleResult.Show(won, goals, canrestart, isoutoftime)
  ui.open("BattleResult")
  ui.write(BattleResult, "window/title/text", won and ui.text("Battle_Victory") or ui.text("Battle_Defeat"))
  ui.write(BattleResult, "window/advice", won and "" or ui.text(isoutoftime and "Battle_TimeLost" or "Battle_DefeatAdvice"))
  part("glow").Active = won
  if not won then
    part("title"):Get(Sprite).Color = { r = 0.8, g = 0.36, b = 0.4, a = 1 }
  end
  for i, goal in ipairs(goals) do
    part("goal" .. i .. "/star"):Get(Sprite).SpriteName = goal.met and "star" or "star-off"
    local label = part("goal" .. i .. "/text"):Get(Label)
    label.Text, label.Color = goal.text, goal.met and white or dull
    if goal.met then
      coming[#coming + 1] = part("star" .. #coming + 1 .. "/won")
    end
  end
  if not canrestart then
    part("again").Active = false
    part("home").LocalPosition = { x = 0, y = part("home").LocalPosition.y, z = 0 }
  end
end

-- Takes a RewardInfo, whose items are money by its type.
function BattleResult.ShowReward(reward)
  local items = reward and reward.item and reward.item.item
  if not items or not ui.isopen(BattleResult) then
    return
  end
  for i, item in ipairs(items) do
    local counter = part("reward"):Instantiate(part("rewards"))
    counter.LocalPosition = { x = (i - (#items + 1) / 2) * rewardwidth + 6, y = 0, z = 0 }
    counter:FindChild("number"):Get(Label).Text = "+" .. ui.number(item.num)
    for kind, type in pairs(MoneyListData.Types) do
      if type == item.baseid then
        counter:FindChild("icon"):Get(Sprite).SpriteName = kind
      end
    end
    counter.Active = true
  end
end

function BattleResult.Awake()
  coming, wait = {}, secondsastar
  ui.onclick(BattleResult, "window/again", session.restart)
  ui.onclick(BattleResult, "window/home", BattleResult.GoBack)
end

function BattleResult.Update()
  wait = wait - Engine.Clock.RealDelta
  if wait <= 0 and coming[1] then
    table.remove(coming, 1).Active, wait = true, secondsastar
  end
end

function BattleResult.GoBack()
  if Main.Instance:IsInBattleState() then
    session.leave()
  else
    ui.close("BattleResult")
  end
end
