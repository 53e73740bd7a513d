-- A new player's first battle. Its level starts the first guide, which plays the title when it has run through.

local teaching = {}

local ui, campaign, session = require "ui", require "battle/campaign", require "battle/session"

local battleid, firstguide = 1000, 1

-- Over the player's base, and well before the point to which the guide has the camera dragged.
local startx = 10

local function onready()
  -- This player has won it on another machine, so no guide will start.
  if ChapterListData.HasLevelExplored(battleid) then
    session.mode.unlocked = math.huge
    InGameUI.PlayTitle()
    return
  end
  -- The guide comes a second later, and must find everything as it is now.
  InGameUI.DisableUI()
  InGameUI.DisableCameraFollowFireLine()
  InGameUI.SetEnableCameraDrag(false)
  InGameUI.SetEnableCameraPinch(false)
  InGameUI.SetCameraFollowPosition({ x = startx })
end

function teaching.isfinished() return GuideManager.instance:GuideProcess(firstguide) end

function teaching.enter()
  campaign.common(battleid, ui.text("Guide_Battle"), { onready = onready, unlocked = 0, bullets = 200, bulletspersecond = 8 })
end

return teaching
