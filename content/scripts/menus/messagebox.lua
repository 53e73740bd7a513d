-- Shows a question or a notice. Further ones are queued until this one is answered.

MessageBox = {}

local ui = require "ui"

local questions = {}

local function button(name, text, x)
  local object = MessageBox.gameObject:FindChild("window/" .. name)
  object.Active = text ~= nil
  object.LocalPosition = { x = x, y = object.LocalPosition.y, z = 0 }
  ui.write(MessageBox, "window/" .. name .. "/text", text or "")
end

local function showfirst()
  local question = questions[1]
  local hascancel = question.cancel ~= nil or question.canceltext ~= nil
  button("ok", question.oktext or ui.text("Box_Ok"), hascancel and 118 or 0)
  button("cancel", hascancel and (question.canceltext or ui.text("Box_Cancel")) or nil, -118)
  ui.write(MessageBox, "window/text", question.text)
  local text = ui.component(MessageBox, "window/text", Label)
  ui.component(MessageBox, "window", Sprite).Height = math.max(220, text.Height + 162)
end

local function answer(choice)
  local question = table.remove(questions, 1)
  if #questions > 0 then
    showfirst()
  else
    GUIMgr.Instance:CloseMenu("MessageBox")
  end
  -- Last, since it may ask the next question.
  if question[choice] then
    question[choice]()
  end
end

-- All but the text may be missing. Without something to cancel there is only one button.
function MessageBox.Show(text, ok, cancel, oktext, canceltext)
  questions[#questions + 1] = { text = text, ok = ok, cancel = cancel, oktext = oktext, canceltext = canceltext }
  if #questions == 1 then
    GUIMgr.Instance:CreateMenu("MessageBox", true)
    showfirst()
  end
end

-- As the back key does; what can only be confirmed is.
function MessageBox.Cancel()
  answer(MessageBox.gameObject:FindChild("window/cancel").Active and "cancel" or "ok")
end

function MessageBox.Awake()
  ui.onclick(MessageBox, "window/ok", function() answer("ok") end)
  ui.onclick(MessageBox, "window/cancel", function() answer("cancel") end)
end

-- When all screens close, the queued questions can't be answered any more.
function MessageBox.Close()
  questions = {}
end
