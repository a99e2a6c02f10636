/*
 * Answers the client's questions about the machine from one shared state, the environment and
 * Linux system calls and files. Open has to run first: it replaces the whole state and settles the
 * two folders, on which the identifier, the free space and the preferences depend. Overrides are
 * looked at before the system is asked. The identifier is read or made at its first request and
 * then held, while names, locale forms and times are fetched anew at each call.
 */
#include "platform/device/device.h"

#include <chrono>
#include <cstdlib>
#include <ctime>
#include <filesystem>
#include <initializer_list>
#include <random>

#include <SDL.h>
#include <ifaddrs.h>
#include <langinfo.h>
#include <locale.h>
#include <net/if.h>
#include <sys/utsname.h>

#include "base/date_time.h"
#include "base/draft_file.h"
#include "base/files.h"
#include "base/log.h"
#include "base/user_folder.h"

namespace Device {
namespace {

namespace fs = std::filesystem;

constexpr size_t IDENTIFIER_LENGTH = 32;
constexpr std::string_view IDENTIFIER_DIGITS = "0123456789abcdef";
constexpr std::chrono::seconds NETWORK_CHECK_INTERVAL{1};

// Open replaces all of it, so overrides and the held identifier end there. The references that
// DataFolder, BuiltinFolder, Identifier and GraphicsName give out point into it.
struct State {
    DeviceSetup setup;
    std::optional<uint64_t> free_space_override;
    std::optional<bool> network_override;
    std::optional<std::string> identifier;
    std::string graphics_name;
    bool oldest_graphics = false;
} state;

// The first of these environment variables that is set.
std::string Environment(std::initializer_list<const char*> names) {
    for (const char* name : names) {
        if (const char* value = std::getenv(name); value && *value) return value;
    }
    return {};
}

std::string DefaultBuiltinFolder() {
    // The link names the running program: /opt/app/bin/client loses its last two parts and gives
    // /opt/app/share/builtin. Without a readable link this raises fs::filesystem_error.
    return fs::read_symlink("/proc/self/exe").parent_path().parent_path() / "share/builtin";
}

std::string WholePath(const std::string& folder) {
    const fs::path path = fs::absolute(folder).lexically_normal();
    // After a trailing separator a path has no file name, so /home/a/data/ becomes /home/a/data,
    // to which callers add their own separator.
    return path.has_filename() ? path : path.parent_path();
}

bool IsAnyInterfaceUp() {
    ifaddrs* interfaces = nullptr;
    if (getifaddrs(&interfaces) != 0) return false;
    bool up = false;
    for (const ifaddrs* each = interfaces; each; each = each->ifa_next) {
        // Up and running must be set and loopback must not, since loopback works without a
        // network.
        up = up || (each->ifa_flags & (IFF_UP | IFF_RUNNING | IFF_LOOPBACK)) == (IFF_UP | IFF_RUNNING);
    }
    freeifaddrs(interfaces);
    return up;
}

std::string MakeIdentifier() {
    std::string identifier(IDENTIFIER_LENGTH, '0');
    std::random_device entropy;
    // Sixteen digits divide the 2^32 values evenly, so the remainder favours none. 32 digits of 4
    // bits make 128 bits.
    for (char& digit : identifier) digit = IDENTIFIER_DIGITS[entropy() % IDENTIFIER_DIGITS.size()];
    return identifier;
}

// A guest's account hangs on the file. So one that can't be read for now is left alone, and a damaged one is kept under
// a name that no later one takes. An identifier that no file keeps would lose its account with the next start.
std::string LoadOrMakeIdentifier() {
    const fs::path path = fs::path(DataFolder()) / IDENTIFIER_FILE_NAME;
    std::error_code error;
    const std::optional<std::string> stored = Files::Read(path, &error);
    // An editor may have put something before or behind it.
    std::string identifier = stored.value_or("");
    std::erase_if(identifier, [](char letter) { return IDENTIFIER_DIGITS.find(letter) == std::string_view::npos; });
    if (identifier.size() == IDENTIFIER_LENGTH) return identifier;
    if (stored) {
        const std::string kept = Text::Fill("{0}.damaged.{1}", path.string(), std::time(nullptr));
        Log::Error("The device identifier is damaged. It is kept as {0}, and a new one is made.", kept);
        error = Files::Move(path, kept);
    }

    identifier = MakeIdentifier();
    // The file is missing if there was none or a damaged one has just been moved away; the write
    // then replaces the earlier error. If it is still there, because reading or moving failed, it
    // isn't touched, and the new identifier is dropped.
    if (Files::IsMissing(path)) error = DraftFile::WritePrivate(path, identifier);
    if (!error) return identifier;
    Log::Error("The device identifier in {0} can't be read or kept: {1}", path.string(), error.message());
    return {};
}

utsname System() {
    utsname names{};
    uname(&names);
    return names;
}

std::tm LocalTimeNow() {
    const std::time_t now = std::time(nullptr);
    std::tm local{};
    localtime_r(&now, &local);
    return local;
}

// How the user's locale writes a time or a date. Empty when the machine doesn't have that locale or its form
// isn't UTF-8.
std::string LocaleForm(nl_item item) {
    const locale_t locale = newlocale(LC_TIME_MASK, "", nullptr);
    if (!locale) return {};
    // Copied before the locale is freed, since the text may belong to it.
    const std::string form = nl_langinfo_l(item, locale);
    freelocale(locale);
    return Text::IsUtf8(form) ? form : "";
}

bool UsesTwelveHours() {
    const std::string form = LocaleForm(T_FMT);
    // %r is the locale's twelve-hour time and %p its AM or PM mark. An empty form has neither and
    // so means 24 hours.
    return form.find("%r") != form.npos || form.find("%p") != form.npos;
}

// SDL asks the desktop's message bus about screen savers and input methods. Where there is none, the bus's library
// would try to start one that outlives us, and loses memory when that fails.
void RuleOutMissingBus() {
    const bool has_usual_bus = !Files::IsMissing(Environment({"XDG_RUNTIME_DIR"}) + "/bus");
    // An address that is already set stays. This has to happen before SDL first looks for the bus.
    if (!has_usual_bus) setenv("DBUS_SESSION_BUS_ADDRESS", "disabled:", /*overwrite=*/false);
}

}  // namespace

void Open(const DeviceSetup& setup) {
    RuleOutMissingBus();
    state = {};
    state.setup = setup;
    state.setup.data_folder =
        WholePath(setup.data_folder.empty() ? (UserDataFolder() / "thornwake").string() : setup.data_folder);
    state.setup.builtin_folder =
        WholePath(setup.builtin_folder.empty() ? DefaultBuiltinFolder() : setup.builtin_folder);
    std::error_code error;
    fs::create_directories(DataFolder(), error);
    if (error) Log::Error("The data folder {0} can't be made: {1}", DataFolder(), error.message());
}

bool IsHeadless() {
    return state.setup.headless;
}

const std::string& DataFolder() {
    return state.setup.data_folder;
}

const std::string& BuiltinFolder() {
    return state.setup.builtin_folder;
}

std::optional<uint64_t> FreeSpace() {
    if (state.free_space_override) return state.free_space_override;
    std::error_code error;
    const fs::space_info space = fs::space(DataFolder(), error);
    return error ? std::nullopt : std::optional<uint64_t>(space.available);
}

void OverrideFreeSpace(std::optional<uint64_t> bytes) {
    state.free_space_override = bytes;
}

int ScreenWidth() {
    return state.setup.screen_width;
}

int ScreenHeight() {
    return state.setup.screen_height;
}

void SetResolution(int width, int height) {
    if (width <= 0 || height <= 0) return;
    state.setup.screen_width = width;
    state.setup.screen_height = height;
}

void KeepScreenAwake(bool awake) {
    if (!IsHeadless()) awake ? SDL_DisableScreenSaver() : SDL_EnableScreenSaver();
}

void Vibrate() {
    constexpr float STRENGTH = 0.75f;
    constexpr int MILLISECONDS = 200;
    if (IsHeadless()) return;
    // Opened at the first call outside headless mode and held for the process, a null result
    // included.
    static SDL_Haptic* const motor = SDL_InitSubSystem(SDL_INIT_HAPTIC) == 0 ? SDL_HapticOpen(0) : nullptr;
    if (motor && SDL_HapticRumbleInit(motor) == 0) SDL_HapticRumblePlay(motor, STRENGTH, MILLISECONDS);
}

bool IsNetworkReachable() {
    static bool reachable = false;
    static std::chrono::steady_clock::time_point next_check;
    if (state.network_override) return *state.network_override;
    // The first call checks, since next_check starts at the clock's epoch. Later ones repeat the
    // answer until a second has passed.
    if (const auto now = std::chrono::steady_clock::now(); now >= next_check) {
        reachable = IsAnyInterfaceUp();
        next_check = now + NETWORK_CHECK_INTERVAL;
    }
    return reachable;
}

void OverrideNetworkReachable(std::optional<bool> reachable) {
    state.network_override = reachable;
}

const std::string& Identifier() {
    // An empty result is held too, so a failure isn't tried again before the next Open.
    if (!state.identifier) state.identifier = LoadOrMakeIdentifier();
    return *state.identifier;
}

SystemLanguage Language() {
    const std::string locale = Environment({"LC_ALL", "LC_MESSAGES", "LANG"});
    // ko_KR.UTF-8 is cut to ko. Without one of these marks the whole text stays, so C gives Other.
    const std::string language = locale.substr(0, locale.find_first_of("_.@"));
    if (language == "ko") return SystemLanguage::Korean;
    return language == "ja" ? SystemLanguage::Japanese : SystemLanguage::Other;
}

std::string Name() {
    return System().nodename;
}

std::string Model() {
    return std::string(Text::Trim(Files::Read("/sys/class/dmi/id/product_name").value_or("Computer")));
}

std::string SystemText() {
    return std::string(System().sysname) + ' ' + System().release;
}

std::string ProcessorType() {
    return System().machine;
}

const std::string& GraphicsName() {
    return state.graphics_name;
}

bool HasOldestGraphics() {
    return state.oldest_graphics;
}

void ReportGraphics(std::string name, bool oldest) {
    state.graphics_name = std::move(name);
    state.oldest_graphics = oldest;
}

DateTime LocalTime() {
    // The offset counts seconds east of UTC and includes summer time: nine hours ahead adds 32400.
    return DateTime::UtcNow() + TimeSpan::FromSeconds(LocalTimeNow().tm_gmtoff);
}

std::string ShortTime(DateTime time) {
    if (!UsesTwelveHours()) return Text::Fill("{0:D2}:{1:D2}", time.Hour(), time.Minute());
    // Shifts the hour into 1 to 12: 0 gives 11 % 12 + 1 = 12, 12 gives 23 % 12 + 1 = 12, and 13
    // gives 24 % 12 + 1 = 1.
    return Text::Fill("{0}:{1:D2} {2}", (time.Hour() + 11) % 12 + 1, time.Minute(), time.Hour() < 12 ? "AM" : "PM");
}

std::string ShortDate(DateTime date) {
    const std::string form = LocaleForm(D_FMT);
    std::tm parts{};
    // std::tm counts years from 1900 and months from 0, so March 2024 is 124 and 2.
    parts.tm_year = date.Year() - 1900;
    parts.tm_mon = date.Month() - 1;
    parts.tm_mday = date.Day();
    parts.tm_wday = static_cast<int>(date.Weekday());
    char text[64];
    // strftime gives the length written, or 0 if the 64 bytes don't hold it, which makes an empty
    // text. Without a usable locale form the date is written like 2024-03-05.
    return {text, std::strftime(text, sizeof text, form.empty() ? "%F" : form.c_str(), &parts)};
}

std::string ApplicationVersion() {
    return THORNWAKE_VERSION;
}

bool IsDebugBuild() {
#ifdef NDEBUG
    return false;
#else
    return true;
#endif
}

}  // namespace Device
