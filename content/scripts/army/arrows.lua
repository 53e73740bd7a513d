-- Shows who attacks whom: chevrons run in an arc from the attacker's label to the target's, and smaller ones from the assist's.

local arrows = {}

local red, blue = { r = 1, g = 0.36, b = 0.26, a = 1 }, { r = 0.36, g = 0.74, b = 1, a = 1 }

-- In units of the screen; "speed" in chevrons a second.
local spacing, lift, speed = 36, 26, 3

local template, chevrons

-- The labels of the attack, which come in one frame: source, target and assist.
local labels, frame

function arrows.begin(chevron)
  template, chevrons, labels, frame = chevron, {}, {}, nil
end

function arrows.add(label)
  if frame ~= Engine.Clock.FrameCount then
    labels, frame = {}, Engine.Clock.FrameCount
  end
  labels[#labels + 1] = label
end

local function chevronat(index)
  if not chevrons[index] then
    local object = template:Instantiate(template.Parent)
    chevrons[index] = { object = object, sprite = object:Get(Sprite) }
  end
  return chevrons[index]
end

-- Returns how many chevrons are in use afterwards.
local function draw(source, target, size, used)
  local from, to = source.LocalPosition, target.LocalPosition
  local dx, dy = to.x - from.x, to.y - from.y
  local count, height = math.ceil(math.sqrt(dx * dx + dy * dy) / spacing), math.min(50, math.abs(dx) * 0.16)
  local color = source.Name:find("Red") and red or blue
  for i = 1, count do
    local way, chevron = (i - 1 + Engine.Clock.Seconds * speed % 1) / count, chevronat(used + i)
    local scale = size * (0.6 + 0.55 * way) * math.min(1, way * count, (1 - way) * count * 3)
    chevron.object.LocalPosition = { x = from.x + dx * way, y = from.y + dy * way + lift + 4 * height * way * (1 - way), z = 0 }
    chevron.object.Euler = { x = 0, y = 0, z = math.deg(math.atan2(dy + 4 * height * (1 - 2 * way), dx)) }
    chevron.object.LocalScale = { x = scale, y = scale, z = 1 }
    chevron.sprite.Color, chevron.object.Active = color, true
  end
  return used + count
end

function arrows.update()
  local used = 0
  if labels[2] and labels[2].Active then
    used = draw(labels[1], labels[2], 1, used)
    used = labels[3] and draw(labels[3], labels[2], 0.65, used) or used
  end
  for i = used + 1, #chevrons do
    chevrons[i].object.Active = false
  end
end

return arrows
