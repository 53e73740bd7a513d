-- How a battle of armies has ended: for each kind of troops, and for all, who came, fell and was wounded.

ArmyResult = {}

local ui, session, forces = require "ui", require "army/session", require "army/forces"

local defenderswin, rowheight = 2, 45
local columns = { came = "TotalNum", dead = "DeadNum", wounded = "InjuredNum" }

local function part(path) return ArmyResult.gameObject:FindChild("window/" .. path) end

-- Over the armies of one type, or over all. Nil when the side had none.
local function sum(players, type, field)
  local total
  for _, player in ipairs(players) do
    for _, army in ipairs(player.ArmyResults) do
      if not type or army.Army.baseid == type then
        total = (total or 0) + army[field]
      end
    end
  end
  return total
end

local function addrow(result, place, kind)
  local template = part("losses")
  local row = template:Instantiate(template.Parent)
  row.Name, row.Active = kind.name, true
  row.LocalPosition = { x = 0, y = template.LocalPosition.y - (place - 1) * rowheight, z = 0 }
  row:FindChild("icon"):Get(Sprite).SpriteName = kind.icon
  row:FindChild("kind"):Get(Label).Text = ui.text(kind.name)
  for side, players in pairs({ attackers = result.ACampPlayers, defenders = result.DCampPlayers }) do
    for column, field in pairs(columns) do
      local number = sum(players, kind.type, field)
      row:FindChild(side .. " " .. column):Get(Label).Text = number and ui.number(number) or "–"
    end
  end
end

-- Takes a SceneBattleResult, in which the player is the defender.
function ArmyResult.Show(result)
  ui.open("ArmyResult")
  local won = result.winteam == defenderswin
  ui.write(ArmyResult, "window/title/text", won and ui.text("Battle_Victory") or ui.text("Battle_Defeat"))
  ui.write(ArmyResult, "window/verdict", won and ui.text("Army_Won") or ui.text("Army_Lost"))
  AudioManager.Instance:StopMusic()
  if won then
    AudioManager.Instance:PlayCommonSfx("victory", 1, false)
  else
    part("title"):Get(Sprite).Color = { r = 0.8, g = 0.36, b = 0.4, a = 1 }
  end
  for place, kind in ipairs(forces.kinds) do
    addrow(result, place, kind)
  end
  addrow(result, #forces.kinds + 1.2, { name = "Army_All", icon = "troops" })
end

function ArmyResult.Awake()
  ui.onclick(ArmyResult, "window/again", session.enter)
  ui.onclick(ArmyResult, "window/home", ArmyResult.GoBack)
end

function ArmyResult.GoBack()
  if session.isrunning() then
    session.leave()
  else
    ui.close("ArmyResult")
  end
end
