-- The server knows of a newer program.

UpdateVersion = {}

local ui = require "ui"

function UpdateVersion.Show(text, address, forced)
  local lines = { ui.text(forced and "Login_UpdateForced" or "Login_UpdateOffered") }
  if text ~= "" then
    lines[#lines + 1] = text
  end
  if address ~= "" then
    lines[#lines + 1] = ui.text("Login_UpdateAddress", address)
  end
  local later = not forced and function() GameStateLogin.Instance:CancelUpdateVersion() end or nil
  MessageBox.Show(table.concat(lines, "\n"), Engine.Game.Quit, later, ui.text("Exit_Leave"), later and ui.text("Login_UpdateLater"))
end
