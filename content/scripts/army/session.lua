-- The way into a battle of armies, and out of it. The server isn't asked.

local session = {}

local forces = require "army/forces"

-- Only a logged battle leaves a result.
local parameter = [[{ "battleId": 5001, "enbaleLog": true }]]

function session.isrunning() return Main.Instance ~= nil and Main.Instance.CurrentGameState == GameStateSLGBattle.Instance end

function session.enter()
  -- Leaving a battle drops its inputs, so that comes first.
  Main.Instance:ChangeGameState(GameStateNull.Instance, "", nil)
  GUIMgr.Instance:CloseAllMenu()
  Global.Open()
  GameStateSLGBattle.InitSimulateSLGPVPCfg()
  local state = GameStateSLGBattle.Instance
  state.SlgPlayers, state.heroBuffs, state.Slg_Random_Seed = forces.players(), forces.herobuffs(), math.random(2 ^ 31 - 1)
  -- Nobody is revived: who was seen to fall is fallen or wounded.
  state.strAConfig, state.strDConfig, state.strPhalanxConfig = "0,0.3", "0,0.2", "50,15,12,8,15,15,1,1"
  Main.Instance:ChangeGameState(state, parameter, nil)
end

function session.leave() Main.Instance:ChangeGameState(GameStateMain.Instance, "", nil) end

return session
