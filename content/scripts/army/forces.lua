-- Who meets in a battle of armies: an enemy who attacks, and the player who defends the town.

local forces = {}

local Army = Orvane.SLGPVP

-- What one soldier of each kind is worth. Tanks have the army type that takes more room on the field.
forces.kinds = {
  { name = "Army_Riflemen", icon = "card-rifles", type = 1, phalanx = 1, HP = 20, Attack = 8, Armor = 10 },
  { name = "Army_Snipers", icon = "card-snipers", type = 2, phalanx = 2, HP = 32, Attack = 24, Armor = 6 },
  { name = "Army_Rockets", icon = "card-rockets", type = 3, phalanx = 3, HP = 72, Attack = 40, Armor = 12 },
  { name = "Army_Tanks", icon = "card-tank", type = 1004, phalanx = 4, HP = 240, Attack = 90, Armor = 40 },
  { name = "Army_Towers", icon = "card-tower", type = 101, phalanx = 7, HP = 700, Attack = 300, Armor = 60 },
  { name = "Army_Cannons", icon = "card-cannon", type = 102, phalanx = 8, HP = 700, Attack = 500, Armor = 50 },
}

-- In the order in which the hero show numbers them. Each adds a tenth.
local boons = {
  { field = "Attack", text = "Army_MoreAttack" }, { field = "Armor", text = "Army_MoreArmour" }, { field = "HP", text = "Army_MoreHealth" },
}

-- "rows" of the unit table and "counts" go by kind. The n-th hero gives all troops but the towers the n-th boon.
local sides = {
  {
    rows = { 5201, 5202, 5203, 5204 }, counts = { 950, 225, 144, 56 }, formation = { 1, 4, 3, 0, 2, 0, 0, 0, 0 },
    heroes = {
      { id = 21, name = "Army_Warlord", portrait = "hero-warlord", skill = 10201, skillname = "Army_Rally" },
      { id = 22, name = "Army_Armourer", portrait = "hero-armourer" },
      { id = 23, name = "Army_Surgeon", portrait = "hero-surgeon" },
    },
  },
  {
    rows = { 5101, 5102, 5103, 5104, 1401, 1501 }, counts = { 900, 210, 144, 48, 4, 3 }, formation = { 3, 4, 1, 2, 8, 7, 0, 0, 0 },
    heroes = {
      { id = 9, name = "Army_General", portrait = "hero-general", skill = 10101, skillname = "Army_Barrage" },
      { id = 10, name = "Army_Engineer", portrait = "hero-engineer" },
      { id = 11, name = "Army_Doctor", portrait = "hero-doctor" },
    },
  },
}

local heroesaside, entriesahero, nohero, lastboosted = 5, 12, -100, 4

local function newarmy(side, index)
  local army, kind = Army.OrvArmy(), forces.kinds[index]
  army.ID, army.Count, army.Level = side.rows[index], side.counts[index], 1
  army.ArmyType, army.PhalanxType = kind.type, kind.phalanx
  for n, boon in ipairs(boons) do
    army[boon.field] = kind[boon.field] * (side.heroes[n] and kind.phalanx <= lastboosted and 1.1 or 1)
  end
  return army
end

local function newplayer(number)
  local player, side = Army.OrvSLGPlayer(), sides[number]
  local armies, heroes = {}, {}
  for index in ipairs(side.rows) do
    armies[index] = newarmy(side, index)
  end
  for n, hero in ipairs(side.heroes) do
    heroes[n] = Army.OrvSLGPVPHero()
    heroes[n].baseid, heroes[n].level, heroes[n].skill_id = hero.id, 10, hero.skill or 0
  end
  player.uid, player.IsDefend, player.HadCommander, player.InjuredNum = number, number - 1, 1, 300
  player.Formation, player.Armys, player.Heros = side.formation, armies, heroes
  return player
end

-- New ones for each battle, which writes its accounts into them.
function forces.players() return { newplayer(1), newplayer(2) } end

-- Here the attackers' entries are the positive ones.
function forces.herobuffs()
  local entries = {}
  for index = 0, 2 * heroesaside - 1 do
    local hero, isdefender, n = forces.shownhero(index)
    for entry = 0, entriesahero - 1 do
      local isgiven = hero and entry % #boons == n - 1
      entries[#entries + 1] = not hero and nohero or isgiven and (isdefender and -1 or 1) or 0
    end
  end
  local info = HeroBuffShowInfo()
  info.HeroBuffIds = entries
  return info
end

-- For an index of the hero show: the hero if there is one, the side, the place in it, and the key that tells of the boon.
function forces.shownhero(index)
  local isdefender, n = index >= heroesaside, index % heroesaside + 1
  return sides[isdefender and 2 or 1].heroes[n], isdefender, n, boons[n] and boons[n].text
end

-- For an id that comes with a skill; there the defenders' are the positive ones.
function forces.castinghero(id)
  for _, hero in ipairs(sides[id > 0 and 2 or 1].heroes) do
    if hero.id == math.abs(id) then
      return hero, id > 0
    end
  end
end

return forces
