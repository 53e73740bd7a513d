-- What the player has in a battle, copied from its messages. The battle refuses nothing, so what is allowed is decided here.

local supplies = {}

local session = require "battle/session"

local pictures = { [1] = "card-rifles", [3] = "card-rockets", [4] = "card-tank", [9] = "card-medics" }

-- All of the heroes' skills; only the first slot has a card.
local skills

local function readarmy(info, index)
  local tables = Main.Instance.TableMgr
  local unit, group = tables:GetUnitData(info.unitDataId), tables:GetGroupData(info.groupDataId)
  local count = group._UnitGroupNum
  return {
    index = index, unit = info.unitDataId, group = info.groupDataId, picture = pictures[info.groupDataId] or pictures[1],
    count = count, cost = count * unit._unitNeedBullet, population = count * unit._unitPopulation, radius = 2,
    islocked = index > session.mode.unlocked,
    cooldown = info.totalCooldown, wait = info.totalCooldown - info.cooldown,
  }
end

local function readskill(info)
  local row = Main.Instance.TableMgr:GetGodSkillData(info.skillDataId)
  return {
    isskill = true, index = 1, place = 0, picture = "card-barrage", cost = row.cost, radius = row.radius + 1,
    cooldown = info.totalCooldown, wait = info.totalCooldown - info.cooldown,
  }
end

function supplies.reset()
  supplies.bullets, supplies.energy, supplies.population, supplies.maxpopulation = 0, 0, 0, 0
  supplies.armies, supplies.skill, skills = {}, nil, {}
end

function supplies.onplayerinfo(info)
  supplies.reset()
  supplies.bullets, supplies.energy, supplies.maxpopulation = info.currentBullet, info.currentEnergy, info.maxPopulation
  for i, army in ipairs(totable(info.armyInfoList)) do
    supplies.armies[i] = readarmy(army, i)
  end
  for i, skill in ipairs(totable(info.skillInfoList)) do
    skills[i] = readskill(skill)
  end
  supplies.skill = skills[1]
end

function supplies.onplayerupdate(update)
  supplies.bullets = update.currentBullet
end

-- What the gift didn't change is 0 in its message.
function supplies.ongift(gift)
  supplies.bullets = gift.currentBullet
  supplies.energy = gift.currentEnergy > 0 and gift.currentEnergy or supplies.energy
  supplies.maxpopulation = gift.maxPopulation > 0 and gift.maxPopulation or supplies.maxpopulation
end

function supplies.oncast(cast)
  supplies.energy = cast.currentEnergy
  local first = totable(cast.updateInfoList)[1]
  local skill = skills[first.skillIndex + 1]
  -- A screen that was reloaded once the battle was decided has none.
  if skill then
    skill.cooldown, skill.wait = first.totalCooldown, first.totalCooldown - first.cooldown
    supplies.skill = skill
  end
end

function supplies.update(seconds)
  supplies.population = session.mode.population()
  for _, army in ipairs(supplies.armies) do
    army.wait = math.max(0, army.wait - seconds)
  end
  if supplies.skill then
    supplies.skill.wait = math.max(0, supplies.skill.wait - seconds)
  end
end

function supplies.unlocknext()
  for _, army in ipairs(supplies.armies) do
    if army.islocked then
      army.islocked = false
      return
    end
  end
end

function supplies.affords(card)
  return (card.isskill and supplies.energy or supplies.bullets) >= card.cost
end

-- Why a card can't be played now, as a text's key; nil if it can.
function supplies.refusal(card)
  if card.islocked then
    return "Battle_Locked"
  elseif card.wait > 0 then
    return "Battle_NotReady"
  elseif not supplies.affords(card) then
    return card.isskill and "Battle_NoEnergy" or "Battle_NoBullets"
  elseif not card.isskill and supplies.population + card.population > supplies.maxpopulation then
    return "Battle_NoRoom"
  end
end

return supplies
