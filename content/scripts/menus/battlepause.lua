-- The battle is paused while this is open.

BattlePause = {}

local ui, session = require "ui", require "battle/session"

-- A battle that a guide had paused stays paused afterwards, unless the guide has ended meanwhile.
local waspaused

function BattlePause.AskToGiveUp()
  MessageBox.Show(ui.text("Battle_GiveUpQuestion"), InGameUI.GiveUp, function() end, ui.text("Battle_GiveUp"), ui.text("Exit_Stay"))
end

function BattlePause.Awake()
  local root = SceneManager.instance.gOrvRoots
  if root then
    waspaused, root.GamePaused, Orvane.GameTime.timeScale = root.GamePaused, true, 0
  end
  GuideManager.instance:InPause()
  ui.onclick(BattlePause, "window/close", function() ui.close("BattlePause") end)
  ui.onclick(BattlePause, "window/resume", function() ui.close("BattlePause") end)
  ui.onclick(BattlePause, "window/restart", session.restart)
  ui.onclick(BattlePause, "window/giveup", function()
    -- Fading out already, it comes back: the battle mustn't go on behind the question.
    ui.open("BattlePause")
    BattlePause.AskToGiveUp()
  end)
end

function BattlePause.Close()
  local root = SceneManager.instance.gOrvRoots
  if root then
    root.GamePaused, Orvane.GameTime.timeScale = waspaused and root.GamePaused, 1
  end
  GuideManager.instance:Resume()
end
