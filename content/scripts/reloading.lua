-- For developers, who change a screen while the game runs.

-- Reopens a screen with its current script.
function ReloadUI(name)
  -- The response that the player waits for would go to the old script, which would then act behind the new one's back.
  if GUIMgr.Instance:FindMenu("Waiting") then
    return
  end
  -- The old script ends with its screen.
  GUIMgr.Instance:CloseMenu(name)
  reload(MenuList[name])
  GUIMgr.Instance:CreateMenu(name, false)
end
