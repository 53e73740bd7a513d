-- Plays cards. The player drags one onto the field, or clicks it and then the field; meanwhile a mark shows where it would go.

local aim = {}

local ui, session, supplies = require "ui", require "battle/session", require "battle/supplies"

local allowed, forbidden = { r = 0.55, g = 1, b = 0.5, a = 1 }, { r = 1, g = 0.3, b = 0.25, a = 1 }
local fiery, white = { r = 1, g = 0.8, b = 0.3, a = 1 }, { r = 1, g = 0.94, b = 0.8, a = 1 }
local warning = { r = 1, g = 0.62, b = 0.52, a = 1 }

local mark, picture, advice, advicetext
local warningleft

-- Another click on the chosen card puts it back, but not the second half of a double click.
local waschosen

local function advise(key, color)
  advice.Active = key ~= nil
  if key then
    advicetext.Text, advicetext.Color = ui.text(key), color
  end
end

local function choose(card)
  aim.card, warningleft = card, nil
  mark.Owner.Active = false
  advise(card and (card.isskill and "Battle_AimSkill" or "Battle_AimArmy"), white)
  if card then
    picture.SpriteName = card.picture
  end
end

local function refuse(key)
  AudioManager.Instance:PlayUISfx("error", 1, false)
  advise(key, warning)
  -- Time to notice it and to read it: denser scripts have more bytes a character.
  warningleft = 1 + #ui.text(key) / 20
end

-- The ground under the pointer; nil over a widget, and outside of the window.
local function groundpoint()
  if UiEvents.UnderPointer or Engine.Game.Input.IsPointerOutside then
    return nil
  end
  local ray = Engine.Camera.Main:ScreenRay(Engine.Game.Input.Pointer)
  local hit = Engine.Game.Physics:Raycast(ray, 1000, 2 ^ Engine.Layers.Find("ground"))
  return hit and hit.Point
end

local function isopen(card, point)
  return card.isskill or SceneManager.instance:CanCreateUnit(card.group, point)
end

local function play(point)
  local card = aim.card
  local refusal = supplies.refusal(card)
  if refusal then
    refuse(refusal)
  elseif isopen(card, point) and (card.isskill and session.mode.cast or session.mode.deploy)(card, point) then
    card.wait = card.cooldown
    choose(nil)
    AudioManager.Instance:PlayUISfx("confirm", 1, false)
    local buttons = GuideManager.eIngameUiButtonType
    GuideManager.instance:OnIngameUI(card.isskill and buttons.BType_Skill or buttons.BType_Solider, card.index)
  else
    refuse("Battle_NotThere")
  end
end

local function placeover(x, z)
  UiCamera.PlaceOver(mark.Owner, { x = x, y = 0, z = z }, Engine.Camera.Main)
  return mark.Owner.LocalPosition
end

-- The mark is as large as the ground that it stands for.
local function showmark(point)
  mark.Owner.Active = point ~= nil
  if point then
    local radius = aim.card.radius
    local right, top, middle = placeover(point.x + radius, point.z), placeover(point.x, point.z + radius), placeover(point.x, point.z)
    mark.Width, mark.Height = 2 * math.abs(right.x - middle.x), 2 * math.abs(top.y - middle.y)
    mark.Color = aim.card.isskill and fiery or isopen(aim.card, point) and allowed or forbidden
  end
end

function aim.begin(screen)
  mark, picture = ui.component(screen, "controls/marks/aim", Sprite), ui.component(screen, "controls/marks/aim/picture", Sprite)
  advice, advicetext = screen.gameObject:FindChild("controls/tray/advice"), ui.component(screen, "controls/tray/advice/text", Label)
  choose(nil)
end

function aim.cancel() choose(nil) end

function aim.onpress(card, isdown)
  if isdown then
    waschosen = aim.card == card and not UiEvents.IsPressRepeated
    local refusal = supplies.refusal(card)
    choose(not refusal and card or nil)
    if refusal then
      refuse(refusal)
    else
      AudioManager.Instance:PlayUISfx("click", 1, false)
    end
  elseif aim.card == card then
    local input, point = Engine.Game.Input, groundpoint()
    if input.IsReleaseCancelled or input.IsPointerOutside then
      choose(nil)
    elseif point then
      play(point)
    elseif waschosen then
      choose(nil)
    end
  end
end

function aim.update(seconds)
  if warningleft then
    warningleft = warningleft - seconds
    if warningleft <= 0 then
      choose(aim.card)
    end
  end
  if aim.card then
    local point = groundpoint()
    showmark(point)
    if point and Controller.instance:IsClick() and not UiEvents.IsPressOnScreen then
      play(point)
    end
  end
end

return aim
