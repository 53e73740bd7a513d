-- Going back, and quitting the game.

local ui = require "ui"

function ShowExit()
  MessageBox.Show(ui.text("Exit_Question"), Engine.Game.Quit, function() end, ui.text("Exit_Leave"), ui.text("Exit_Stay"))
end

-- The back key leads one step back: out of a question or a screen, and from the city out of the game. A screen that
-- mustn't just close has a function GoBack. The client also calls this when it ends.
function ExitGame()
  -- Before the first screen there is nothing to go back from, and the player's language isn't loaded.
  if Engine.Game.HasQuit or Main.Instance and Main.Instance:IsInInitState() then
    return
  end
  local menus = GUIMgr.Instance
  local top, console = menus:GetTopMenuOnRoot(), menus:FindMenu("LuaConsole")
  if menus:FindMenu("MessageBox") then
    MessageBox.Cancel()
  elseif menus:FindMenu("Waiting") or menus:FindMenu("loading") then
    return
  elseif menus:FindMenu("GM") then
    ui.close("GM")
  elseif console and console.Owner.Active then
    menus:ToggleLuaConsole()
  elseif top and _G[top.Name].GoBack then
    _G[top.Name].GoBack()
  elseif top then
    ui.close(top.Name)
  else
    ShowExit()
  end
end
