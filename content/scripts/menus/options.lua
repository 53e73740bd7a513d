-- What the player can choose. Everything is saved at once.

Options = {}

local ui, language = require "ui", require "language"

local window = "window/"

-- Stays when the screen is reopened in another language.
local showslanguages = false

local function onswitch(row, value, action)
  local toggle = ui.component(Options, window .. "page general/" .. row .. "/switch", Toggle)
  toggle.Value = value
  UiEventHandler.Add(toggle.Changed, function()
    action(toggle.Value)
    ui.saveoptions()
  end)
end

local function followquality()
  local slider = ui.component(Options, window .. "page general/quality/slider", Slider)
  local option = GameSetting.instance.option
  local function show()
    ui.write(Options, window .. "page general/quality/level", ui.text("Options_QualityLevel" .. option.mQualityLevel))
  end
  slider.Value = option.mQualityLevel / 2
  show()
  UiEventHandler.Add(slider.Changed, function()
    option.mQualityLevel = math.floor(slider.Value * 2 + 0.5)
    ui.saveoptions()
    show()
  end)
end

local function followlanguage(code)
  local toggle = ui.component(Options, window .. "page language/" .. code, Toggle)
  toggle.Value = code == GameSetting.instance.option.mLanguage
  UiEventHandler.Add(toggle.Changed, function()
    if toggle.Value then
      language.choose(code)
      Options.OpenAnew()
    end
  end)
end

function Options.Awake()
  local option = GameSetting.instance.option
  onswitch("sound", option.mSoundSetting, function(on) option.mSoundSetting = on end)
  onswitch("music", option.mMusicSetting, function(on)
    option.mMusicSetting = on
    maincity.PlayMusic(on)
  end)
  followquality()
  for _, code in ipairs { "EN", "CN", "GM", "FA" } do
    followlanguage(code)
  end
  ui.write(Options, window .. "page general/version/number", GameStateMain.Instance:GetVersion())
  ui.component(Options, window .. "general", Toggle).Value = not showslanguages
  ui.component(Options, window .. "languages", Toggle).Value = showslanguages
  ui.write(Options, window .. "page general/account/text", MainData.GetCharName())
  ui.onclick(Options, window .. "page general/account/signout", function() GameStateLogin.Instance:StateChange2AccountLogin() end)
  ui.onclick(Options, window .. "close", function() ui.close("Options") end)
end

-- Texts are written when a screen opens.
function Options.OpenAnew()
  showslanguages = true
  for _, name in ipairs { "MainCityUI", "Options" } do
    GUIMgr.Instance:CloseMenu(name)
    GUIMgr.Instance:CreateMenu(name, false).Owner:Get(AlphaTween):GoTo(1)
  end
  showslanguages = false
end
