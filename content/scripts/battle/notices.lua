-- What comes and goes over a battle: the level's hints, marks where waves will come from, and drops that fly to their counters.

local notices = {}

local ui = require "ui"

-- The battle hands a drop over after so many seconds.
local flighttime = 1.4
local dropnames = { [800] = "bullets", [801] = "energy" }

-- Seconds for which a hint stays when the next one is waiting.
local leasthinttime = 1.5

-- Marks stay this far inside the screen's edges.
local margin = 50

local controls, hintfade
local hints, hintleft, waves, drops

local function copy(path)
  local template = controls:FindChild(path)
  local object = template:Instantiate(template.Parent)
  object.Active = true
  return object
end

function notices.begin(screen)
  controls = screen.gameObject:FindChild("controls")
  hintfade = controls:FindChild("hint"):Get(AlphaTween)
  hints, hintleft, waves, drops = {}, 0, {}, {}
end

function notices.addhint(key)
  hints[#hints + 1] = key
end

function notices.removewave(id)
  if waves[id] then
    waves[id].object:Destroy()
    waves[id] = nil
  end
end

function notices.addwave(id, seconds, point)
  notices.removewave(id)
  local object = copy("marks/wave")
  waves[id] = { object = object, ring = object:FindChild("ring"):Get(Sprite), point = point, seconds = seconds, left = seconds }
end

function notices.ondrop(drop)
  for _, item in ipairs(totable(drop.itemList)) do
    local name = dropnames[item.id]
    if name and item.count > 0 then
      local object = copy("drop")
      object:Get(Sprite).SpriteName = name
      UiCamera.PlaceOver(object, drop.dropPos, Engine.Camera.Main)
      local goal = controls:ToLocalPoint(controls:FindChild("tray/" .. name .. "/icon").Position)
      drops[object] = { from = object.LocalPosition, to = goal, time = 0 }
    end
  end
end

local function updatehints(seconds)
  hintleft = hintleft - seconds
  if hints[1] and hintleft <= 0 then
    hintfade.Owner:FindChild("text"):Get(Label).Text = ui.text(table.remove(hints, 1))
    hintfade.Owner.Active = true
    hintfade:Restart()
    hintleft = leasthinttime
  end
end

local function updatewave(id, wave, seconds)
  wave.left = wave.left - seconds
  if wave.left <= 0 then
    return notices.removewave(id)
  end
  wave.ring.FillAmount = wave.left / wave.seconds
  UiCamera.PlaceOver(wave.object, wave.point, Engine.Camera.Main)
  local position, edge = wave.object.LocalPosition, GUIMgr.Instance.UIRoot:Get(UiRoot).Width / 2 - margin
  wave.object.LocalPosition = { x = math.max(-edge, math.min(edge, position.x)), y = position.y, z = 0 }
end

-- It jumps up, then speeds to its counter.
local function updatedrop(object, drop, seconds)
  drop.time = drop.time + seconds / flighttime
  if drop.time >= 1 then
    object:Destroy()
    drops[object] = nil
    return
  end
  local way, jump = drop.time ^ 4, 60 * math.sin(math.pi * math.sqrt(drop.time))
  object.LocalPosition = { x = drop.from.x + (drop.to.x - drop.from.x) * way, y = drop.from.y + (drop.to.y - drop.from.y) * way + jump, z = 0 }
end

-- Hints wait while "isbusy", so that they cover no title.
function notices.update(seconds, isbusy)
  if not isbusy then
    updatehints(seconds)
  end
  for id, wave in pairs(waves) do
    updatewave(id, wave, seconds)
  end
  for object, drop in pairs(drops) do
    updatedrop(object, drop, seconds)
  end
end

return notices
