-- The game's scripts begin here, once in each start of the client: it then reads MenuList.

-- The template of each screen, below the folder "prefabs". The screen's module is the global table of the same name.
MenuList = {
  MainCityUI = "menus/maincityui",
}

require "maincityui"

-- The player wants to leave: the back key, or the window's close button.
function ExitGame()
  Engine.Game.Quit()
end
