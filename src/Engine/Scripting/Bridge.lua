-- The half of the bridge that only Lua can do: raising errors, and calling what may raise one. It takes C#'s functions, each of
-- which returns 'failed' and a message instead of an error, and returns what C# calls. Nothing here reads a global when scripts
-- run, since they may change any.

local native, failed = ...

local error, rawget, rawset, select, setmetatable, tostring, type, unpack =
  error, rawget, rawset, select, setmetatable, tostring, type, unpack
local concat, load, getinfo, traceback = table.concat, load, debug.getinfo, debug.traceback

local function check(first, ...)
  if first == failed then
    error(...)
  end
  return first, ...
end

local function guard(name)
  local call = native[name]
  return function(...) return check(call(...)) end
end

local add, subtract, equal, totext, call = guard "add", guard "subtract", guard "equal", guard "totext", guard "call"
local find, construct = native.find, native.construct

local bridge = {}

-- Objects: one metatable per class. Members are looked up in C# once and cached.

local function learn(class, key, isstatic, methods, getters, setters)
  local method, getter, setter = check(find(class, key, isstatic))
  if method then
    methods[key] = function(...) return check(method(...)) end
  end
  getters[key], setters[key] = getter, setter
  return method or getter or setter
end

-- Collections also say which member is their length.
function bridge.objects(class, name, length)
  local methods, getters, setters, missing = {}, {}, {}, {}

  local function read(self, key)
    local method = methods[key]
    if method then
      return method
    end
    local getter = getters[key]
    if getter then
      return check(getter(self))
    end
    if type(key) == "string" and not missing[key] and not setters[key] then
      if learn(class, key, false, methods, getters, setters) then
        return read(self, key)
      end
      missing[key] = not length
    end
    if length then
      return read(self, "get_Item")(self, key)
    end
  end

  local function write(self, key, value)
    local setter = setters[key]
    if setter then
      return check(setter(self, value))
    end
    if type(key) == "string" and not getters[key] and not methods[key] and
      learn(class, key, false, methods, getters, setters) then
      return write(self, key, value)
    end
    if length then
      return read(self, "set_Item")(self, key, value)
    end
    error(name .. " has nothing named '" .. tostring(key) .. "' that can be set", 2)
  end

  return {
    __metatable = false, __index = read, __newindex = write,
    __add = add, __sub = subtract, __eq = equal, __tostring = totext, __call = call,
    __len = length and function(self) return read(self, length) end,
  }
end

-- A disposed object: all its members read as nil, except IsDestroyed.
bridge.disposed = {
  __metatable = false, __eq = equal,
  __index = function(_, key) return key == "IsDestroyed" or nil end,
  __newindex = function() end,
  __tostring = function() return "nil" end,
}

-- Classes: tables with their static members, callable when they have a constructor.

local numbers, getters, setters = {}, {}, {}

bridge.numbers = numbers

bridge.class = {
  __metatable = false,
  __index = function(class, key)
    local known = getters[class]
    if not known then
      known = {}
      getters[class], setters[class] = known, {}
    end
    local getter = known[key]
    if getter then
      return check(getter())
    end
    if type(key) == "string" and not setters[class][key] then
      local methods = {}
      if learn(numbers[class], key, true, methods, known, setters[class]) then
        if methods[key] then
          rawset(class, key, methods[key])
          return methods[key]
        end
        return class[key]
      end
    end
  end,
  __newindex = function(class, key, value)
    local setter = setters[class] and setters[class][key]
    if not setter then
      local _ = class[key]
      setter = setters[class][key]
    end
    if not setter then
      error("this class has nothing static named '" .. tostring(key) .. "' that can be set", 2)
    end
    return check(setter(value))
  end,
  __call = function(class, ...)
    return check(construct(numbers[class], ...))
  end,
}

-- Functions can be combined as callbacks: 'nil + f' is f, for a field that hasn't been set yet.
bridge.functions = { __metatable = false, __add = add, __sub = subtract }

-- What C# calls, in protected mode.

function bridge.call(f, ...)
  return f(...)
end

local function gather(...)
  local count = select("#", ...)
  if count == 0 then
    return 0
  end
  return count, { ... }
end

function bridge.gather(f, ...)
  return gather(f(...))
end

function bridge.spread(through, f, count, arguments)
  return through(f, unpack(arguments, 1, count))
end

function bridge.index(container, key)
  return container[key]
end

-- Formats any raised value as a string with a stack trace.
function bridge.explain(problem)
  return traceback(tostring(problem), 1)
end

-- The file and line where a function is defined.
function bridge.location(f)
  local info = getinfo(f, "S")
  return info.linedefined > 0 and info.short_src .. ":" .. info.linedefined or info.short_src
end

-- The globals that scripts get.

local loaded, loading = {}, {}

local function import(id)
  if loaded[id] == nil then
    if loading[id] then
      error("the module '" .. id .. "' requires itself, or failed when it was loaded before", 2)
    end
    local source = check(native.source(id))
    if not source then
      error("there is no module '" .. tostring(id) .. "'", 2)
    end
    loading[id] = true
    local main, problem = load(source, "@" .. id, "t")
    if not main then
      error(problem, 0)
    end
    local result = main(id)
    loaded[id] = result == nil or result
    loading[id] = nil
  end
  return loaded[id]
end

bridge.require, require = import, import

function reload(id)
  loaded[id], loading[id] = nil, nil
  return import(id)
end

function print(...)
  local texts = {}
  for i = 1, select("#", ...) do
    texts[i] = tostring((select(i, ...)))
  end
  check(native.log(concat(texts, "\t")))
end

totable = guard "totable"

-- Only source code is loaded: corrupt bytecode can do anything to the process.
function _G.load(chunk, name)
  return load(chunk, name, "t")
end

loadstring = _G.load

os = { clock = os.clock, date = os.date, difftime = os.difftime, time = os.time }

dofile, loadfile, newproxy, string.dump, debug = nil

return bridge
