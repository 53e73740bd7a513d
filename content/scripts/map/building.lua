-- Placing a guild building: its preview stays in the middle of the view while the map is dragged beneath it.

local building = {}

local net, ui, view = require "net", require "ui", require "map/view"

-- Its row in the table of guild buildings, and its index among the preview's kinds.
local row, kind = 1, 0

-- Tiles along each of its sides, and how far from the view's middle a first site is looked for.
local size, reach = 2, 8

local preview, confirm, couldbuild

-- The tile of a building that the server has confirmed. The preview stands for it until the map can show it, or is moved.
local builtx, builty

local function isfree(left, low)
  local map = view.map
  for x = left, left + size - 1 do
    for y = low, low + size - 1 do
      if not map:GetBorderData():IsSelfBorder(x, y, UnionInfoData.GetGuildId()) or map:GetSprite(x, y) ~= 0 or map:TileInfo(x, y) ~= "" then
        return false
      end
    end
  end
  return true
end

-- Nil where the guild has no free land in reach.
local function nearestsite()
  local least, site = math.huge, nil
  for dx = -reach, reach do
    for dy = -reach, reach do
      local x, y = view.wrap(view.map.CenterX + dx, view.map.CenterY + dy)
      if dx * dx + dy * dy < least and isfree(x, y) then
        least, site = dx * dx + dy * dy, { x = x, y = y }
      end
    end
  end
  return site
end

function building.isplacing()
  return preview ~= nil
end

function building.begin()
  preview, couldbuild, builtx, builty = view.map:GetUnionBuildPreview(), nil, nil, nil
  preview:DisplayPreview(kind, UnionInfoData.GetGuildId())
  confirm = ui.component(WorldMap, "placing/confirm", Button)
  WorldMap.gameObject:FindChild("placing").Active = true
  local site = nearestsite()
  if site then
    view.travel(site.x, site.y)
  end
end

function building.finish()
  if preview then
    preview:Reset()
    WorldMap.gameObject:FindChild("placing").Active = false
  end
  preview, builtx, builty = nil, nil, nil
end

local function hasmoved()
  local x, y = view.toserver(preview:CurSelectPosX(), preview:CurSelectPosY())
  return x ~= builtx or y ~= builty
end

function building.update()
  if builtx and view.map:TileInfo(builtx, builty) ~= "" then
    view.map:CompleteView()
    building.finish()
  elseif builtx and hasmoved() then
    building.finish()
  elseif preview and preview:CanBuild() ~= couldbuild then
    couldbuild = preview:CanBuild()
    confirm.Enabled = couldbuild
    ui.write(WorldMap, "placing/hint", couldbuild and ui.text("Map_BuildHere") or ui.text("Map_BuildNotHere"))
  end
end

function building.confirm()
  if not (preview and preview:CanBuild()) then
    return
  end
  local x, y = view.toserver(preview:CurSelectPosX(), preview:CurSelectPosY())
  net.request("MsgCreateGuildBuildingRequest", { buildId = row, pos = { x = x, y = y } }, function(response)
    if not net.refused(response) then
      AudioManager.Instance:PlayUISfx("reward", 1, false)
      if preview then
        preview:HideAllBox()
        WorldMap.gameObject:FindChild("placing").Active = false
        builtx, builty = x, y
      end
    end
  end, true)
end

return building
