-- The battle that is being fought. What differs between kinds of battle is in its mode: a table that replaces some of the
-- defaults below, and that "InGameUI" asks. battle/campaign.lua has examples.

local session = {}

local net = require "net"

local defaults = {
  -- Shown before the battle's time starts.
  title = "",
  team = 1,
  islockstep = false,
  -- Otherwise the pause button offers only to give up.
  canpause = true,
  -- Unit rows, in the order of the cards.
  armies = { 1001, 1201, 1301, 1901 },
  -- The cards after so many are locked, until a guide unlocks one.
  unlocked = math.huge,
  heroes = { { uid = 1, baseid = 1, level = 1, star = 1, skill = { godSkill = { id = 701, level = 1 } } } },
  bullets = 150,
  energy = 60,
  bulletspersecond = 2,
}

-- All is loaded; no tick has run yet.
function defaults.onloaded() end

-- The battle is on the screen.
function defaults.onready() InGameUI.PlayTitle() end

function defaults.ontitlefinished() Qorlith.QorBattle.Instance:NotifyTitleFinished() end

-- An OrvBattleStatus.
function defaults.onstatus(status) end

-- These two are called once the screen has found the action allowed. They return whether it was taken.
function defaults.deploy(army, point) return SceneManager.instance:CreateUnit(army.unit, army.group, point, nil) end

function defaults.cast(skill, point)
  Qorlith.QorBattle.Instance:RequestCast(skill.place, point)
  return true
end

function defaults.population() return SceneManager.instance.gOrvRoots.UnitMgr:GetCurrentPopulation(0) end

-- The slow motion is over.
function defaults.ongameover(won) session.leave() end

function defaults.giveup() session.leave() end

session.mode = defaults

-- The bonus outlives a battle, so all of it is said each time.
local function parameter(mode)
  return string.format(
    [[{ "loadScreen": "1", "selectedArmyList": [%s], "battleBonus": { "bulletAddition": %d, "energyAddition": %d,
    "bulletRecover": %d, "attackCoefAddjust": 1, "defenceAddjust": 0, "hpAddjust": 1, "eliteCoefAddjust": 1 } }]],
    table.concat(mode.armies, ", "), mode.bullets, mode.energy, mode.bulletspersecond)
end

-- A battle that the server has begun already needs its Set...StartResponse before this.
function session.enter(battleid, mode)
  session.mode = setmetatable(mode or {}, { __index = defaults })
  mode = session.mode
  local state = GameStateBattle.Instance
  state.BattleId, state.CharaUid, state.PvpTeam, state.IsPvpBattle = battleid, MainData.GetCharId(), mode.team, mode.islockstep
  state.heroInfoDataList:Clear()
  for _, hero in ipairs(mode.heroes) do
    state.heroInfoDataList:Add(net.encode("HeroInfo", hero))
  end
  -- It outlives a battle, and these scripts too.
  SceneManager.instance.onSceneLoadFinished = function()
    SceneManager.instance.onSceneLoadFinished = nil
    mode.onloaded()
  end
  GUIMgr.Instance:CloseAllMenu()
  Global.Open()
  Main.Instance:ChangeGameState(state, parameter(mode), nil)
end

function session.restart()
  GameStateBattle.Instance:Restart()
  Global.Open()
end

function session.leave() Main.Instance:ChangeGameState(GameStateMain.Instance, "", nil) end

return session
