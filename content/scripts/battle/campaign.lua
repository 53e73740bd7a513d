-- Battles against a level: how each kind begins, and how its end is reported. Each function enters one.

local campaign = {}

local ui, net, session, standing = require "ui", require "net", require "battle/session", require "battle/standing"

-- Seconds within which a victory earns the third star.
local partimes = { [1000] = 90, [1001] = 90, [1002] = 150 }

-- The activity whose random battles bring events, and the only mission and monsters that the local server knows.
local activity, mission, guildmonster, mapmonster = 1, 1, 1, 1

local function goals(battleid, won)
  local par = partimes[battleid]
  return {
    { text = ui.text("Battle_StarWin"), met = won },
    { text = ui.text("Battle_StarBase"), met = won and standing.own.share >= 0.5 },
    { text = ui.text("Battle_StarTime", standing.format(par)), met = won and standing.elapsed <= par },
  }
end

-- "result" is the response, or the record in it that holds the reward.
local function takeresult(response, result)
  if not net.refused(response) then
    MoneyListData.Update(result.fresh and result.fresh.money)
    ChapterListData.Update(result.chapter)
    BattleResult.ShowReward(result.reward)
  end
end

-- "send" gets the members that all kinds of report share. "mode" holds what else the battle changes.
local function enter(battleid, title, send, canrestart, mode)
  local function report(won, escape)
    local reached = goals(battleid, won)
    local stars = { reached[1].met, reached[2].met, reached[3].met }
    send({ chapterlevel = battleid, escape = escape, win = won, battleTime = standing.elapsed, star = stars })
    return reached
  end
  mode = mode or {}
  mode.title = title
  function mode.ongameover(won) BattleResult.Show(won, report(won, false), canrestart, standing.isoutoftime(won)) end
  function mode.giveup()
    report(false, true)
    session.leave()
  end
  session.enter(battleid, mode)
end

-- Asks the server to begin a special battle. "onstart" gets the response as a table and as bytes.
local function request(name, fields, onstart)
  net.requestbytes(name, fields, function(bytes)
    local response = net.decode(LuaMessages.ResponseOf(name), bytes)
    if not net.refused(response) then
      onstart(response, bytes)
    end
  end, true)
end

function campaign.common(battleid, title, mode)
  enter(battleid, title, function(report)
    local digits = (report.star[1] and 100 or 0) + (report.star[2] and 10 or 0) + (report.star[3] and 1 or 0)
    SceneManager.instance:RequestEscapeBattle(battleid, report.escape, report.win, digits, report.battleTime, function(_, bytes)
      local response = net.decode("MsgBattleEndResponse", bytes)
      takeresult(response, response)
    end)
  end, true, mode)
end

function campaign.random(title)
  request("MsgBattleRandomPVEStartRequest", { activityId = activity, missionId = mission }, function(start, bytes)
    GameStateBattle.Instance:SetRandomBattleStartResponse(activity, start.chapterlevel, bytes)
    enter(start.chapterlevel, title, function(report)
      report.missionId = mission
      net.request("MsgBattleRandomPVEEndRequest", report, function(response) takeresult(response, response) end)
    end)
  end)
end

function campaign.guild(title)
  request("MsgBattleGuildMonsterStartRequest", { id = guildmonster }, function(start, bytes)
    local data = start.data
    GameStateBattle.Instance:SetGuildMonsterBattleStartResponse(data.activityid, data.missionid, data.chapterlevel, bytes)
    enter(data.chapterlevel, title, function(report)
      report.activityid, report.missionid = data.activityid, data.missionid
      net.request("MsgBattleGuildMonsterEndRequest", { data = report }, function(response) takeresult(response, response.data) end)
    end)
  end)
end

function campaign.monster(title)
  request("MsgBattleMapDigTreasureStartRequest", { monsterSeUid = mapmonster }, function(start, bytes)
    GameStateBattle.Instance:SetPveMonsterBattleStartResponse(mapmonster, start.data.chapterlevel, bytes)
    enter(start.data.chapterlevel, title, function(report)
      local fields = { monsterSeUid = mapmonster, data = report }
      net.request("MsgBattleMapDigTreasureEndRequest", fields, function(response) takeresult(response, response.data) end)
    end)
  end)
end

return campaign
