-- The game's scripts begin here, once in each start of the client: it then reads MenuList.

-- For players who haven't chosen yet.
GameSetting.DefaultQualityLevel = 1

-- Without it, every start would choose the same.
math.randomseed(Engine.GameRandom.Range(0, 1000000))

-- The template of each screen, within the folder "prefabs". The screen's module lies at the same path among the scripts, and is
-- the global table of the screen's name.
MenuList = {
  ArmyResult = "menus/armyresult",
  BattlePause = "menus/battlepause",
  BattleResult = "menus/battleresult",
  Campaign = "menus/campaign",
  DuelMatch = "menus/duelmatch",
  DuelResult = "menus/duelresult",
  GM = "menus/gm",
  Global = "menus/global",
  Guide = "menus/guide",
  InGameUI = "menus/ingameui",
  loading = "menus/loading",
  login = "menus/login",
  LuaConsole = "menus/luaconsole",
  MainCityUI = "menus/maincityui",
  MapDebug = "menus/mapdebug",
  MessageBox = "menus/messagebox",
  Options = "menus/options",
  ShareUnion = "menus/shareunion",
  PathInfo = "menus/pathinfo",
  PVP_SLG = "menus/pvp_slg",
  TileInfo = "menus/tileinfo",
  Unlock = "menus/unlock",
  update_ui = "menus/update_ui",
  Velmarch = "menus/velmarch",
  Waiting = "menus/waiting",
  WorldMap = "menus/worldmap",
  WorldOverview = "menus/worldoverview",
}

for _, path in pairs(MenuList) do
  require(path)
end

require "maincity"
require "worldmaphud"
require "floattext"
require "leaving"
require "reloading"
require "session"
require "updateversion"
require "data/chapterlistdata"
require "data/contestdata"
require "data/maindata"
require "data/mobamaindata"
require "data/moneylistdata"
require "data/serverlistdata"
require "data/skin"
require "data/unioninfodata"
