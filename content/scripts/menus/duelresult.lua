-- How a duel has ended. The server decides, so until both clients have reported, it names no winner.

DuelResult = {}

local ui, duel = require "ui", require "battle/duel"

local red, dull = { r = 0.8, g = 0.36, b = 0.4, a = 1 }, { r = 0.5, g = 0.52, b = 0.58, a = 1 }

local function part(path) return DuelResult.gameObject:FindChild("window/" .. path) end

function DuelResult.Show(opponent)
  ui.open("DuelResult")
  ui.write(DuelResult, "window/opponent/name", opponent or "?")
end

-- "won" is nil when nobody has; "reason" is a text's key, "reward" a RewardInfo of gold or nil.
function DuelResult.ShowOutcome(won, reason, reward)
  ui.write(DuelResult, "window/title/text", ui.text(won and "Battle_Victory" or won == false and "Battle_Defeat" or "Duel_Draw"))
  ui.write(DuelResult, "window/status", ui.text(reason))
  if won ~= nil then
    part(won and "own/star" or "opponent/star").Active = true
    part(won and "opponent/crest" or "own/crest"):Get(Sprite).Color = dull
  end
  if won == false then
    part("title"):Get(Sprite).Color = red
  end
  if reward then
    part("reward").Active = true
    ui.write(DuelResult, "window/reward/number", "+" .. ui.number(reward.item.item[1].num))
  end
end

function DuelResult.Awake()
  ui.write(DuelResult, "window/own/name", MainData.GetCharName())
  ui.write(DuelResult, "window/title/text", ui.text("City_Duel"))
  ui.write(DuelResult, "window/status", ui.text("Duel_Awaiting"))
  ui.onclick(DuelResult, "window/home", duel.leave)
end

DuelResult.GoBack = duel.leave
