MainCityUI = {}

function MainCityUI.Awake()
  GameStateMain.Instance:LoadMainCity("city")
end
