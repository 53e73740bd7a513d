-- On which server the player plays. So far there is none.

ServerListData = {}

function ServerListData.GetCurrentZoneId() return 0 end
function ServerListData.GetCurrentZoneName() return "" end
