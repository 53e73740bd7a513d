-- The home city: dragging moves the view, the wheel or a pinch zooms, and a click describes a building.

maincity = {}

local ui = require "ui"

local nearest, farthest = 34, 92
local left, right, front, back = -40, 40, -34, 46

-- The ground in the middle of the view, and how far the camera is from it: now, and where it glides to.
local x, z, distance
local goalx, goalz, goaldistance

local camera, forward
local holdscity = false

-- The building with a sign, and the point where that stands: behind the roof, which it would hide.
local building, roof

local function clamp(value, low, high)
  return math.max(low, math.min(high, value))
end

local function lookat()
  camera.Owner.Position = { x = x, y = -forward.y * distance, z = z - forward.z * distance }
end

-- Puts the sign over a building, or hides it.
local function choose(object)
  building = object
  if GUIMgr.Instance:FindMenu("MainCityUI") then
    MainCityUI.ShowBuilding(object)
  end
  if object then
    local box = object:Get(Engine.BoxCollider)
    roof = object:ToWorldPoint(box.Center)
    roof.y, roof.z = roof.y + box.Size.y / 2, roof.z + math.min(box.Size.x, box.Size.z) / 2
  end
end

-- Units of the ground that a pixel covers in the middle of the view.
local function unitsperpixel()
  return 2 * distance * math.tan(math.rad(camera.FieldOfView) / 2) / Engine.Screen.Height
end

local function drag(input)
  local units = unitsperpixel()
  goalx = clamp(goalx + input:GetDeltaX() * units, left, right)
  goalz = clamp(goalz - input:GetDeltaY() * units / forward.y, front, back)
end

local function tap(input)
  local hit = input:GetHitByCurrentPosition(2 ^ Engine.Layers.Find("constructs"))
  if hit then
    maincity.Show(hit.Object.Name)
  else
    choose(nil)
  end
end

local function followinput()
  local input = Controller.instance
  -- A press that begins on a widget belongs to the widget.
  if input:IsDown() then
    holdscity = not UiEvents.IsPressOnScreen
  elseif input:IsPinch() then
    holdscity = UiEvents.UnderPointer == nil
  end
  if not holdscity then
    return
  end
  if input:IsPinch() then
    goaldistance = clamp(goaldistance * (1 - input:GetPinchDelta() * 0.008), nearest, farthest)
  elseif input:IsDragged() then
    drag(input)
  -- The first of several quick clicks has moved the view.
  elseif input:IsClick() and not UiEvents.IsPressRepeated then
    tap(input)
  end
end

-- Eases towards the goal, independent of the frame rate.
local function glide()
  local part = 1 - math.exp(-10 * Engine.Clock.RealDelta)
  x, z, distance = x + (goalx - x) * part, z + (goalz - z) * part, distance + (goaldistance - distance) * part
  lookat()
end

function maincity.Awake()
  camera = maincity.gameObject.Parent:FindChild("camera"):Get(Engine.Camera)
  forward = camera.Owner.Forward
  local eye = camera.Owner.Position
  goaldistance = -eye.y / forward.y
  goalx, goalz = eye.x, eye.z + forward.z * goaldistance
  -- The player comes down to the city.
  x, z, distance = goalx, goalz, farthest
  lookat()
  maincity.PlayMusic(true)
end

function maincity.Update()
  followinput()
  if math.abs(goalx - x) + math.abs(goalz - z) + math.abs(goaldistance - distance) > 0.01 then
    glide()
  end
end

-- After the camera has moved.
function maincity.LateUpdate()
  if building and ui.isopen(MainCityUI) then
    MainCityUI.PutSign(roof, camera)
  end
end

-- Describes a building, with its roof a little above the middle of the view, so that there is room for the sign.
function maincity.Show(name)
  choose(maincity.gameObject:FindChild(name))
  local behindroof = roof.z - roof.y * forward.z / forward.y
  goalx, goalz = clamp(roof.x, left, right), clamp(behindroof - goaldistance * 0.13, front, back)
end

function maincity.HideSign() choose(nil) end

function maincity.PlayMusic(on)
  if on then
    AudioManager.Instance:PlayMusic("city", 1, true, 1)
  else
    AudioManager.Instance:StopMusic()
  end
end

function maincity.IsAllLoaded()
  return maincity.gameObject ~= nil
end

-- Also those over the city's own: that would come back in front of them.
local function closescreens()
  local menus = GUIMgr.Instance
  local top = menus:GetTopMenuOnRoot()
  while top and top.Name ~= "MainCityUI" do
    menus:CloseMenu(top.Name)
    top = menus:GetTopMenuOnRoot()
  end
  menus:CloseMenu("MainCityUI")
end

-- The world map replaces the city for a while; the city's camera, sun and colliders would stay active.
function maincity.SetShown(isshown)
  if not maincity.gameObject then
    return
  end
  choose(nil)
  maincity.gameObject.Parent.Active = isshown
  AudioManager.Instance:PlayMusic(isshown and "city" or "world", 1, true, 1)
  if isshown then
    GUIMgr.Instance:CreateMenu("MainCityUI", false)
  else
    closescreens()
  end
end

-- The player leaves for somewhere else, and comes back to a new screen and city.
function maincity.Close()
  if GUIMgr.Instance:FindMenu("WorldMap") then
    GUIMgr.Instance:CloseMenu("WorldMap")
  end
  choose(nil)
  maincity.PlayMusic(false)
  maincity.gameObject = nil
  GUIMgr.Instance:CloseMenu("MainCityUI")
end
