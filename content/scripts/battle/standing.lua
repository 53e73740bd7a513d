-- The battle's status: the time that is left, and the health of both bases.

local standing = {}

local ui = require "ui"

local white, red = { r = 1, g = 1, b = 1, a = 1 }, { r = 1, g = 0.42, b = 0.36, a = 1 }
local fewseconds = 20

local time, total, bases

function standing.format(seconds)
  return string.format("%d:%02d", math.floor(seconds / 60), seconds % 60)
end

-- Tags name the bases as side 1 sees them.
function standing.begin(screen, team)
  time = ui.component(screen, "controls/top/time", Label)
  total, standing.elapsed = nil, 0
  standing.own = { share = 1, bar = ui.component(screen, "controls/top/own", ProgressBar) }
  standing.enemy = { share = 1, bar = ui.component(screen, "controls/top/enemy", ProgressBar) }
  bases = { BaseUs = team == 2 and standing.enemy or standing.own, BaseEnemy = team == 2 and standing.own or standing.enemy }
  -- Each bar is on the side of its base.
  for _, name in ipairs(team == 2 and { "own", "own icon", "enemy", "enemy icon" } or {}) do
    local object = screen.gameObject:FindChild("controls/top/" .. name)
    local position = object.LocalPosition
    object.LocalPosition = { x = -position.x, y = position.y, z = 0 }
  end
end

function standing.showtime(left)
  total = total or left
  standing.elapsed = total - left
  time.Text, time.Color = standing.format(left), left <= fewseconds and red or white
end

-- Once the level's buildings are up.
function standing.findbases()
  local units = SceneManager.instance.gOrvRoots.UnitMgr
  for i = 0, units.UnitCount - 1 do
    local unit = units:GetUnit(i)
    local base = bases[unit.Tag]
    if base then
      base.attribute, base.whole = unit.UnitAttribute, unit.UnitAttribute.MaxHp
    end
  end
end

function standing.update()
  for _, base in pairs(bases) do
    local share = base.attribute and math.max(0, base.attribute.HP / base.whole) or 1
    if share ~= base.share then
      base.share, base.bar.Value = share, share
    end
  end
end

-- Whether time alone has decided the battle: the loser's base still stands.
function standing.isoutoftime(won) return (won and standing.enemy or standing.own).share > 0 end

return standing
