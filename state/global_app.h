// The root of the application.
#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>

#include "base/locale_data.h"
#include "base/slang_data.h"
#include "core/settings/runtime_quality_setting.h"
#include "core/single_ton.h"
#include "platform/loop/clock.h"
#include "platform/scene/handler_list.h"
#include "state/local_save_data.h"

struct RemoteSaveData;
namespace GameData {
class LocalGameData;
}

ENUM(Country, NONE, KR, US, JP, TW, ASIA);

// Each is sent under its own name.
ENUM(AnalyticsEvent, EVT_NORMAL_DUNGEON_FIRST_CLEAR, EVT_LEVEL_UP, EVT_ARENA_ENTER, EVT_CRUSADE_ENTER,
     EVT_CRUSADE_CLEAR, EVT_RUNE_DUNGEON_CLEAR, EVT_RAID_BOSS_CLEAR, EVT_FIRST_INSTALL, EVT_AGREEMENT_TERMS,
     EVT_FIRST_LOGIN, EVT_FIRST_PATCH_COMPLETE, EVT_FIRST_EXPLORE, EVT_FIRST_SUMMON_CLEAR, EVT_FIRST_CHAR_STARUP,
     EVT_FIRST_EQUIP_ARTI, EVT_FIRST_EQUIP_RUNE, EVT_EVENT_DUNGEON_FIRST_CLEAR_1_1, EVT_NORMAL_DUNGEON_FIRST_CLEAR_1_3);

// What a quality option lets the presentation do. Distortion and the sounds of touches and summons are always on.
struct QualityFlags {
    bool operator==(const QualityFlags&) const = default;

    // On the map and in the character viewer.
    bool post_process = false;
    // The voices and hit sounds of skills, and all their effects.
    bool skill_basics = false;
    // Their other sounds: of the cutscene, at the source, at the target, and of statuses.
    bool skill_extras = false;
};

// Owns what lives as long as the process: the game tables, the word filters, the device's settings and the player's
// state, for which present.h has short names. It also takes the decisions that concern everybody, such as language,
// quality and time scale. It knows no panel and no battle; those subscribe to its events when they open.
class GlobalApp : public Kiln::SingleTon<GlobalApp> {
public:
    struct Resolution {
        int width = 0;
        int height = 0;
    };

    COMPONENT(GlobalApp, SingleTon);

    NESTED_ENUM(LoginState, NONE, LOGIN, LOGOUT, TITLE, QUIT);
    using DeviceQality = ::DeviceQality;

    // The preference that keeps the language between runs.
    static constexpr std::string_view LANGUAGE_KEY = "ImportLanguage";

    GlobalApp();
    ~GlobalApp() override;

    // Makes empty settings and an empty player's state, and notes the screen's size.
    void Open();

    // Reads the device's settings from their file. False when it is not accepted.
    bool LoadLocalSaveData();
    // What every login ends with: new settings and a new player's state, each from its file if that is this user's and
    // this device's. Only the addresses of the game and patch servers are carried over. Nothing is saved.
    void OpenSession(int64_t user_id);
    // Has stamina and arena tickets count down, once a second however often this is called.
    void RegistTicketTimers();

    // Each of the three loads logs a failure and then gives false. New tables replace the old, so keep no row across
    // this call; after a failure the old ones stay.
    bool LoadLocalGameData();
    bool LoadLocaleData(Kiln::LANG language);
    // Builds the two word filters. Without their lists they refuse nothing.
    bool GenerateSlangCheckers();
    static std::optional<Kiln::SlangData> LoadSlangData();
    // Puts other tables in, as a load does.
    void ReplaceTables(GameData::LocalGameData tables);

    // The first forbidden word in a name or in a sentence, or the empty text.
    std::string FindFirstSlangInWord(std::string_view word) const { return FindFirstSlang(word, true); }
    std::string FindFirstSlangInSentence(std::string_view sentence) const { return FindFirstSlang(sentence, false); }

    // Loads all texts in another language and remembers it for the next run.
    void ChangeLanguage(Kiln::LANG language);
    // Sets the speed of game time and of the effect sounds.
    void ChangeTimeScale(float f_time_scale);
    // Draws with a share of 1920 x 1080 pixels, in the shape that the screen had at the start; 1 gives that screen
    // back.
    void ChangeResolution(float f_factor);
    // A chain of repeated battles goes without the sounds and effects of skills.
    void SetSettinsByDeviceQuality(DeviceQality quality, bool b_with_save = true, bool in_chain = false);
    // Lowers the frame rate.
    void SetUseBatterySave(bool b_on);

    // The country of the game server. The last one that was set is remembered between runs.
    Country currentCountry() const;
    void SetCurrentCountry(Country country);

    // Sends an event with at most one named value. A one-time event that this device has sent before is dropped.
    void SendAnalytics(AnalyticsEvent event_type, bool b_one_time, std::string add_key = {},
                       std::string add_value = {});
    // Tells the advertiser of the two events that it wants to know.
    static void SendFacebookEvent(AnalyticsEvent event_type);

    // Has every platform account logged out.
    void LogOut() { on_log_out.Run(); }
    // Has the caches written, as every pause and the quit do.
    void SaveData() { on_save.Run(); }

    // None until the tables are loaded, and until Open.
    std::unique_ptr<GameData::LocalGameData> m_lgd;
    std::unique_ptr<LocalSaveData> m_lsd;
    std::unique_ptr<RemoteSaveData> m_rsd;
    Kiln::RuntimeQualitySetting m_rqs;
    LoginState m_login_state = LoginState::NONE;
    // The screen as it was at Open.
    Resolution originalResolution;
    // What ChangeResolution was last given.
    float m_f_resolution_factor = 1;
    // On a desktop only the player resizes the window.
    bool m_b_keeps_window_size = false;
    // Whether the interface keeps to 16:9 between bars, instead of filling the screen.
    bool FIELD_DEFAULT(m_b_use_adj_ratio, true);

    HandlerList<const GameData::LocalGameData&> on_tables_loaded;
    // The new texts are in place.
    HandlerList<Kiln::LANG> on_language_changed;
    HandlerList<const QualityFlags&> on_quality_applied;
    HandlerList<> on_save;
    // Game time runs again after a pause.
    HandlerList<> on_resumed;
    HandlerList<> on_log_out;

private:
    void OnWake() override;
    void OnPause();
    void OnResume();
    void TickCounters();
    std::string FindFirstSlang(std::string_view msg, bool b_use_word) const;

    std::string FIELD_DEFAULT(m_str_local_dat_name, "dat_game");
    Country m_current_country = Country::NONE;
    std::optional<Kiln::PatternNode> m_slang_nickname;
    std::optional<Kiln::PatternNode> m_slang_chat;
    // While the window is away.
    std::optional<Clock::Halt> m_halt;
};
