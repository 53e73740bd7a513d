-- The screen over the world map and the arenas. The map lives as long as it does, and the city is inactive meanwhile.

WorldMap = {}

local net, ui = require "net", require "ui"
local building, modes, offline, view = require "map/building", require "map/modes", require "map/offline", require "map/view"

-- Screens that belong to the map that is shown.
local companions = { "TileInfo", "PathInfo", "WorldOverview", "MapDebug" }

-- Pictures, a shape and effects by their numbers in the map's template and tables.
local trainingfield, gate, brokengate = 409, 500, 501
local twobytwo = 1
local shield, smoke, noeffect = 11, 25, 27
local arrivaleffect = 0

-- One of modes, and the player's home in it; nil while the screen is closed.
local mode, home

-- Where the next map begins, and the frame in which the last one ended.
local start, endedat

-- The curtain hides a new map until its entries have come, or for this many seconds. Nil once it lifts.
local curtainleft
local longestcurtain = 2

-- Seconds for which the territories' names stay after their button is released, so that a click shows them too.
local namestime = 2.5
local namesleft

-- The buildings of the guild arena by their ids.
local gates = {}

-- When the map was first opened, in the server's seconds.
WorldMap.OpenedAt = nil

function WorldMap.GetMode()
  return mode
end

function WorldMap.GetHome()
  return home
end

local function closescreens(names)
  for _, name in ipairs(names) do
    if GUIMgr.Instance:FindMenu(name) then
      GUIMgr.Instance:CloseMenu(name)
    end
  end
end

local function endmap()
  closescreens(companions)
  building.finish()
  view.destroy()
  namesleft = nil
  endedat = Engine.Clock.FrameCount
end

local function leavemode()
  if mode.leave then
    net.request(mode.leave)
  end
end

local function showcenter()
  ui.write(WorldMap, "place/tile", ui.text("Map_Tile", view.wrap(view.map.CenterX, view.map.CenterY)))
end

-- The map asks how a gate looks right after it has handed over these bytes. It ignores a response that is damaged or refused.
local function notegates(bytes)
  local isreadable, response = pcall(net.decode, "GuildMobaSceneEntrysInfoResponse", bytes)
  if not isreadable or response.code ~= 0 then
    return
  end
  gates = {}
  for _, entry in ipairs(response.entrys) do
    if entry.data and entry.mobaBuild then
      gates[entry.data.uid] = entry.mobaBuild
    end
  end
end

local function beginmap(x, y)
  if mode == modes.offline then
    offline.reset()
    view.onjump = offline.fill
  end
  view.create(x, y, mode == modes.offline)
  view.map.OnCenterMoveEvent = showcenter
  if mode == modes.guildarena then
    view.map.onUpdateMapData = notegates
  end
  view.map:TerritoryShow()
  showcenter()
end

-- Replaces the map behind a curtain. The new one is made in a later frame, when the old one has released what they share.
local function show(tile)
  endmap()
  start = tile
  ui.component(WorldMap, "curtain", AlphaTween).Enabled = false
  ui.component(WorldMap, "curtain", Sprite).Alpha, curtainleft = 1, longestcurtain
  ui.write(WorldMap, "place/title", ui.text(mode.title))
  ui.write(WorldMap, "place/tile", ui.text("Map_Tile", tile.x, tile.y))
  ui.component(WorldMap, "place/icon", Sprite).SpriteName = mode.icon
  local isworld = mode == modes.world
  for _, name in ipairs { "arena", "guildarena", "overview", "names", "build" } do
    WorldMap.gameObject:FindChild(name).Active = isworld
  end
  WorldMap.gameObject:FindChild("leave").Active = mode.number ~= 0
end

local function liftcurtain()
  curtainleft = curtainleft - Engine.Clock.Delta
  if mode == modes.offline or view.map:MapVersion() > 0 or curtainleft <= 0 then
    curtainleft = nil
    view.map:CompleteView()
    -- Building a map makes a full collection due. Better now than in the first drag.
    GUIMgr.Instance:GC()
    ui.component(WorldMap, "curtain", AlphaTween):Restart()
  end
end

local function arrive(newmode, newhome, team)
  if not maincity.IsAllLoaded() then
    return
  end
  if not mode then
    WorldMap.OpenedAt = WorldMap.OpenedAt or Orvane.GameTime.GetSecTime()
    maincity.SetShown(false)
  elseif newmode ~= mode then
    leavemode()
  end
  mode, home = newmode, newhome
  MobaMainData.SetTeamID(team or 0)
  ui.open("WorldMap")
  local ahead = mode.ahead or 0
  show({ x = home.x + ahead, y = home.y + ahead })
end

-- Opens the map, or changes to another one: "world", "arena", "guildarena" or "offline".
function WorldMap.Enter(name)
  local wanted = modes[name]
  if wanted.home then
    return arrive(wanted, wanted.home)
  end
  local function locate()
    return net.request(wanted.locate, nil, function(response)
      if not net.refused(response) then
        arrive(wanted, response.mypos or response.pos, response.team)
      end
    end, true)
  end
  local function enter()
    return net.request(wanted.enter, nil, function(response)
      if not net.refused(response) then
        locate()
      end
    end, true)
  end
  if not (wanted.enter and enter or locate)() then
    FloatText.Show(ui.text("Map_NoConnection"), { r = 1, g = 0.7, b = 0.6, a = 1 })
  end
end

local function tap()
  local pointer = UiEvents.Position
  local march = view.map:MapBgClick({ x = pointer.x, y = pointer.y, z = 0 })
  local x, y = view.map.curPos.x, view.map.curPos.y
  if building.isplacing() then
    view.travel(x, y)
  elseif march ~= "" then
    closescreens { "TileInfo" }
    PathInfo.Show(net.decode("SEntryPathInfo", march).pathId)
  else
    closescreens { "PathInfo" }
    view.map:SelectTile(x, y)
    if mode == modes.offline then
      offline.toggle(view.wrap(x, y))
    else
      TileInfo.Show(x, y)
    end
  end
end

-- Between two maps, the screen's widgets do nothing.
local function withmap(action)
  return function(...)
    if view.map then
      action(...)
    end
  end
end

local function listentopointer()
  local ground = EventListener.Of(WorldMap.gameObject:FindChild("Container"))
  ground.Click = withmap(tap)
  ground.DragStart = withmap(function()
    closescreens { "TileInfo" }
    view.grab()
  end)
  ground.Drag = withmap(function(_, moved) view.drag(moved) end)
  ground.DragEnd = withmap(view.release)
  EventListener.Of(WorldMap.gameObject:FindChild("names")).Press = withmap(function(_, isdown)
    namesleft = not isdown and namestime or nil
    if isdown then
      view.map:ShowTerritoryName(true)
    end
  end)
end

function WorldMap.Awake()
  listentopointer()
  ui.onclick(WorldMap, "city", function() ui.close("WorldMap") end)
  ui.onclick(WorldMap, "arena", function() WorldMap.Enter("arena") end)
  ui.onclick(WorldMap, "guildarena", function() WorldMap.Enter("guildarena") end)
  ui.onclick(WorldMap, "leave", function() WorldMap.Enter("world") end)
  ui.onclick(WorldMap, "overview", withmap(function() ui.open("WorldOverview") end))
  ui.onclick(WorldMap, "home", withmap(function()
    closescreens { "TileInfo", "PathInfo" }
    view.travel(home.x, home.y)
  end))
  ui.onclick(WorldMap, "build", withmap(function()
    closescreens { "TileInfo", "PathInfo" }
    building.begin()
  end))
  ui.onclick(WorldMap, "placing/confirm", building.confirm)
  ui.onclick(WorldMap, "placing/cancel", building.finish)
end

local function updatenames()
  namesleft = namesleft and namesleft - Engine.Clock.Delta
  if namesleft and namesleft <= 0 then
    namesleft = nil
    view.map:ShowTerritoryName(false)
  end
end

function WorldMap.Update()
  if start and Engine.Clock.FrameCount > endedat then
    local tile = start
    start = nil
    beginmap(tile.x, tile.y)
  elseif view.map then
    if curtainleft then
      liftcurtain()
    end
    view.update()
    building.update()
    updatenames()
  end
end

-- Out of placing a building, from an arena to the world, and from there to the city.
function WorldMap.GoBack()
  if building.isplacing() then
    building.finish()
  elseif mode and mode.number ~= 0 then
    WorldMap.Enter("world")
  else
    ui.close("WorldMap")
  end
end

function WorldMap.Close()
  if not mode then
    return
  end
  endmap()
  leavemode()
  mode, home, start = nil, nil, nil
  maincity.SetShown(true)
end

-- For the entries that the map has no table for: their effect, shape and picture.
function WorldMap.DrawMap(uid)
  local record = mode == modes.guildarena and gates[uid]
  if not record then
    return noeffect, 0, trainingfield
  elseif record.broken then
    return smoke, twobytwo, brokengate
  end
  return record.hasShield and shield or noeffect, twobytwo, gate
end

-- A march whose vehicle the scripts chose has reached an end of its way.
function WorldMap.DrawPathEffect(_, status, x, y)
  if view.map and status == 1 then
    view.map:PlayEffect(x, y, arrivaleffect, 2)
  end
end

-- What was pushed in the meantime is lost, and requests that couldn't be sent aren't repeated.
net.onconnected(function(isreconnect)
  if isreconnect and view.map and mode and mode ~= modes.offline then
    local x, y = view.wrap(view.map.CenterX, view.map.CenterY)
    show({ x = x, y = y })
  end
end)
