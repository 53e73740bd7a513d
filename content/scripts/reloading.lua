-- For developers, who change a screen while the game runs.

-- Reopens a screen with its current script.
function ReloadUI(name)
  -- The old script ends with its screen.
  GUIMgr.Instance:CloseMenu(name)
  reload(MenuList[name])
  GUIMgr.Instance:CreateMenu(name, false)
end
