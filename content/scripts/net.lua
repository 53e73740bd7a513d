-- Messages to and from the server, as tables, by the names of their contracts (src/Protocol).

local net = {}

local connected = {}

-- A message or record as bytes, and back. What a table lacks keeps its default; a member that the contract lacks is an error.
net.encode, net.decode = LuaMessages.Encode, LuaMessages.Decode

-- As net.request, but the callback gets the response as bytes.
function net.requestbytes(name, fields, callback, lockscreen)
  local onresponse = callback and function(_, bytes) callback(bytes) end
  local category, type = LuaMessages.CategoryOf(name), LuaMessages.TypeOf(name)
  return LuaNetwork.Request(category, type, net.encode(name, fields), onresponse, lockscreen or false) ~= 0
end

-- Sends a request; all but its name may be nil. The callback gets the response.
-- Returns false when there is no connection: then the callback is never called.
function net.request(name, fields, callback, lockscreen)
  local response = callback and LuaMessages.ResponseOf(name)
  return net.requestbytes(name, fields, callback and function(bytes) callback(net.decode(response, bytes)) end, lockscreen)
end

-- Names the one function that gets a push.
function net.onpush(name, handler)
  LuaNetwork.RegisterPush(LuaMessages.CategoryOf(name), LuaMessages.TypeOf(name), function(_, bytes)
    handler(net.decode(name, bytes))
  end)
end

-- Whether the server refused a request. If so the reason is shown, and then "ok" is called, if given.
function net.refused(response, ok)
  if response.code ~= 0 then
    LuaMessages.ShowRefusal(response.code, ok)
  end
  return response.code ~= 0
end

-- For fetching data: called at the login, which waits for the responses, and with true after each reconnect.
function net.onconnected(action)
  connected[#connected + 1] = action
end

function net.notifyconnected(isreconnect)
  for _, action in ipairs(connected) do
    action(isreconnect)
  end
end

return net
