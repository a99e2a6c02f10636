/*
 * Builds and holds the settings, the player's state, the tables and the word filters, and applies
 * choices that reach across the application. Open comes first, as later steps use m_lsd, m_rsd and
 * the screen's size without making them. A login then swaps in new settings and a new player's
 * state through OpenSession, while the tables stay and are made known to that state. Changes of
 * tables, language and quality are passed on through handler lists, and pauses and the quit write
 * both save files through on_save.
 */
#include "state/global_app.h"

#include <algorithm>

#include "base/log.h"
#include "base/numbers.h"
#include "core/assets/asset_mgr.h"
#include "core/assets/data_asset.h"
#include "core/locale_mgr.h"
#include "core/schedule_mgr.h"
#include "core/sound_mgr.h"
#include "data/local_game_data.h"
#include "platform/device/prefs.h"
#include "platform/loop/clock.h"
#include "platform/loop/loop.h"
#include "platform/native/analytics.h"
#include "platform/native/notifier.h"
#include "state/remote_save_data.h"

REGISTER_COMPONENT(GlobalApp);

using namespace Kiln;
using GameData::LocalGameData;

namespace {

using Resolution = GlobalApp::Resolution;

constexpr std::string_view COUNTRY_KEY = "GameServerType";
constexpr std::string_view SLANG_ASSET = "dat_slang";

constexpr Resolution FULL_RESOLUTION{1920, 1080};
constexpr Resolution LEAST_RESOLUTION{960, 540};
constexpr float REDUCED_RESOLUTION_FACTOR = 0.7f;
constexpr int FRAME_RATE = 45;
constexpr int BATTERY_SAVING_FRAME_RATE = 25;

// Integer division cuts off the fraction: a shape of 2340 x 1080 at width 960 becomes 960 x 443.
Resolution AtWidth(Resolution shape, int width) {
    return {width, width * shape.height / shape.width};
}

Resolution AtHeight(Resolution shape, int height) {
    return {height * shape.width / shape.height, height};
}

// The factor applies to 1920 x 1080, not to the screen, and the products compare the two shapes
// without dividing. A wider screen is measured by its height, so 2340 x 1080 at 0.7 gets height
// 756 and width 756 * 2340 / 1080 = 1638. Other screens are measured by their width. Factor 1
// skips all this and keeps the screen's own pixels, even above 1920 x 1080.
Resolution Scaled(Resolution screen, float factor) {
    if (factor == 1) return screen;
    const bool is_wide = screen.width * FULL_RESOLUTION.height > screen.height * FULL_RESOLUTION.width;
    return is_wide ? AtHeight(screen, Truncate(factor * FULL_RESOLUTION.height))
                   : AtWidth(screen, Truncate(factor * FULL_RESOLUTION.width));
}

}  // namespace

// Constructor and destructor are defined here because the header only declares RemoteSaveData and
// LocalGameData, and unique_ptr needs the whole types to delete them.
GlobalApp::GlobalApp() = default;

GlobalApp::~GlobalApp() = default;

void GlobalApp::Open() {
    m_lsd = std::make_unique<LocalSaveData>();
    m_rsd = std::make_unique<RemoteSaveData>();
    originalResolution = {Device::ScreenWidth(), Device::ScreenHeight()};
}

bool GlobalApp::LoadLocalSaveData() {
    return m_lsd->Load();
}

void GlobalApp::OpenSession(int64_t user_id) {
    m_lsd = std::make_unique<LocalSaveData>();
    m_lsd->Load();
    // Settings of another user are reset before the new id goes in; setting the id first would
    // make this test pass for anybody.
    if (m_lsd->m_user_id != user_id) m_lsd->ResetData();
    m_lsd->m_user_id = user_id;
    m_lsd->m_device_id = Device::Identifier();

    // The addresses are copied out before the old state is replaced. The chat server's address is
    // emptied, so it has to be supplied again after each login.
    ServerUrls urls = m_rsd->m_server_urls;
    urls.ChattingServerUrl.clear();
    m_rsd = RemoteSaveData::Load(user_id);
    m_rsd->m_server_urls = std::move(urls);
    // The new state has not yet been told of the loaded tables. If there are none yet,
    // ReplaceTables does this later.
    if (m_lgd) m_rsd->NoteTables(m_lgd->m_identity);
    m_login_state = LoginState::LOGIN;
}

void GlobalApp::RegistTicketTimers() {
    HandlerList<>& every_second = ScheduleMgr::inst()->DataHandlers(1);
    // Removing before adding keeps a single handler when a later login calls this again. The
    // direct call at the end brings the counters up to date without waiting for the next second.
    every_second.Remove(this, &GlobalApp::TickCounters);
    every_second.Add(this, &GlobalApp::TickCounters);
    TickCounters();
}

bool GlobalApp::LoadLocalGameData() {
    const AssetRef<TextAsset> asset =
        AssetMgr::inst()->GetAsset(m_str_local_dat_name, m_str_local_dat_name).As<TextAsset>();
    std::optional<LocalGameData> tables = asset ? LocalGameData::FromAsset(asset->Contents()) : std::nullopt;
    if (asset) asset->Release();
    if (!tables) {
        Log::Error("Can't Load Local GameData");
        AssetMgr::inst()->ReportDamage();
        return false;
    }
    ReplaceTables(std::move(*tables));
    return true;
}

// The tables are in place and the player's state knows them before the handlers run, so a handler
// can use both. Assigning m_lgd destroys the old tables, and m_rsd may still be missing when
// tables are loaded ahead of Open.
void GlobalApp::ReplaceTables(LocalGameData tables) {
    m_lgd = std::make_unique<LocalGameData>(std::move(tables));
    if (m_rsd) m_rsd->NoteTables(m_lgd->m_identity);
    on_tables_loaded.Run(*m_lgd);
}

bool GlobalApp::LoadLocaleData(LANG language) {
    const bool is_loaded = LocaleMgr::inst()->Load(language);
    if (!is_loaded) AssetMgr::inst()->ReportDamage();
    return is_loaded;
}

bool GlobalApp::GenerateSlangCheckers() {
    const std::optional<SlangData> lists = LoadSlangData();
    // Both filters are made anew before the lists are checked, so a failed load leaves them empty
    // instead of keeping the old words.
    m_slang_nickname.emplace();
    m_slang_chat.emplace();
    if (!lists) return false;
    m_slang_nickname->InsertRange(lists->m_l_slang_name);
    m_slang_chat->InsertRange(lists->m_l_slang_chat);
    return true;
}

std::optional<SlangData> GlobalApp::LoadSlangData() {
    std::optional<SlangData> lists = TakeDataAsset<SlangData>(AssetMgr::inst()->GetAsset(SLANG_ASSET, SLANG_ASSET));
    if (!lists) {
        Log::Error("Can't Load Slang Data");
        AssetMgr::inst()->ReportDamage();
    }
    return lists;
}

void GlobalApp::ChangeLanguage(LANG language) {
    const Ref<LocaleMgr> texts = LocaleMgr::inst();
    if (language == texts->language()) return;
    texts->Load(language);
    texts->LoadImported(language);
    Prefs::SetInt(LANGUAGE_KEY, NumberOf(language));
    on_language_changed.Run(language);
}

void GlobalApp::ChangeTimeScale(float f_time_scale) {
    Clock::SetTimeScale(f_time_scale);
    SoundMgr::inst()->ChangeEfxSoundSpeed(f_time_scale);
}

// Needs Open, since the size helpers divide by the screen's sides. The result is held to a least
// width of 960 or, when the width is above that, a least height of 540. This applies to factor 1
// too: a screen of 800 x 480 is drawn at 960 x 576. The factor is noted as it was given, even when
// the window keeps its size.
void GlobalApp::ChangeResolution(float f_factor) {
    if (originalResolution.width <= 0 || originalResolution.height <= 0) {
        throw std::logic_error("GlobalApp is not open");
    }
    Resolution size = Scaled(originalResolution, f_factor);
    if (size.width <= LEAST_RESOLUTION.width) {
        size = AtWidth(originalResolution, LEAST_RESOLUTION.width);
    } else if (size.height <= LEAST_RESOLUTION.height) {
        size = AtHeight(originalResolution, LEAST_RESOLUTION.height);
    }
    if (!m_b_keeps_window_size) Device::SetResolution(size.width, size.height);
    m_f_resolution_factor = f_factor;
}

// In a chain both skill flags are off at any quality; outside one, LOW loses just the extras. With
// b_with_save off, the stored choice stays untouched, so a quality can be applied for a while and
// the player's own restored from m_lsd.
void GlobalApp::SetSettinsByDeviceQuality(DeviceQality quality, bool b_with_save, bool in_chain) {
    using enum DeviceQality;
    on_quality_applied.Run({.post_process = quality == HIGH && !Device::HasOldestGraphics(),
                            .skill_basics = !in_chain,
                            .skill_extras = !in_chain && quality != LOW});
    ChangeResolution(quality == MIDDLE || quality == LOW ? REDUCED_RESOLUTION_FACTOR : 1);
    if (!b_with_save) return;
    m_lsd->m_device_quality = quality;
    m_lsd->Save();
}

void GlobalApp::SetUseBatterySave(bool b_on) {
    Loop::SetTargetFrameRate(b_on ? BATTERY_SAVING_FRAME_RATE : FRAME_RATE);
    // Nothing is written here; the choice reaches the file with the next save of the settings.
    m_lsd->m_b_use_battery_save = b_on;
}

Country GlobalApp::currentCountry() const {
    return m_current_country == Country::NONE ? Country{Prefs::GetInt(COUNTRY_KEY)} : m_current_country;
}

// NONE clears the value in memory but leaves the stored number, so currentCountry falls back to
// the last real country.
void GlobalApp::SetCurrentCountry(Country country) {
    m_current_country = country;
    if (country != Country::NONE) Prefs::SetInt(COUNTRY_KEY, NumberOf(country));
}

void GlobalApp::SendAnalytics(AnalyticsEvent event_type, bool b_one_time, std::string add_key, std::string add_value) {
    const std::string name(NameOf(event_type));
    if (b_one_time) {
        // A repeated one-time event returns before both sends, so the advertiser isn't told again
        // either. The name is noted in the settings and lasts beyond this run once they are saved.
        if (std::ranges::count(m_lsd->m_l_analytics_names, name) > 0) return;
        m_lsd->m_l_analytics_names.push_back(name);
    }
    Analytics::Send(name, std::move(add_key), std::move(add_value));
    SendFacebookEvent(event_type);
}

void GlobalApp::SendFacebookEvent(AnalyticsEvent event_type) {
    if (event_type == AnalyticsEvent::EVT_NORMAL_DUNGEON_FIRST_CLEAR_1_3) {
        Analytics::SendAdvertising("fb_mobile_tutorial_completion", 1, {{"Clear", "true"}});
    } else if (event_type == AnalyticsEvent::EVT_FIRST_LOGIN) {
        Analytics::SendAdvertising("fb_mobile_complete_registration", 1,
                                   {{"fb_registration_method", "OnAuthLogin"}, {"Clear", "true"}});
    }
}

void GlobalApp::OnWake() {
    Loop::On(AppEvent::Pause).Add(this, &GlobalApp::OnPause);
    Loop::On(AppEvent::Resume).Add(this, &GlobalApp::OnResume);
    Loop::On(AppEvent::Quit).Add(this, &GlobalApp::SaveData);
    // Two handlers, so that a failure with one file doesn't cost the other.
    on_save.Add(this, [this] {
        if (m_rsd) m_rsd->Save();
    });
    on_save.Add(this, [this] {
        if (m_lsd) m_lsd->Save();
    });
}

void GlobalApp::OnPause() {
    Notifier::SetForeground(false);
    SaveData();
    // Game time is halted after the save. Using emplace means that two pauses in a row still leave
    // one halt, which a single resume lifts.
    m_halt.emplace();
}

void GlobalApp::OnResume() {
    Notifier::SetForeground(true);
    // Tickets are recharged before the clock runs again and before on_resumed, so its handlers
    // find the new counts.
    if (m_rsd) m_rsd->ReChargeAllTickets();
    m_halt.reset();
    on_resumed.Run();
}

void GlobalApp::TickCounters() {
    m_rsd->m_arena_ticket.Tick();
    m_rsd->stamina().Tick();
}

std::string GlobalApp::FindFirstSlang(std::string_view msg, bool b_use_word) const {
    const std::optional<PatternNode>& root = b_use_word ? m_slang_nickname : m_slang_chat;
    // A filter that has not been built, or that holds no words, finds nothing.
    return root && root->ExistNextNode() ? root->FindFirstMatchPattern(msg) : "";
}
