-- The player's guild. Without a server there are none: its number is 0.

UnionInfoData = {}

function UnionInfoData.GetGuildId() return 0 end
