-- The first screen. The client's login state reports the login's progress to it, and waits for it where the player chooses.

login = {}

local net, ui, language = require "net", require "ui", require "language"
local teaching = require "battle/teaching"

-- By ZoneStatus: free, full, under maintenance.
local statuscolors = { { r = 0.5, g = 1, b = 0.4, a = 1 }, { r = 1, g = 0.75, b = 0.25, a = 1 }, { r = 1, g = 0.4, b = 0.35, a = 1 } }

local ischoosing

local function show(path, on)
  login.gameObject:FindChild(path).Active = on
end

local function offerchoice(on)
  ischoosing = on
  show("choice", on)
  show("status", not on)
end

local function showzone()
  local zone = ServerListData.GetCurrentZone()
  ui.write(login, "choice/zone/name", zone.zoneName)
  ui.write(login, "choice/zone/character", zone.charinfo and zone.charinfo.charname or ui.text("Login_NewCharacter"))
  ui.component(login, "choice/zone/light", Sprite).Color = statuscolors[zone.status] or statuscolors[1]
  show("choice/zone/previous", ServerListData.GetCount() > 1)
  show("choice/zone/next", ServerListData.GetCount() > 1)
end

local function stepzone(by)
  ServerListData.Step(by)
  showzone()
end

local function start()
  if not ischoosing then
    return
  end
  offerchoice(false)
  local zone = ServerListData.GetCurrentZone()
  GameStateLogin.Instance:Login(zone.zoneId, zone.charinfo and zone.charinfo.charid or 0, ServerListData.GetCurrentAreaBytes())
end

function login.Awake()
  language.restore()
  login.ResetToStart()
  AudioManager.Instance:PlayMusic("world", 1, true, 1)
  ui.onclick(login, "choice/start", start)
  ui.onclick(login, "choice/zone/previous", function() stepzone(-1) end)
  ui.onclick(login, "choice/zone/next", function() stepzone(1) end)
end

function login.Update()
  if ischoosing and ui.isenterpressed() and not GUIMgr.Instance:FindMenu("MessageBox") then
    login.gameObject:FindChild("choice/start"):Send("OnClick")
  end
end

function login.ResetToStart()
  offerchoice(false)
  show("status/bar", false)
  show("notice", false)
end

function login.ShowVersion(text)
  ui.write(login, "version", text)
end

function login.ShowTip(text)
  ui.write(login, "status/tip", text)
end

function login.SetProgress(part)
  show("status/bar", true)
  ui.component(login, "status/bar", ProgressBar).Value = part
end

-- A server may name one of the game's own texts, which all players then read in their own language.
function login.StartNotice(notice)
  show("notice", notice ~= "")
  ui.write(login, "notice/text", TextManager.Instance:ContainText(notice) and ui.text(notice) or notice)
end

function login.RequestServerList()
  local state, option = GameStateLogin.Instance, GameSetting.instance.option
  net.requestbytes("MsgLoginGetZoneListInfo_CS", { exeVersion = option.mExeVersion, resVersion = option.mResVersion }, function(bytes)
    local isreadable, response = pcall(net.decode, "MsgLoginGetZoneListInfo_SC", bytes)
    if not isreadable then
      state:ReLogin()
    elseif net.refused(response, function() state.state = GameStateLogin.EInitState.eCheckConfig end) then
      state.state = GameStateLogin.EInitState.eIdel
    else
      ServerListData.Update(response)
      state:OnRequestServerList()
    end
  end)
end

function login.ShowLogin(zoneid)
  ServerListData.Choose(zoneid)
  showzone()
  offerchoice(true)
  Engine.Log.Info("The login waits for the player.")
end

function login.RequestData()
  Global.Open()
  net.notifyconnected(false)
end

function login.PreloadGameResource()
  login.ShowTip(ui.text("Login_Arriving"))
  -- It may exist already, from a login that failed at the last moment.
  if login.HasFinishedTeachBattle() and not maincity.IsAllLoaded() then
    GameStateMain.Instance:LoadMainCity("city")
  end
end

function login.HasFinishedTeachBattle() return teaching.isfinished() end

function login.StartTeachBattle() Main.Instance:ChangeGameState(GameStateTutorial.Instance, "", nil) end
