-- The player's progress in the campaign.

ChapterListData = {}

-- By battle id.
local stars = {}

function ChapterListData.CountStars(battleid) return stars[battleid] or 0 end

function ChapterListData.HasLevelExplored(battleid) return ChapterListData.CountStars(battleid) > 0 end

-- Takes a ChapterInfo; nil changes nothing.
function ChapterListData.Update(chapter)
  for _, level in ipairs(chapter and chapter.level or {}) do
    local count = 0
    for _, iswon in ipairs(level.star) do
      count = count + (iswon and 1 or 0)
    end
    stars[level.chapterlevel] = count
  end
end
