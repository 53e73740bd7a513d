-- How homes look on the map whose owners have chosen a skin.

Skin = {}

-- The picture of a skin; there is only one.
function Skin.GetSkinGid() return 104 end
