# What ./test, ./play and ./bench share: they source this file. It installs what the machine lacks.

say_and_stop() { echo "$*" >&2; exit 1; }

require_sdk() {
  command -v dotnet >/dev/null || say_and_stop "The .NET 10 SDK is missing: install the package dotnet-sdk-10.0, then run this again."
  [ "$(dotnet --list-sdks | grep -c '^1[0-9]\.')" -gt 0 ] ||
    say_and_stop "This project needs the .NET 10 SDK; the one installed is $(dotnet --version 2>/dev/null)."
  export DOTNET_CLI_TELEMETRY_OPTOUT=1 DOTNET_NOLOGO=1 DOTNET_SKIP_FIRST_TIME_EXPERIENCE=1
}

# Each line: a file or command that proves the package is there, then the package.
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
file:/usr/share/fonts/truetype/dejavu/DejaVuSans.ttf fonts-dejavu-core
file:/usr/share/fonts/truetype/wqy/wqy-microhei.ttc fonts-wqy-microhei
LIST
}

# Only tests and benchmarks draw without a screen of their own.
test_needs() {
  native_needs
  cat <<'LIST'
command:Xvfb xvfb
command:protoc protobuf-compiler
file:/usr/lib/*/dri/swrast_dri.so libgl1-mesa-dri
LIST
}

is_there() {
  case "$1" in
    lib:*) ldconfig -p | grep -q "${1#lib:} " ;;
    file:*) compgen -G "${1#file:}" >/dev/null ;;
    command:*) command -v "${1#command:}" >/dev/null ;;
  esac
}

install_missing() {
  local missing=() proof package
  while read -r proof package; do is_there "$proof" || missing+=("$package"); done < <("$1")
  [ ${#missing[@]} -eq 0 ] && return
  command -v apt-get >/dev/null || say_and_stop "These packages are missing, install them with your system's tool: ${missing[*]}"
  local root=()
  if [ "$(id -u)" -ne 0 ]; then
    command -v sudo >/dev/null || say_and_stop "These packages are missing and there is no sudo to install them: ${missing[*]}"
    root=(sudo)
  fi
  echo "Installing ${missing[*]}"
  { "${root[@]}" apt-get update -qq && "${root[@]}" env DEBIAN_FRONTEND=noninteractive \
      apt-get install -y -qq --no-install-recommends "${missing[@]}"; } >/dev/null ||
    say_and_stop "Could not install ${missing[*]}: see the lines above."
}

build() {
  dotnet build "$1" --configuration Release --nologo --verbosity quiet -consoleLoggerParameters:NoSummary ||
    say_and_stop "The build failed: see the lines above."
}

# True when no source has changed, come or gone since the stamp file $1 was written. Asking the SDK takes seconds.
is_current() {
  [ -f "$1" ] && [ -z "$(find src tools content Directory.*.props global.json -newer "$1" -print -quit)" ]
}

# Builds the client as players get it and names its program in $client. Compiled ahead of time, it starts in two thirds of the
# time. That compiler comes from the package registry; where it can't be had, the ordinary build does.
build_client() {
  local stamp=artifacts/play.stamp
  if is_current "$stamp" && client=$(cat "$stamp") && [ -x "$client" ]; then return; fi
  require_sdk
  echo "Building the game and its content; the first time this takes a minute or two." >&2
  mkdir -p artifacts && touch "$stamp.started"
  client=artifacts/play/Tarsk
  if ! dotnet publish src/Tarsk --configuration Release --use-current-runtime --no-self-contained -p:PublishReadyToRun=true \
    --output "$(dirname "$client")" --nologo --verbosity quiet -consoleLoggerParameters:NoSummary >/dev/null 2>&1; then
    build src/Tarsk >&2
    client=artifacts/bin/Tarsk/release/Tarsk
  fi
  # Dated back to the start, so that a file edited during the build counts as changed.
  echo "$client" >"$stamp" && touch -r "$stamp.started" "$stamp"
}
