-- The loading screen between two scenes.

loading = {}

local ui = require "ui"

local tips = 6

function loading.Awake()
  loading.ShowTip(ui.text("Loading_Tip" .. math.random(tips)))
end

-- From 0 to 1; the first steps count from below that.
function loading.SetProgress(part)
  ui.component(loading, "bar", ProgressBar).Value = part
end

function loading.ShowTip(text)
  ui.write(loading, "tip", text)
end
