-- How far the player has come in the campaign, which nobody can begin yet.

ChapterListData = {}

function ChapterListData.HasLevelExplored(chapter) return false end
