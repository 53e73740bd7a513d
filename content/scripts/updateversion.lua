-- The server knows of a newer program.

UpdateVersion = {}

local ui = require "ui"

function UpdateVersion.Show(text, address, forced)
  local message = table.concat({ ui.text(forced and "Login_UpdateForced" or "Login_UpdateOffered"), text, address }, "\n")
  local later = not forced and function() GameStateLogin.Instance:CancelUpdateVersion() end or nil
  MessageBox.Show(message, Engine.Game.Quit, later, ui.text("Exit_Leave"), later and ui.text("Login_UpdateLater"))
end
