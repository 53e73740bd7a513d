-- The screen over a battle of armies: how the camps stand, heroes, who attacks whom, and what it costs.

PVP_SLG = {}

local ui, net = require "ui", require "net"
local session, forces, arrows = require "army/session", require "army/forces", require "army/arrows"

local cardwidth, cardgap, widescreen = 184, 6, 16 / 9

-- Widens the view so that the rearmost ranks are in it before they march.
local margin = 1.08

local red, blue = { r = 1, g = 0.62, b = 0.55, a = 1 }, { r = 1, g = 1, b = 1, a = 1 }

-- By the restraint: a weak hit, a usual one, and one on troops that it is made for.
local hitstyles = {
  [-1] = { size = 24, color = { r = 0.8, g = 0.84, b = 0.9, a = 1 } },
  [0] = { size = 30, color = { r = 1, g = 1, b = 1, a = 1 } },
  [1] = { size = 38, color = { r = 1, g = 0.82, b = 0.25, a = 1 } },
}

local hitspacing = 34

-- Nil when a developer has opened the screen alone.
local state

local camera, fieldofview, bars, camphps, cards, cardsleft

-- The numbers that are still rising, with their points of the field.
local hits

local function part(path) return PVP_SLG.gameObject:FindChild("controls/" .. path) end

local function copy(path)
  local template = part(path)
  return template:Instantiate(template.Parent)
end

-- In one row under the camps' bars, from the middle outwards, where they hide nobody.
local function addcard(hero, isdefender, place, deed)
  local card = copy("top/heroes/hero")
  card.LocalPosition = { x = (isdefender and 1 or -1) * (cardgap + (place - 0.5) * cardwidth), y = 0, z = 0 }
  card.Active = true
  card:FindChild("back"):Get(Sprite).Color = isdefender and blue or red
  card:FindChild("portrait"):Get(Sprite).SpriteName = hero.portrait
  card:FindChild("name"):Get(Label).Text = ui.text(hero.name)
  card:FindChild("deed"):Get(Label).Text = ui.text(deed)
  cards[#cards + 1] = card
end

local function removecards()
  for _, card in ipairs(cards) do
    card:Destroy()
  end
  cards, cardsleft = {}, nil
end

local function beginfight()
  part("skip").Active, part("end").Active = false, true
  cardsleft = 0.8
end

local function onintroend()
  part("title").Active = false
  if not state.heroBuffs then
    beginfight()
  end
end

local function showhero(index) addcard(forces.shownhero(index)) end

local function showskills(ids, seconds)
  removecards()
  local counts = { [true] = 0, [false] = 0 }
  for _, id in ipairs(totable(ids)) do
    local hero, isdefender = forces.castinghero(id)
    if hero then
      counts[isdefender] = counts[isdefender] + 1
      addcard(hero, isdefender, counts[isdefender], hero.skillname)
    end
  end
  cardsleft = seconds * math.max(counts[true], counts[false]) + 1
end

local function showround(round)
  ui.write(PVP_SLG, "controls/top/round", round > 0 and ui.text("Army_Round", round) or ui.text("Army_Versus"))
end

local function showstate(round, hps)
  showround(round)
  camphps = totable(hps)
end

-- An assist hits while the number of the main attack is still there: its own goes below.
local function countat(position)
  local count = 0
  for hit, point in pairs(hits) do
    if hit.IsDestroyed then
      hits[hit] = nil
    elseif point.x == position.x and point.z == position.z then
      count = count + 1
    end
  end
  return count
end

local function showhit(position, restraint, hurt)
  local hit, style = copy("hit"), hitstyles[math.max(-1, math.min(1, restraint))]
  local label = hit:FindChild("number"):Get(Label)
  label.Text, label.FontSize, label.Color = "-" .. ui.number(hurt), style.size, style.color
  UiCamera.PlaceOver(hit, position, camera)
  local place = hit.LocalPosition
  hit.LocalPosition = { x = place.x, y = place.y - hitspacing * countat(position), z = place.z }
  hits[hit] = position
  hit.Active = true
end

local function showresult(bytes)
  PVP_SLG.gameObject:FindChild("hud").Active, PVP_SLG.gameObject:FindChild("controls").Active = false, false
  ArmyResult.Show(net.decode("SceneBattleResult", bytes))
end

-- Leaving drops onGameOver, and without that no end is told.
local function listen()
  state.onAnimFinish, state.onShowHero = onintroend, showhero
  state.onShowHeroFinish, state.onSkipShowHeroFinish = beginfight, beginfight
  state.onShowBattleState, state.onShowBeatHurt, state.onShowHeroSkillEffect = showstate, showhit, showskills
  state.onGameOver_Debug, state.onGameOver = showresult, session.leave
end

function PVP_SLG.Awake()
  state = session.isrunning() and GameStateSLGBattle.Instance or nil
  if not state then
    return
  end
  camera, cards, cardsleft, hits = Engine.Camera.Main, {}, nil, {}
  fieldofview = camera.FieldOfView
  bars = { part("top/attackers"):Get(ProgressBar), part("top/defenders"):Get(ProgressBar) }
  showround(0)
  camphps = { 1, 1 }
  arrows.begin(PVP_SLG.gameObject:FindChild("hud/chevron"))
  listen()
  ui.onclick(PVP_SLG, "controls/skip", function() state:BattleSkillAnim() end)
  ui.onclick(PVP_SLG, "controls/end", PVP_SLG.GoBack)
end

-- A narrow window must still show both armies whole.
local function fitview()
  local narrowing = math.max(1, widescreen * Engine.Screen.Height / Engine.Screen.Width)
  camera.FieldOfView = math.deg(2 * math.atan(math.tan(math.rad(fieldofview) / 2) * margin * math.min(narrowing, 1.35)))
end

function PVP_SLG.Update()
  if not state then
    return
  end
  local seconds = Engine.Clock.RealDelta
  for side, bar in ipairs(bars) do
    bar.Value = bar.Value + (camphps[side] - bar.Value) * (1 - math.exp(-8 * seconds))
  end
  cardsleft = cardsleft and cardsleft - seconds
  if cardsleft and cardsleft <= 0 then
    removecards()
  end
  fitview()
  arrows.update()
end

function PVP_SLG.Close() state = nil end

function PVP_SLG.AddHud(label)
  label:SetParent(PVP_SLG.gameObject:FindChild("hud"), false)
  label.LocalScale = { x = 0.85, y = 1.5, z = 1 }
  arrows.add(label)
end

-- The player has confirmed it. If the battle has ended meanwhile, its result stays.
local function leave()
  if not GUIMgr.Instance:FindMenu("ArmyResult") then
    session.leave()
  end
end

function PVP_SLG.GoBack()
  if state then
    MessageBox.Show(ui.text("Army_LeaveQuestion"), leave, function() end, ui.text("Army_End"), ui.text("Exit_Stay"))
  else
    ui.close("PVP_SLG")
  end
end
