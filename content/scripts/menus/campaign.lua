-- The list of battles: the campaign's, with their stars, and the special kinds below them.

Campaign = {}

local ui, language, campaign = require "ui", require "language", require "battle/campaign"

-- In the order in which they are unlocked. A figure in a battle's preview is the unit's template, its position in the window, and
-- the direction it faces.
local battles = {
  {
    name = "valley", id = 1001,
    figures = {
      { "u_rifleman", -426, 62, 125 }, { "u_tank", -322, 76, 145 },
      { "u_enemy_rifleman", -180, 72, 235 }, { "u_enemy_rifleman", -134, 62, 235 },
    },
  },
  {
    name = "camp", id = 1002,
    figures = {
      { "u_rocket_soldier", 68, 62, 125 }, { "u_rifleman", 118, 72, 125 },
      { "u_enemy_tank", 290, 76, 215 }, { "u_enemy_flamer", 430, 60, 235 },
    },
  },
}
local missions = { "random", "guild", "monster" }

-- The controller's grey alone can't be read on the card.
local brighter = { r = 1.4, g = 1.45, b = 1.55, a = 1 }

-- Figures of the same name are batched.
local function addfigure(name, x, y, facing)
  local template = Campaign.gameObject:FindChild("window/models/figure")
  local figure, model = template:Instantiate(template.Parent), ResourceLibrary.instance:GetUnitInstance4UI(name)
  figure.Name, figure.LocalPosition = name, { x = x, y = y, z = 0 }
  model:SetParent(figure, false)
  model:SetLayerRecursively(figure.Layer)
  model.LocalEuler = { x = 0, y = facing, z = 0 }
  figure.Active = true
  model:Get(Engine.ClipPlayer):Play("idle")
end

local function describe(name)
  local title = ui.text("Campaign_" .. name)
  ui.write(Campaign, "window/" .. name .. "/name", title)
  ui.write(Campaign, "window/" .. name .. "/story", ui.text("CampaignText_" .. name))
  if language.isrighttoleft() then
    ui.component(Campaign, "window/" .. name .. "/name", Label).Alignment = Alignment.Right
    ui.component(Campaign, "window/" .. name .. "/story", Label).Alignment = Alignment.Right
  end
  return title
end

local function offer(battle, title)
  local card = "window/" .. battle.name
  for i = 1, ChapterListData.CountStars(battle.id) do
    ui.component(Campaign, card .. "/star" .. i, Sprite).SpriteName = "star"
  end
  for _, figure in ipairs(battle.figures) do
    addfigure(unpack(figure))
  end
  ui.onclick(Campaign, card .. "/fight", function() campaign.common(battle.id, title) end)
end

local function lock(battle, previous)
  local card = "window/" .. battle.name
  ui.component(Campaign, card .. "/view", UITexture2GrayController).IsGray = true
  for _, text in ipairs { "/name", "/story" } do
    ui.component(Campaign, card .. text, UILabel2GrayController).IsGray = true
    ui.component(Campaign, card .. text, Label).Color = brighter
  end
  ui.component(Campaign, card .. "/fight", Button).Enabled = false
  Campaign.gameObject:FindChild(card .. "/locked").Active = true
  ui.onclick(Campaign, card .. "/locked", function()
    FloatText.Show(ui.text("Campaign_Locked", ui.text("Campaign_" .. previous.name)), { r = 1, g = 0.9, b = 0.6, a = 1 })
  end)
end

function Campaign.Awake()
  for i, battle in ipairs(battles) do
    local title, previous = describe(battle.name), battles[i - 1]
    if previous and not ChapterListData.HasLevelExplored(previous.id) then
      lock(battle, previous)
    else
      offer(battle, title)
    end
  end
  for _, name in ipairs(missions) do
    local title = describe(name)
    ui.onclick(Campaign, "window/" .. name, function() campaign[name](title) end)
  end
  ui.onclick(Campaign, "window/close", function() ui.close("Campaign") end)
end
