-- The search for a duel's opponent. Closing it ends the search.

DuelMatch = {}

local ui, duel = require "ui", require "battle/duel"

-- Seconds for which an opponent is shown before the battle loads.
local showtime = 1.5

local showleft

local function part(path) return DuelMatch.gameObject:FindChild("window/" .. path) end

function DuelMatch.Search()
  ui.open("DuelMatch")
  duel.search()
end

-- Nil while there is none.
function DuelMatch.ShowOpponent(name)
  showleft = name and showtime
  part("wheel").Active, part("opponent/crest").Active = not name, name ~= nil
  ui.write(DuelMatch, "window/opponent/name", name or "?")
  ui.write(DuelMatch, "window/status", name and ui.text("Duel_Found") or ui.text("Duel_Searching"))
  if name then
    AudioManager.Instance:PlayUISfx("confirm", 1, false)
  end
end

function DuelMatch.Awake()
  ui.write(DuelMatch, "window/own/name", MainData.GetCharName())
  DuelMatch.ShowOpponent(nil)
  ui.onclick(DuelMatch, "window/close", DuelMatch.GoBack)
  ui.onclick(DuelMatch, "window/cancel", DuelMatch.GoBack)
end

function DuelMatch.Update()
  showleft = showleft and showleft - Engine.Clock.RealDelta
  if showleft and showleft <= 0 then
    showleft = nil
    duel.ready()
  end
end

function DuelMatch.GoBack()
  showleft = nil
  duel.cancel()
  ui.close("DuelMatch")
end

function DuelMatch.Close() duel.cancel() end
