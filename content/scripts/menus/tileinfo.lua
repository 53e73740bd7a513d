-- The card about a tile of the map, from which a march sets out.

TileInfo = {}

local net, ui = require "net", require "ui"
local entries, view = require "map/entries", require "map/view"

-- The tile as the map shows it, which may be in another copy of the world, and what stands on it.
local x, y, entry
local pin

local function march()
  if not x then
    return
  end
  local targetx, targety = view.toserver(x, y)
  local fields = { pos = { x = targetx, y = targety }, pathType = entries.marchto(entry), seUid = entry and entry.data.uid }
  net.request(WorldMap.GetMode().march, fields, function(response)
    if not net.refused(response) then
      AudioManager.Instance:PlayUISfx("confirm", 1, false)
    end
  end)
  GUIMgr.Instance:CloseMenu("TileInfo")
end

-- Its level and whose it is; for open land, whose territory.
local function describe(tilex, tiley)
  local facts = {}
  local level = entry and entries.level(entry)
  if level then
    facts[1] = ui.text("Player_Level", level)
  end
  local holder = entry and (entry.ownerguild or entry.mobaBuild and { guildid = entry.mobaBuild.rulingTeam })
  facts[#facts + 1] = entries.guild(holder or not entry and view.map:GetBorderData():GetBorderDataByXY(tilex, tiley))
  return table.concat(facts, "  ·  ")
end

function TileInfo.Awake()
  pin = TileInfo.gameObject:FindChild("pin")
  ui.onclick(TileInfo, "card/action", march)
  ui.onclick(TileInfo, "card/close", function() ui.close("TileInfo") end)
end

function TileInfo.Show(tilex, tiley)
  x, y = tilex, tiley
  tilex, tiley = view.wrap(x, y)
  local bytes = view.map:TileInfo(tilex, tiley)
  entry = bytes ~= "" and net.decode("SEntryData", bytes) or nil
  local serverx, servery = view.toserver(x, y)
  local home = WorldMap.GetHome()
  local isblocked = not entry and view.map:GetSprite(tilex, tiley) ~= 0

  ui.open("TileInfo")
  ui.write(TileInfo, "card/title", isblocked and ui.text("Map_Wilderness") or entries.name(entry))
  ui.write(TileInfo, "card/facts", isblocked and ui.text("Map_Impassable") or describe(tilex, tiley))
  ui.write(TileInfo, "card/tile", ui.text("Map_Tile", serverx, servery))
  ui.component(TileInfo, "card/action", Button).Enabled = not isblocked and (serverx ~= home.x or servery ~= home.y)
  ui.component(TileInfo, "card", ScaleTween):Restart()
  AudioManager.Instance:PlayUISfx("building", 1, false)
  TileInfo.LateUpdate()
end

function TileInfo.LateUpdate()
  if x then
    view.map:OverlayPosition(pin, x, y)
  end
end

function TileInfo.Close()
  x, y, entry = nil, nil, nil
end
