-- Who plays. Without a server, that is a new player, whom only this machine knows.

MainData = {}

local ui = require "ui"

function MainData.GetCharId() return 0 end
function MainData.GetCharName() return ui.text("Player_Name") end
function MainData.GetLevel() return 1 end
function MainData.GetVipLevel() return 0 end
function MainData.GetFight() return 0 end

-- In seconds since 1970; 0 is unknown.
function MainData.GetCreationTime() return 0 end
