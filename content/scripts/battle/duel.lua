-- A duel from the search for an opponent to its result. The server leads: each state that it pushes asks for the next request.
-- The menus "DuelMatch" and "DuelResult" show how it stands; the battle itself is in lockstep.lua.

local duel = {}

local ui, net, session = require "ui", require "net", require "battle/session"
local lockstep, standing = require "battle/lockstep", require "battle/standing"

local none, matched, allready, heroset, ending = 0, 1, 2, 3, 7

-- Nil unless the player is searching or in a duel. It gets "uid", "team" and "opponent" when one is found, "mode" with the
-- battle, "hasfought" and "surrendered" as that ends, "isdecided" when the server has said so, and last its "result".
local current

-- Not so before its battle, nor when that couldn't be loaded and the player has gone on to something else.
local function isinbattle() return session.mode == current.mode and Main.Instance:IsInBattleState() end

-- A response counts only while its duel lasts. A refusal needs no box: it follows a push that has said why.
local function request(name, fields, onresponse, onrefusal)
  local asking = current
  net.request(name, fields, function(response)
    if current ~= asking then
      return
    elseif response.code == 0 then
      onresponse(response)
    elseif onrefusal then
      onrefusal()
    end
  end)
end

local function search()
  current = {}
  DuelMatch.ShowOpponent(nil)
end

-- The lines of the battle's name are those of the two teams; the server has none.
local function readsides(data)
  for _, user in ipairs(data.users.users) do
    if user.charid == MainData.GetCharId() then
      current.team = user.team
    end
  end
  local name = select(3 - current.team, data.battle.battlename:match("(.*)\n(.*)"))
  current.opponent = name ~= "" and name or ui.text("Duel_Server")
end

local function reason(won)
  if current.surrendered then
    return won and "Duel_SurrenderWon" or "Duel_SurrenderLost"
  elseif not current.hasfought or won ~= SceneManager.instance.GameWin then
    return won and "Duel_ConnectionWon" or "Duel_ConnectionLost"
  elseif standing.isoutoftime(won) then
    return won and "Duel_TimeWon" or "Duel_TimeLost"
  end
  return won and "Duel_BaseWon" or "Duel_BaseLost"
end

local function showresult()
  local result = current.result
  DuelResult.Show(current.opponent)
  if result and result.winTeam == 0 then
    DuelResult.ShowOutcome(nil, "Duel_Void")
  elseif result then
    local won = result.winTeam == current.team
    DuelResult.ShowOutcome(won, reason(won), result.reward)
  end
end

local function ongameover()
  current.hasfought = true
  showresult()
end

-- What a duel has won is the player's, also when nobody sees its result. After the next search the server has none any more.
local function takewinnings(uid)
  net.request("MsgBattlePvPEndRequest", { battleUid = uid }, function(result)
    if result.code == 0 then
      MoneyListData.Update(result.fresh and result.fresh.money)
    else
      net.request("MsgGetMoneyRequest", nil, function(response) MoneyListData.Update(response.money) end)
    end
  end)
end

-- The server has no result to show.
local function abandon()
  if current.result then
    return
  end
  takewinnings(current.uid)
  local wasinbattle = isinbattle()
  current = nil
  if wasinbattle then
    session.leave()
  else
    GUIMgr.Instance:CloseMenu("DuelMatch")
  end
end

local function giveup()
  local asking = current
  if not current or current.result then
    return
  end
  net.request("MsgBattlePvPUserSurrenderRequest", { battleUid = current.uid }, function(response)
    -- Refused because the duel is over already: its result may be on the way.
    if response.code ~= 0 and current == asking and not current.isdecided then
      abandon()
    end
  end, true)
end

local function enter(start)
  readsides(start.battle)
  local title = ui.text("Duel_Versus", MainData.GetCharName(), current.opponent)
  current.mode = { team = current.team, title = title, ongameover = ongameover, giveup = giveup }
  lockstep.enter(start, current.mode)
end

-- For a battle that the server ends: the client does this only when a base falls or the time is up.
local function breakoff(won)
  InGameUI.FadeOutUI()
  AudioManager.Instance:StopMusic()
  if won then
    AudioManager.Instance:PlayCommonSfx("victory", 1, false)
  end
end

local function onresult(result)
  current.result = result
  MoneyListData.Update(result.fresh and result.fresh.money)
  if not current.mode then
    GUIMgr.Instance:CloseMenu("DuelMatch")
  elseif not isinbattle() then
    current = nil
    return
  elseif not lockstep.hasbegun then
    session.leave()
  elseif SceneManager.instance.gameOverState ~= SceneManager.GameOverStateType.GOST_NIL then
    -- The slow motion ends first.
    return
  elseif not current.hasfought then
    breakoff(result.winTeam == current.team)
  end
  showresult()
end

local function onstate(uid, state)
  if state == matched and not current.uid then
    current.uid = uid
    request("MsgBattlePvPBattleDataRequest", nil, function(response)
      readsides(response.battle)
      DuelMatch.ShowOpponent(current.opponent)
    end)
  elseif uid ~= current.uid then
    return
  elseif state == none then
    -- The opponent has withdrawn, and the server looks for another.
    search()
  elseif state == allready then
    net.request("MsgBattlePvPSetingBattleConfirmRequest")
  elseif state == heroset then
    request("MsgBattlePvPStartRequest", { battleUid = uid }, enter)
  elseif state == ending then
    current.isdecided = true
    request("MsgBattlePvPEndRequest", { battleUid = uid }, onresult, abandon)
  end
end

function duel.search()
  search()
  net.request("MsgBattlePvPBattleMatchRequest")
end

-- The player has seen the opponent.
function duel.ready() net.request("MsgBattlePvPBattleReadyRequest") end

-- Does nothing once the battle is entered or the duel decided.
function duel.cancel()
  if current and not current.mode and not current.result then
    current = nil
    net.request("MsgBattlePvPBattleMatchCancelRequest")
  end
end

-- The player has seen the result, or doesn't wait for it.
function duel.leave()
  if current and not current.result then
    takewinnings(current.uid)
  end
  current = nil
  if Main.Instance:IsInBattleState() then
    session.leave()
  else
    ui.close("DuelResult")
  end
end

net.onpush("MsgBattlePvPBattleStatePush", function(push)
  if push.state == ending and not (current and current.uid == push.battleUid) then
    takewinnings(push.battleUid)
  elseif current then
    onstate(push.battleUid, push.state)
  end
end)

net.onpush("MsgBattlePvPUserSurrenderPush", function(push)
  if current and push.battleUid == current.uid then
    current.surrendered = true
  end
end)

-- The server has dropped a search with the connection, or counted the battle as lost; the pushes that told so were missed.
net.onconnected(function(isreconnect)
  if not isreconnect or not current or current.result then
    return
  elseif not current.mode then
    return duel.search()
  end
  request("MsgBattlePvPGetCurrentBattleRequest", nil, function(response) onstate(response.battleUid, response.battleState) end)
end)

return duel
