-- The battle of a duel. What the player does is only built into a command and sent; it happens when it comes back in one of
-- the server's turns, in the same tick on both clients.

local lockstep = {}

local net, session, supplies = require "net", require "battle/session", require "battle/supplies"

-- The types of operations.
local deployment, cast = 1, 2

-- Operations by the start of their turn; nil between battles.
local turns

-- Groups from commands take no room by themselves, so it is counted here: that of the living, and by command that of those
-- who are on their way.
local living, coming, unitcount

local function root() return SceneManager.instance.gOrvRoots end

local function countliving()
  local units = root().UnitMgr
  living, unitcount = 0, units.UnitCount
  for i = 0, unitcount - 1 do
    local unit = units:GetUnit(i)
    if unit.uTeamId == 1 and unit.mSoldierAttribute then
      living = living + unit.Data._unitPopulation
    end
  end
end

local function playturn(start)
  -- On both clients before the first tick, however long the title is shown.
  if not lockstep.hasbegun then
    lockstep.hasbegun = true
    Qorlith.QorBattle.Instance:NotifyTitleFinished()
  end
  local operations = turns[start]
  turns[start] = nil
  for i = 1, operations and #operations or 0 do
    local operation = operations[i]
    if operation.type == deployment then
      SceneManager.instance:CreateUnit4RedCmd(operation.cmd)
    elseif operation.type == cast then
      Qorlith.QorBattle.Instance:RequestCast4RedCmd(operation.cmd)
    end
    coming[operation.cmd] = nil
  end
  if operations or root().UnitMgr.UnitCount ~= unitcount then
    countliving()
  end
end

local function send(type, command)
  return command ~= nil and net.request("MsgBattlePvPUserOperationsRequest", { operation = { type = type, cmd = command } })
end

local function deploy(army, point)
  local command = SceneManager.instance:CreateUnit2RedCmd(army.unit, army.group, point, nil)
  if not send(deployment, command) then
    return false
  end
  coming[command] = army.population
  -- Nor do they cost bullets. The battle tells the new number only in its next tick.
  root().Battle:GetOrvPlayer():DecreaseBullet(army.cost)
  supplies.bullets = supplies.bullets - army.cost
  return true
end

local function population()
  local sum = living
  for _, room in pairs(coming) do
    sum = sum + room
  end
  return sum
end

local function onloaded()
  -- The mark's edge is on its left; team 2 comes from the right.
  if session.mode.team == 2 then
    SceneManager.instance:GetFireline().LocalEuler = { x = 90, y = 180, z = 0 }
  end
  net.request("MsgBattlePvPBattleClientLoadedRequest")
end

local function onready()
  InGameUI.PlayTitle()
  InGameUI.ShowIngameHint(session.mode.team == 1 and "Duel_HintAttack" or "Duel_HintHold")
end

-- "start" is the server's start response; "mode" has the team, the title, and what happens at the end.
function lockstep.enter(start, mode)
  turns, living, coming, unitcount, lockstep.hasbegun = {}, 0, {}, 0, false
  local state, battleid = GameStateBattle.Instance, start.battle.battle.mapid
  local drop, config = net.encode("BattleMonsterDropInfo", start.monsterDrop), net.encode("BattleSceneConfig", start.config)
  state:SetPVPBattleStartResponse(start.battleStartTime, battleid, playturn, drop, config)
  -- Without this empty turn the clock would tick freely until the first real one.
  state:SyncTime(start.battleStartTime * 1000, start.battleStartTime * 1000)

  mode.islockstep, mode.canpause, mode.bulletspersecond = true, false, 6
  mode.onloaded, mode.onready, mode.deploy, mode.population = onloaded, onready, deploy, population
  function mode.ontitlefinished() end
  function mode.cast(skill, point) return send(cast, Qorlith.QorBattle.Instance:RequestCast2RedCmd(skill.place, point)) end
  session.enter(battleid, mode)
end

net.onpush("MsgBattlePvPTickPush", function(turn)
  if turns and session.mode.islockstep and Main.Instance:IsInBattleState() then
    turns[turn.serverTimeStart] = turn.operation[1] and turn.operation
    GameStateBattle.Instance:SyncTime(turn.serverTimeStart, turn.serverTimeEnd)
  end
end)

return lockstep
