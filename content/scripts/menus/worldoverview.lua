-- The whole world at a glance, oriented like the camera: its land, the guilds' territories, and home. A tap jumps there.

WorldOverview = {}

local net, ui, view = require "net", require "ui", require "map/view"

-- Each cell shows this many tiles a side.
local cellsize = 8

local grass, wilds = { r = 0.56, g = 0.72, b = 0.36 }, { r = 0.27, g = 0.5, b = 0.33 }

local grid

local function mix(from, to, part)
  return { r = from.r + (to.r - from.r) * part, g = from.g + (to.g - from.g) * part, b = from.b + (to.b - from.b) * part, a = 1 }
end

-- Darker where woods, mountains and lakes leave less room.
local function landcolor(column, row)
  local blocked = 0
  for x = 1, cellsize, 3 do
    for y = 1, cellsize, 3 do
      if view.map:GetSprite(column * cellsize + x, row * cellsize + y) ~= 0 then
        blocked = blocked + 1
      end
    end
  end
  return mix(grass, wilds, blocked / 9)
end

local function guildcolor(badge)
  local row = Main.Instance:GetTableMgr():GetUnionBadgeColorData(math.max(1, math.floor(badge % 10000 / 100)))
  local digits = row and row.color2 or "ffffff"
  local function channel(first) return tonumber(digits:sub(first, first + 1), 16) / 255 end
  return { r = channel(1), g = channel(3), b = channel(5), a = 1 }
end

-- Puts an object of the grid over a tile.
local function place(object, x, y)
  local column, row = (x + 0.5) / cellsize - 0.5, (y + 0.5) / cellsize - 0.5
  object.LocalPosition = { x = grid.tileWidth * (column - row) / 2, y = grid.tileHeight * (column + row) / 2, z = 0 }
end

local function paintguild(field)
  local color = guildcolor(field.guildbadge)
  local columns, rows = 0, 0
  for _, cell in ipairs(field.posi) do
    local column, row = cell % grid.mapSize, math.floor(cell / grid.mapSize) % grid.mapSize
    grid:SetTile(column, row, "cell", mix(color, wilds, (column + row) % 2 * 0.1), true)
    columns, rows = columns + column, rows + row
  end
  -- The name of a small one would hide it.
  if #field.posi > 8 then
    local name = grid.Owner:FindChild("name"):Instantiate(grid.Owner)
    name.Active, name:Get(Label).Text = true, field.guildname
    place(name, (columns / #field.posi + 0.5) * cellsize, (rows / #field.posi + 0.5) * cellsize)
  end
end

local function jump()
  local point = grid.Owner:ToLocalPoint(UiEvents.WorldPosition)
  local across, up = point.x / grid.tileWidth, point.y / grid.tileHeight
  local x, y = math.floor((up + across + 0.5) * cellsize), math.floor((up - across + 0.5) * cellsize)
  if x >= 0 and y >= 0 and x < view.size and y < view.size then
    view.jump(x, y)
    GUIMgr.Instance:CloseMenu("TileInfo")
    ui.close("WorldOverview")
  end
end

local function paint()
  for column = 0, grid.mapSize - 1 do
    for row = 0, grid.mapSize - 1 do
      grid:SetTile(column, row, "cell", landcolor(column, row), true)
    end
  end
  grid:Refill()
  place(grid.Owner:FindChild("home"), WorldMap.GetHome().x, WorldMap.GetHome().y)
  place(grid.Owner:FindChild("view"), view.wrap(view.map.CenterX, view.map.CenterY))
  EventListener.Of(WorldOverview.gameObject:FindChild("window")).Click = jump

  local asking = grid
  net.request("SceneMapWorldFieldRequest", nil, function(response)
    if asking.IsDestroyed or net.refused(response) then
      return
    end
    for _, field in ipairs(response.fields) do
      paintguild(field)
    end
    grid:Refill()
  end)
end

function WorldOverview.Awake()
  grid = ui.component(WorldOverview, "window/grid", TiledMap)
  ui.onclick(WorldOverview, "window/close", function() ui.close("WorldOverview") end)
end

-- The grid has no tiles yet when the screen awakes. The gallery opens screens without a map.
function WorldOverview.Start()
  if view.map then
    paint()
  end
end
