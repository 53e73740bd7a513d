-- The list of battles: the campaign's, with their stars, and the special kinds below them.

Campaign = {}

local ui, campaign = require "ui", require "battle/campaign"

local battles = { valley = 1001, camp = 1002 }
local missions = { "random", "guild", "monster" }

-- The figures in the battles' previews: the unit's template, its position in the window, and the direction it faces.
local figures = {
  { "u_rifleman", -426, 62, 125 }, { "u_tank", -322, 76, 145 },
  { "u_enemy_rifleman", -180, 72, 235 }, { "u_enemy_rifleman", -134, 62, 235 },
  { "u_rocket_soldier", 68, 62, 125 }, { "u_rifleman", 118, 72, 125 },
  { "u_enemy_tank", 290, 76, 215 }, { "u_enemy_flamer", 430, 60, 235 },
}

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
  return title
end

function Campaign.Awake()
  for name, id in pairs(battles) do
    local title = describe(name)
    for i = 1, ChapterListData.CountStars(id) do
      ui.component(Campaign, "window/" .. name .. "/star" .. i, Sprite).SpriteName = "star"
    end
    ui.onclick(Campaign, "window/" .. name .. "/fight", function() campaign.common(id, title) end)
  end
  for _, name in ipairs(missions) do
    local title = describe(name)
    ui.onclick(Campaign, "window/" .. name, function() campaign[name](title) end)
  end
  for _, figure in ipairs(figures) do
    addfigure(unpack(figure))
  end
  ui.onclick(Campaign, "window/close", function() ui.close("Campaign") end)
end
