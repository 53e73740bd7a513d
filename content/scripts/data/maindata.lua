-- The player's profile. Until the server says otherwise, a new player's.

MainData = {}

local net, ui = require "net", require "ui"

local id, name, created = 0, "", 0
local state = { level = 1, pkvalue = 0 }

function MainData.GetCharId() return id end
function MainData.GetCharName() return name ~= "" and name or ui.text("Player_Name") end
function MainData.GetLevel() return state.level end
function MainData.GetVipLevel() return state.vip and state.vip.viplevel or 0 end
function MainData.GetFight() return state.pkvalue end

-- In seconds since 1970; 0 is unknown.
function MainData.GetCreationTime() return created end

-- Takes a ClientMainData; nil changes nothing.
function MainData.Update(data)
  state = data or state
  MainCityUI.Refresh()
end

net.onconnected(function()
  net.request("MsgClientMainDataRequest", nil, function(response)
    id, name, created = response.charid, response.charname, response.charCreateTime
    MainData.Update(response.data)
    MoneyListData.Update(response.money)
    for _, chapter in ipairs(response.chapter) do
      ChapterListData.Update(chapter)
    end
  end)
end)

net.onpush("MsgClientMainDataPush", function(push) MainData.Update(push.data) end)
