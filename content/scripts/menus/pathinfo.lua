-- The card about a march, whose vehicle the camera can follow. It closes when the march is over.

PathInfo = {}

local net, ui = require "net", require "ui"
local entries, view = require "map/entries", require "map/view"

local pathid

-- The second and the map's response that the card shows.
local shownsecond, shownversion

local function fill(march, now)
  local goal = march.status == -1 and march.sourcePos or march.targetPos
  local left = math.max(0, march.starttime + march.time - now)
  ui.write(PathInfo, "card/title", march.charname)
  ui.write(PathInfo, "card/facts", entries.purpose(march) .. "  ·  " .. Orvane.GameTime.SecondToString3(left))
  ui.write(PathInfo, "card/tile", ui.text("Map_Tile", view.toserver(goal.x, goal.y)))
end

local function follow()
  if pathid then
    view.follow(pathid)
  end
end

function PathInfo.Awake()
  ui.onclick(PathInfo, "card/action", follow)
  ui.onclick(PathInfo, "card/close", function() ui.close("PathInfo") end)
end

function PathInfo.Show(id)
  pathid, shownsecond = id, nil
  ui.open("PathInfo")
  ui.component(PathInfo, "card", ScaleTween):Restart()
  AudioManager.Instance:PlayUISfx("building", 1, false)
  PathInfo.Update()
end

function PathInfo.Update()
  if not pathid then
    return
  end
  local now, version = Orvane.GameTime.GetSecTime(), view.map:PathVersion()
  if now == shownsecond and version == shownversion then
    return
  end
  shownsecond, shownversion = now, version
  local bytes = view.map:GetPathMsg(pathid)
  if bytes == "" then
    GUIMgr.Instance:CloseMenu("PathInfo")
  else
    fill(net.decode("SEntryPathInfo", bytes), now)
  end
end

function PathInfo.Close()
  if pathid then
    view.map:FollowAircraft(0)
  end
  pathid = nil
end
