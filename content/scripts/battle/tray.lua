-- Shows the supplies: a card for each army, one for the skill, and the counters beside them.

local tray = {}

local ui, supplies = require "ui", require "battle/supplies"

local white, red, dull = { r = 1, g = 1, b = 1, a = 1 }, { r = 1, g = 0.42, b = 0.36, a = 1 }, { r = 0.64, g = 0.66, b = 0.7, a = 1 }

local slots, counters

-- A function that calls another whenever its values differ from the last ones: most frames then touch no widget.
local function onchange(show)
  local first, second = {}, nil
  return function(a, b)
    if a ~= first or b ~= second then
      first, second = a, b
      show(a, b)
    end
  end
end

local function newslot(object, getcard, onpress)
  local function part(name, class) return object:FindChild("face" .. name):Get(class) end
  local face, picture, cost, shade = part("", Sprite), part("/picture", Sprite), part("/cost", Label), part("/shade", Sprite)
  local seconds = part("/seconds", Label)
  EventListener.Of(object).Press = function(_, isdown) onpress(getcard(), isdown) end
  return {
    getcard = getcard,
    collider = object:Get(Engine.BoxCollider),
    card = onchange(function(card)
      object.Active = card ~= nil
      if card then
        picture.SpriteName, cost.Text = card.picture, tostring(card.cost)
        part("/count", Label).Text = (card.count or 1) > 1 and "×" .. card.count or ""
      end
    end),
    locked = onchange(function(islocked) object:FindChild("face/lock").Active = islocked end),
    wait = onchange(function(share) shade.FillAmount = share end),
    seconds = onchange(function(left) seconds.Text = left > 0 and tostring(left) or "" end),
    ready = onchange(function(isready, affords)
      face.Color, picture.Color, cost.Color = isready and white or dull, isready and white or dull, affords and white or red
      if isready then
        part("", ScaleTween):Restart()
      end
    end),
    chosen = onchange(function(ischosen)
      object:FindChild("face/chosen").Active = ischosen
      part("", PositionTween):Play(ischosen)
    end),
  }
end

local function newcounter(screen, name)
  local label = ui.component(screen, "controls/tray/" .. name .. "/number", Label)
  return onchange(function(value, most) label.Text = most and value .. " / " .. most or tostring(value) end)
end

-- "onpress" gets a card, and whether the pointer went down on it or up again.
function tray.begin(screen, onpress)
  local object = screen.gameObject:FindChild("controls/tray")
  slots = { newslot(object:FindChild("skills"), function() return supplies.skill end, onpress) }
  for i = 1, 4 do
    slots[i + 1] = newslot(object:FindChild("army" .. i), function() return supplies.armies[i] end, onpress)
  end
  counters = { bullets = newcounter(screen, "bullets"), energy = newcounter(screen, "energy"), troops = newcounter(screen, "troops") }
end

-- Keeps the pointer from the cards. Presses that are sent to them still arrive.
function tray.setenabled(isenabled)
  for _, slot in ipairs(slots) do
    slot.collider.Enabled = isenabled
  end
end

function tray.update(chosen)
  counters.bullets(supplies.bullets)
  counters.energy(supplies.energy)
  counters.troops(supplies.population, supplies.maxpopulation)
  for _, slot in ipairs(slots) do
    local card = slot.getcard()
    slot.card(card)
    if card then
      slot.locked(card.islocked == true)
      slot.wait(card.islocked and 1 or card.wait > 0 and card.wait / card.cooldown or 0)
      slot.seconds(math.ceil(card.wait))
      slot.ready(supplies.refusal(card) == nil, supplies.affords(card))
      slot.chosen(card == chosen)
    end
  end
end

return tray
