# What ./play, ./serve, ./test and ./bench share: they source this file. It installs what the machine lacks.

say_and_stop() { echo "$*" >&2; exit 1; }

# Ctrl-C lets the SDK end a build in good order, after which the shell would go on.
trap 'exit 130' INT

# A built program looks for .NET in the system's folders and in DOTNET_ROOT, not in PATH.
if [ -z "${DOTNET_ROOT:-}" ] && command -v dotnet >/dev/null; then
  runtime=$(dotnet --list-runtimes 2>/dev/null | sed -n 's|^Microsoft\.NETCore\.App 10\..* \[\(.*\)/shared/Microsoft\.NETCore\.App\]$|\1|p' | head -n 1)
  [ -z "$runtime" ] || export DOTNET_ROOT=$runtime
fi

require_sdk() {
  # This fails unless there is one that global.json accepts, and says so when that lacks a library of the system.
  dotnet --version >/dev/null ||
    say_and_stop "The .NET 10 SDK is missing or can't run. Install it as https://dotnet.microsoft.com/download/dotnet/10.0 says, then run this again."
  export DOTNET_CLI_TELEMETRY_OPTOUT=1 DOTNET_NOLOGO=1 DOTNET_SKIP_FIRST_TIME_EXPERIENCE=1
}

# Each line: a library, font or command that proves the package is there, then the package.
native_needs() {
  cat <<'LIST'
lib:libluajit-5.1.so.2 libluajit-5.1-2
lib:libGL.so.1 libgl1
lib:libX11.so.6 libx11-6
lib:libXrandr.so.2 libxrandr2
lib:libXinerama.so.1 libxinerama1
lib:libXcursor.so.1 libxcursor1
lib:libXi.so.6 libxi6
lib:libasound.so.2 libasound2
lib:libvorbis.so.0 libvorbis0a
font:DejaVuSans.ttf fonts-dejavu-core
font:wqy-microhei.ttc fonts-wqy-microhei
LIST
}

# Only tests and benchmarks draw without a screen of their own. The game's own content has no MP3s.
test_needs() {
  native_needs
  cat <<'LIST'
lib:libmpg123.so.0 libmpg123-0
command:Xvfb xvfb
command:protoc protobuf-compiler
lib:libGLX_mesa.so.0 libglx-mesa0
LIST
}

is_there() {
  case "$1" in
    # Debian keeps ldconfig out of an ordinary user's PATH.
    lib:*) PATH=$PATH:/usr/sbin:/sbin ldconfig -p | grep -q "${1#lib:} " ;;
    # Anywhere in the folders in which the engine looks for fonts.
    font:*) [ -n "$(find -L /usr/share/fonts /usr/local/share/fonts ~/.fonts -iname "${1#font:}" -print -quit 2>/dev/null)" ] ;;
    command:*) command -v "${1#command:}" >/dev/null ;;
  esac
}

install_missing() {
  local missing=() proof package i
  while read -r proof package; do is_there "$proof" || missing+=("$package"); done < <("$1")
  [ ${#missing[@]} -eq 0 ] && return
  if ! command -v apt-get >/dev/null; then
    echo "These packages seem to be missing; your system may have other names for them: ${missing[*]}" >&2
    return
  fi
  local root=()
  if [ "$(id -u)" -ne 0 ]; then
    command -v sudo >/dev/null || say_and_stop "These packages are missing and there is no sudo to install them: ${missing[*]}"
    root=(sudo)
  fi
  echo "Installing ${missing[*]}"
  # It also fails when a source is broken that has nothing to do with these packages.
  "${root[@]}" apt-get update -qq >/dev/null
  # Newer systems have renamed some libraries so, and don't always accept the old name.
  for i in "${!missing[@]}"; do [ -z "$(apt-cache show "${missing[i]}t64" 2>/dev/null)" ] || missing[i]+=t64; done
  "${root[@]}" env DEBIAN_FRONTEND=noninteractive apt-get install -y -qq --no-install-recommends "${missing[@]}" >/dev/null ||
    say_and_stop "Could not install ${missing[*]}: see the lines above."
}

# Runs a build while no other command builds in this folder: two at once break each other.
alone() {
  mkdir -p artifacts || exit 1
  {
    if command -v flock >/dev/null; then
      flock --nonblock 9 || { echo "Waiting for another build in this folder." >&2; flock 9; }
    fi
    # What the build starts doesn't inherit the lock: the compiler's server outlives it.
    "$@" 9>&-
  } 9>artifacts/build.lock || exit 1
}

build() { alone compile "$1"; }

compile() {
  # Not "dotnet build", which prints a summary whatever it is told.
  dotnet msbuild "$1" -restore -property:Configuration=Release -nologo -verbosity:quiet -consoleLoggerParameters:NoSummary ||
    say_and_stop "The build failed: see the lines above."
}

# True when no source has changed, come or gone since the stamp file $1 was written. Asking the SDK takes seconds.
is_current() {
  [ -f "$1" ] && [ -z "$(find src tools content Directory.*.props global.json -newer "$1" -print -quit)" ]
}

# Names the client's program in $client, if that is built from the sources as they are.
has_client() { is_current artifacts/play.stamp && client=$(cat artifacts/play.stamp) && [ -x "$client" ]; }

build_client() {
  has_client && return
  require_sdk
  alone publish_client
}

# Builds the client as players get it: compiled ahead of time, it starts in two thirds of the time. That compiler comes from the
# package registry; where it can't be had, the ordinary build does.
publish_client() {
  # Another command may have built it meanwhile.
  has_client && return
  local stamp=artifacts/play.stamp log=artifacts/publish.log
  echo "Building the game and its content; the first time this takes a minute or two." >&2
  touch "$stamp.started"
  client=artifacts/play/Tarsk
  if ! dotnet publish src/Tarsk --configuration Release --use-current-runtime --no-self-contained -p:PublishReadyToRun=true \
    --output "$(dirname "$client")" --nologo --verbosity quiet -consoleLoggerParameters:NoSummary >"$log" 2>&1; then
    compile src/Tarsk >&2
    client=artifacts/bin/Tarsk/release/Tarsk
    echo "The game couldn't be compiled ahead of time, so it starts more slowly. $log says why; delete $stamp to try again." >&2
  fi
  # Dated back to the start, so that a file edited during the build counts as changed.
  echo "$client" >"$stamp" && touch -r "$stamp.started" "$stamp"
}
