-- How good the picture is: the player's choice between speed and beauty.

local quality = {}

function quality.apply()
  local level, main = GameSetting.instance.option.mQualityLevel, Main.Instance
  Engine.Screen.SoftEdges = level > 0
  if level == 2 or not main then
    -- All pixels of the window.
    Engine.Screen.SetSize(0, 0)
  else
    Engine.Screen.SetSize(main.FixWidth, main.FixHeight)
  end
end

return quality
