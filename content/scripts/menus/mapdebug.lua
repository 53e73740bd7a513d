-- The developers' switches of the terrain's shaders, over the open map. The component WorldUI does the work.

MapDebug = {}

local ui = require "ui"

function MapDebug.Awake()
  ui.onclick(MapDebug, "panel/close", function() ui.close("MapDebug") end)
end
