-- The player's side in the arena that is being played; 0 outside.

MobaMainData = {}

local team = 0

function MobaMainData.GetTeamID() return team end
function MobaMainData.SetTeamID(id) team = id end
