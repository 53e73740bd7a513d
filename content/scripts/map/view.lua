-- The map in the scene, and its camera: it follows drags, coasts after a flick, and travels where it is sent.

local view = {}

-- Tiles along each side of the world, once there has been a map.
view.size = nil

-- The camera stays this many tiles inside an arena's wall.
local arenasize, arenamargin = 30, 4

-- To a tile that is further away, in tiles, the camera jumps.
local longestglide = 20

-- What the camera rig makes of a drag in each second.
local dragfactor = 0.2

-- Its WorldMapMgr; nil while there is no map.
view.map = nil

-- Called after each jump, which empties the map's caches.
view.onjump = nil

local root, rig, camera, isarena

-- World units a second, along the screen's axes.
local speedx, speedy = 0, 0
local isheld, draggedx, draggedy = false, 0, 0

local function clamp(value, low, high)
  return math.max(low, math.min(high, value))
end

-- The world has no edge, but the server and the map's caches know each tile by one pair of numbers only.
function view.wrap(x, y)
  return x % view.size, y % view.size
end

-- From the map's tiles to the server's, which begin at the corner in an arena.
function view.toserver(x, y)
  return view.wrap(x - view.map:MobaMinPosX(), y - view.map:MobaMinPosY())
end

-- Ends whatever moves the camera by itself.
local function stop()
  speedx, speedy = 0, 0
  view.map:FollowAircraft(0)
  Tween.StopAll(rig)
end

-- All functions that move the camera take the server's tiles. A jump ends on the middle of one, or so many units "beside" it.
function view.jump(x, y, beside)
  stop()
  view.map:GoPos(x + view.map:MobaMinPosX(), y + view.map:MobaMinPosY())
  if beside then
    -- Before the view is completed: at a later move, the ground's parts would be renewed one by one.
    rig.Position = { x = rig.Position.x + beside.x, y = 0, z = rig.Position.z + beside.z }
  end
  if view.onjump then
    view.onjump()
  end
  -- Else woods and mountains would follow the ground a second later.
  view.map:CompleteView()
end

function view.travel(x, y)
  local map = view.map
  local distance = math.max(math.abs(x - map.CenterX), math.abs(y - map.CenterY))
  if distance > longestglide and not isarena then
    return view.jump(x, y)
  end
  stop()
  local goal = map:GetCurPosToWorldPos(x + map:MobaMinPosX(), y + map:MobaMinPosY(), 0)
  PreViewAnimation.Instance:MoveTo(rig, goal, 0, 0.2 + math.min(distance, longestglide) * 0.02, nil)
end

function view.follow(pathid)
  stop()
  view.map:FollowAircraft(pathid)
end

-- Leads a camera that has come to rest back into the arena, or into the first copy of the world.
local function settle()
  local map = view.map
  local x, y = map.CenterX, map.CenterY
  if isarena then
    local insidex, insidey = clamp(x, arenamargin, arenasize - arenamargin), clamp(y, arenamargin, arenasize - arenamargin)
    if insidex ~= x or insidey ~= y then
      view.travel(insidex, insidey)
    end
    return
  end
  local wrappedx, wrappedy = view.wrap(x, y)
  if wrappedx ~= x or wrappedy ~= y then
    -- The picture mustn't move.
    local middle = map:GetCurPosToWorldPos(x, y, 0)
    view.jump(wrappedx, wrappedy, { x = rig.Position.x - middle.x, z = rig.Position.z - middle.z })
  end
end

local function move(x, y)
  local step = dragfactor * Engine.Clock.Delta
  if step > 0 then
    view.map:CameraMove(math.floor(x / step + 0.5), math.floor(y / step + 0.5))
  end
end

function view.grab()
  stop()
  isheld, draggedx, draggedy = true, 0, 0
end

-- The ground in the middle of the view stays under the pointer, which has moved by these pixels.
function view.drag(moved)
  local eye = camera.Owner
  local sine = -eye.Forward.y
  local unitsperpixel = 2 * eye.LocalPosition.y / sine * math.tan(math.rad(camera.FieldOfView) / 2) / Engine.Screen.Height
  local x, y = moved.x * unitsperpixel, moved.y * unitsperpixel / sine
  draggedx, draggedy = draggedx + x, draggedy + y
  move(x, y)
end

function view.release()
  isheld = false
  if speedx == 0 and speedy == 0 then
    settle()
  end
end

function view.update()
  local seconds = Engine.Clock.Delta
  if seconds == 0 then
    return
  end
  if isheld then
    -- The pointer's speed over the last few frames.
    speedx, speedy = (speedx + draggedx / seconds) / 2, (speedy + draggedy / seconds) / 2
    draggedx, draggedy = 0, 0
  elseif speedx ~= 0 or speedy ~= 0 then
    local kept = math.exp(-6 * seconds)
    speedx, speedy = speedx * kept, speedy * kept
    if math.abs(speedx) + math.abs(speedy) > 10 then
      move(speedx * seconds, speedy * seconds)
    else
      speedx, speedy = 0, 0
      settle()
    end
  end
end

-- The map reads Global.GetMobaMode now. An earlier one must have been destroyed in an earlier frame.
function view.create(x, y, islocal)
  root = ResourceLibrary.instance:GetWorldTerrainPrefab("WorldMap"):Instantiate()
  rig = root:FindChild("rig")
  camera = rig:FindChild("camera"):Get(Engine.Camera)
  isarena, isheld = Global.GetMobaMode() ~= 0, false
  view.map = root:Get(WorldMapMgr)
  view.size = view.map:WorldSize()
  view.map.UsedLocalData = islocal
  -- Only the first move reveals where an arena lies in the world.
  if isarena then
    view.jump(x, y)
  end
  view.jump(x, y)
end

function view.destroy()
  if view.map then
    -- At once, not at the frame's end: its light must be gone before the city brings its own back.
    root.Active = false
    root:Destroy()
  end
  view.map, view.onjump = nil, nil
end

return view
