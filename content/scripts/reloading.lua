-- For developers, who change a screen while the game runs.

-- Opens a screen anew with what its script is now.
function ReloadUI(name)
  reload(MenuList[name])
  GUIMgr.Instance:CloseMenu(name)
  GUIMgr.Instance:CreateMenu(name, false)
end
