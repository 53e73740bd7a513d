-- For developers, who change a screen while the game runs.

-- Opens a screen anew with what its script is now.
function ReloadUI(name)
  -- The old script ends with its screen.
  GUIMgr.Instance:CloseMenu(name)
  reload(MenuList[name])
  GUIMgr.Instance:CreateMenu(name, false)
end
