-- The language of all texts. Each start of the client begins with Persian texts, until the first screen asks for the player's.

local language = {}

local ui = require "ui"

local function load(code)
  TextManager.Instance:SetCurLanguage(TextManager.LANGUAGE[code])
  return TextManager.Instance:ReloadLanguage()
end

function language.restore()
  -- A language may be gone that an older version had.
  if not load(GameSetting.instance.option.mLanguage) and not load(TextManager.DefaultLanguage) then
    DamageNotice.Show("The texts can't be read.")
  end
end

function language.isrighttoleft() return GameSetting.instance.option.mLanguage == "FA" end

function language.choose(code)
  GameSetting.instance.option.mLanguage = code
  language.restore()
  ui.saveoptions()
end

return language
