-- What all screens do with their widgets and texts.

local ui = {}

-- A component on a descendant of the screen's object.
function ui.component(screen, path, class)
  local object = screen.gameObject:FindChild(path)
  if not object then
    error(screen.gameObject.Name .. " has no object '" .. path .. "'", 2)
  end
  return object:Get(class) or error(screen.gameObject.Name .. "'s object '" .. path .. "' lacks that component", 2)
end

-- A screen that has closed keeps its object until the frame's end, but no longer its widgets.
function ui.isopen(screen)
  return screen.gameObject ~= nil and not screen.gameObject.IsDestroyed
end

function ui.onclick(screen, path, action)
  UiEventHandler.Add(ui.component(screen, path, Button).Clicked, action)
end

function ui.write(screen, path, text)
  ui.component(screen, path, Label).Text = text
end

-- Whether Enter was pressed, and not in a text input such as the console's.
function ui.isenterpressed()
  local input = Engine.Game.Input
  return not UiEvents.IsTyping and (input:WasPressed(Engine.Key.Enter) or input:WasPressed(Engine.Key.KeypadEnter))
end

-- The player's text for a key, with values substituted for "{0}", "{1}" and so on.
function ui.text(key, ...)
  local text = TextManager.Instance:GetText(key)
  if select("#", ...) == 0 then
    return text
  end
  return GUIMgr.Instance:StringFomat(text, { ... })
end

-- 12500 as "12,500", or as the player's language has it.
function ui.number(value)
  return (GUIMgr.Instance:StringFomat("{0:N0}", { value }):gsub(",", ui.text("Number_Separator")))
end

-- Keeps what the player has chosen for the next start, and says so if that fails.
function ui.saveoptions()
  GameSetting.instance:SaveOption()
  if not GameSetting.instance.IsSaved then
    FloatText.Show(ui.text("Options_NotSaved"), { r = 1, g = 0.7, b = 0.6, a = 1 })
  end
end

-- Opens a screen, also one that is just fading out.
function ui.open(name)
  local menu = GUIMgr.Instance:CreateMenu(name, false)
  if menu then
    menu.Owner:Get(AlphaTween):PlayForward()
  end
end

-- Lets a screen fade out, then closes it.
function ui.close(name)
  local fade = GUIMgr.Instance:FindMenu(name).Owner:Get(AlphaTween)
  UiEventHandler.Add(fade.Finished, function()
    if fade.Progress == 0 then
      GUIMgr.Instance:CloseMenu(name)
    end
  end, true)
  fade:PlayReverse()
end

return ui
