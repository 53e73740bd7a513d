-- Placing a guild building: its preview stays in the middle of the view while the map is dragged beneath it.

local building = {}

local net, ui, view = require "net", require "ui", require "map/view"

-- Its row in the table of guild buildings, and its index among the preview's kinds.
local row, kind = 1, 0

local preview, confirm, couldbuild

function building.isplacing()
  return preview ~= nil
end

function building.begin()
  preview, couldbuild = view.map:GetUnionBuildPreview(), nil
  preview:DisplayPreview(kind, UnionInfoData.GetGuildId())
  confirm = ui.component(WorldMap, "placing/confirm", Button)
  WorldMap.gameObject:FindChild("placing").Active = true
end

function building.finish()
  if preview then
    preview:Reset()
    WorldMap.gameObject:FindChild("placing").Active = false
  end
  preview = nil
end

function building.update()
  if preview and preview:CanBuild() ~= couldbuild then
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
      building.finish()
    end
  end, true)
end

return building
