// What the client asks of the machine.
#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

struct DateTime;

// How the layer is opened.
struct DeviceSetup {
    // No window and no sound device; everything else works the same.
    bool headless = false;
    // Where the client keeps its files. Empty means the user's own data folder.
    std::string data_folder;
    // The application's read-only files. Empty means share/builtin beside the program's folder.
    std::string builtin_folder;
    int screen_width = 1280;
    int screen_height = 720;
};

enum class SystemLanguage { Korean, Japanese, Other };

namespace Device {

constexpr char SEPARATOR = '/';
// The file in the data folder that keeps the identifier.
constexpr std::string_view IDENTIFIER_FILE_NAME = "device";

// For the loop: takes the set-up and makes the data folder.
void Open(const DeviceSetup& setup);
bool IsHeadless();

// The persistent data folder, without a separator at the end.
const std::string& DataFolder();
// The folder of the application's read-only files, likewise.
const std::string& BuiltinFolder();
// The free bytes on the data partition; none when the system won't tell.
std::optional<uint64_t> FreeSpace();
// Tests pretend with this that so much is free; none asks the system again.
void OverrideFreeSpace(std::optional<uint64_t> bytes);

// The screen in pixels. It may change from frame to frame.
int ScreenWidth();
int ScreenHeight();
// Changes the screen's size. The window follows, and reports its user's changes through the same call.
void SetResolution(int width, int height);
void KeepScreenAwake(bool awake);
// One short vibration, where there is something to vibrate.
void Vibrate();

// Whether a network is up. It causes no traffic and is cheap enough for every frame.
bool IsNetworkReachable();
// Answers in place of the system: for servers on this machine, and for tests. None asks the system again.
void OverrideNetworkReachable(std::optional<bool> reachable);

// Stays the same between runs; empty when the file that keeps it can't be read or written. It is a credential: never
// log or show it.
const std::string& Identifier();
SystemLanguage Language();
std::string Name();
std::string Model();
// The operating system and its release as a text, and its major version as a number.
std::string SystemText();
std::string ProcessorType();
// What draws, as the window has reported it, and whether that is the least that the client runs on.
const std::string& GraphicsName();
bool HasOldestGraphics();
void ReportGraphics(std::string name, bool oldest);

// The date and time of the device's own zone. DateTime::UtcNow tells UTC.
DateTime LocalTime();
// Hours and minutes as the user's locale writes them.
std::string ShortTime(DateTime time);
// Day, month and year in figures, as the user's locale writes them.
std::string ShortDate(DateTime date);

std::string ApplicationVersion();
bool IsDebugBuild();

}  // namespace Device
