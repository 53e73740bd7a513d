-- Shown while content that a screen needs is downloading.

update_ui = {}

local ui = require "ui"

-- From 0 to 1.
function update_ui.OnCheckPercent(part)
  ui.component(update_ui, "window/bar", ProgressBar).Value = part
  ui.write(update_ui, "window/percent", string.format("%d %%", part * 100))
end

function update_ui.OnBundleLoad(text)
  ui.write(update_ui, "window/text", text)
end
