-- The battle's camera slides along x: it follows the fire line until the player drags it. Shakes add their own offsets, so it is
-- only ever moved by differences.

local camera = {}

-- Seconds after a drag until it follows again.
local resttime = 6

-- Fractions of the scene's camera height: the closest zoom, and the view of a falling base.
local nearest, closeup = 0.75, 0.72

-- The fraction of the view's half up to which the fire line may leave the middle while an army's card is aimed.
local farthest = 0.5

-- How much is visible beyond the ends of the level.
local margin = 2

local view, forward, homeheight, left, right
local goalx, goalheight, restleft, isheld

-- Under an aimed card the view moves only to catch up with the fire line, and then all the way.
local catchesup

local function clamp(value, low, high)
  return math.max(low, math.min(high, value))
end

-- Half the width of the ground that is visible from a height.
local function halfwidth(height, aspect)
  return height / -forward.y * math.tan(math.rad(view.FieldOfView) / 2) * aspect
end

local function halfview() return halfwidth(goalheight, Engine.Screen.Width / Engine.Screen.Height) end

-- Keeps the view's edges within the level's. A guide's points must be reached in a window of any width.
local function limit(x)
  if camera.isguided then
    return clamp(x, left, right)
  end
  local half = math.min(halfview(), (right - left) / 2)
  return clamp(x, left + half, right - half)
end

local function shift(dx, dy)
  local position = view.Owner.LocalPosition
  view.Owner.LocalPosition = { x = position.x + dx, y = position.y + dy, z = position.z + dy * forward.z / forward.y }
end

local function followinput()
  local input = Controller.instance
  if input:IsDown() then
    isheld = not UiEvents.IsPressOnScreen
  end
  if input:IsPinch() and camera.canpinch and not UiEvents.UnderPointer then
    goalheight = clamp(goalheight * (1 - input:GetPinchDelta() * 0.008), homeheight * nearest, homeheight)
  elseif input:IsDragged() and isheld and camera.candrag then
    goalx = goalx + input:GetDeltaX() * 2 * halfwidth(goalheight, 1) / Engine.Screen.Height
    restleft = resttime
  end
end

function camera.begin(firex)
  local level = SceneManager.instance.gOrvRoots.LevelData
  view = Engine.Camera.Main
  forward, homeheight = view.Owner.Forward, view.Owner.Position.y
  left, right = level.MinCameraX - margin, level.MaxCameraX + margin
  camera.follows, camera.candrag, camera.canpinch, camera.isguided = true, true, true, false
  goalheight, restleft, isheld = homeheight, 0, false
  goalx = limit(firex)
  shift(goalx - view.Owner.Position.x, 0)
end

-- Glides there, and stays.
function camera.lookat(x)
  goalx, restleft = x, resttime
end

function camera.moveby(dx)
  local x = view.Owner.Position.x
  camera.lookat(limit(x + dx))
  shift(goalx - x, 0)
end

function camera.follow(now)
  camera.follows, camera.isguided = true, false
  restleft = now and 0 or restleft
end

function camera.resetheight() goalheight = homeheight end

function camera.closeup() goalheight = homeheight * closeup end

-- The chosen card, if there is one, keeps the ground still under the pointer: a skill's always, an army's while the fire line
-- is in view.
local function keepsstill(card, firex)
  local distance = math.abs(limit(firex) - goalx)
  catchesup = card ~= nil and not card.isskill and distance > (catchesup and 1 or farthest * halfview())
  return card ~= nil and not catchesup
end

function camera.update(seconds, firex, card)
  if not SceneManager.instance.isScreenLock then
    followinput()
  end
  restleft = restleft - seconds
  if camera.follows and restleft <= 0 and not keepsstill(card, firex) then
    goalx = goalx + (firex - goalx) * (1 - math.exp(-1.5 * seconds))
  end
  goalx = limit(goalx)
  local position, share = view.Owner.Position, 1 - math.exp(-9 * seconds)
  if math.abs(goalx - position.x) + math.abs(goalheight - position.y) > 0.01 then
    shift((goalx - position.x) * share, (goalheight - position.y) * share)
  end
end

return camera
