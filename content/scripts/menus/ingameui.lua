-- The screen over a battle. It ties the modules in battle/ to the battle's messages and to what the client calls by name; what
-- differs between kinds of battle is up to session.mode.

InGameUI = {}

local ui, session, supplies = require "ui", require "battle/session", require "battle/supplies"
local tray, aim, camera = require "battle/tray", require "battle/aim", require "battle/camera"
local standing, notices = require "battle/standing", require "battle/notices"

local host, root, hud, title

-- Nil unless the title is showing.
local titleleft

local status, isover

local function firepoint() return root.UnitMgr:GetCurrentFirePoint(0) end

local function onpress(card, isdown)
  -- A duel doesn't wait for its title.
  local iswaiting = titleleft and status == Orvane.Battle.OrvBattleStatus.Title
  if root and not (iswaiting or isover or host.isScreenLock) then
    aim.onpress(card, isdown)
  end
end

local function pause()
  if isover then
    return
  end
  aim.cancel()
  if session.mode.canpause then
    ui.open("BattlePause")
  else
    BattlePause.AskToGiveUp()
  end
end

local function setstatus(message)
  if status ~= message.status then
    status = message.status
    -- The last chance at game over, which clears the guides.
    GuideManager.instance:SaveGuideProcess()
    session.mode.onstatus(status)
  end
end

-- The delegates end with each battle.
local function listen()
  local battle = Qorlith.QorBattle.Instance
  battle.onBattleInfo = function(info)
    standing.findbases()
    standing.showtime(info.leftSecond)
    setstatus(info)
    if status == Orvane.Battle.OrvBattleStatus.Title then
      session.mode.onready()
    end
  end
  battle.onBattleStatus = setstatus
  battle.onBattleUpdate = function(update) standing.showtime(update.leftSecond) end
  battle.onPlayerInfo = function(info)
    aim.cancel()
    supplies.onplayerinfo(info)
  end
  battle.onPlayerUpdate, battle.onDropUpdate, battle.onCastSkill = supplies.onplayerupdate, supplies.ongift, supplies.oncast
  battle.onBattleDrop = notices.ondrop
  host.onGameOver = function() session.mode.ongameover(host.GameWin) end
end

function InGameUI.Awake()
  host, root = SceneManager.instance, SceneManager.instance.gOrvRoots
  -- A developer may open the screen alone.
  if not root then
    return
  end
  hud, title = InGameUI.gameObject:FindChild("hud"), InGameUI.gameObject:FindChild("controls/title")
  titleleft, status, isover = nil, nil, false
  supplies.reset()
  tray.begin(InGameUI, onpress)
  aim.begin(InGameUI)
  standing.begin(InGameUI, session.mode.team)
  notices.begin(InGameUI)
  camera.begin(firepoint().x)
  listen()
  -- Reloaded by a developer in the middle of a battle, it has missed the first messages.
  if root.Battle.Status ~= Orvane.Battle.OrvBattleStatus.None then
    root.Battle:GetOrvPlayer():OnSceneLoadFinished()
  end
  ui.component(InGameUI, "controls/pause", Sprite).SpriteName = session.mode.canpause and "pause" or "close"
  ui.onclick(InGameUI, "controls/pause", pause)
end

function InGameUI.Update()
  if not root then
    return
  end
  local realseconds = Engine.Clock.RealDelta
  local seconds = root.GamePaused and 0 or Engine.Clock.Delta
  if titleleft then
    titleleft = titleleft - seconds
    if titleleft <= 0 then
      titleleft = nil
      session.mode.ontitlefinished()
    end
  end
  local point = firepoint()
  host:MoveFirelineTo(point, true)
  camera.update(realseconds, point.x, aim.card)
  supplies.update(seconds)
  aim.update(realseconds)
  tray.update(aim.card)
  standing.update()
  notices.update(seconds, titleleft ~= nil)
end

function InGameUI.Close()
  if root then
    host.onGameOver, root = nil, nil
  end
end

-- A chosen card is put back first.
function InGameUI.GoBack()
  if not root then
    ui.close("InGameUI")
  elseif aim.card then
    aim.cancel()
  else
    pause()
  end
end

-- The player has confirmed it. If the battle was decided meanwhile, its result comes all the same.
function InGameUI.GiveUp()
  if not isover then
    session.mode.giveup()
  end
end

function InGameUI.PlayTitle()
  GuideManager.instance:SaveGuideProcess()
  ui.write(InGameUI, "controls/title/name", session.mode.title)
  title.Active = true
  title:Get(AlphaTween):Restart()
  titleleft = title:Get(AlphaTween).Duration
end

function InGameUI.AddHud(label) label:SetParent(hud, false) end

function InGameUI.ShowIngameHint(key) notices.addhint(key) end

function InGameUI.AddEventCD(id, active, seconds, x, y, z)
  if active then
    notices.addwave(id, seconds, { x = x, y = y, z = z })
  else
    notices.removewave(id)
  end
end

-- The battle is over.
function InGameUI.FadeOutUI()
  isover = true
  aim.cancel()
  camera.follows, camera.candrag, camera.canpinch = false, false, false
  camera.closeup()
  hud:Get(AlphaTween):PlayForward()
  ui.component(InGameUI, "controls", AlphaTween):PlayForward()
end

function InGameUI.SetCameraFollowPosition(point) camera.lookat(point.x) end

-- The rest is for the steps of a guide.

-- The pause button stays: the player can always leave.
function InGameUI.DisableUI() tray.setenabled(false) end

function InGameUI.EnableUI()
  tray.setenabled(true)
  -- A step that lets it flash leaves it hidden.
  local fireline = host:GetFireline()
  if fireline and status ~= Orvane.Battle.OrvBattleStatus.None then
    fireline.Active = true
  end
end

function InGameUI.UnlockArmyOrHero() supplies.unlocknext() end

function InGameUI.CancelArmyPressState() aim.cancel() end

function InGameUI.DisableCameraFollowFireLine() camera.follows, camera.isguided = false, true end

function InGameUI.EnableCameraFollowFireLine(now) camera.follow(now) end

function InGameUI.SetEnableCameraPinch(isenabled) camera.canpinch = isenabled end

function InGameUI.SetEnableCameraDrag(isenabled) camera.candrag = isenabled end

function InGameUI.ResetCameraBattleHeight() camera.resetheight() end

-- By how much the player has pulled the ground.
function InGameUI.MoveCamera(dx) camera.moveby(-dx) end
