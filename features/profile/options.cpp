#include "features/profile/options.h"

#include "core/native/notification_mgr.h"
#include "core/sound_mgr.h"
#include "flow/door.h"
#include "net/lobby_player.h"
#include "state/global_app.h"
#include "state/present.h"

using enum LocalPushType;
using Kiln::NotificationMgr;
using Kiln::SoundMgr;

namespace {

// Stores a choice in a flag that means "off", and tells whether that is a change.
bool Store(bool& is_off, bool on) {
    return std::exchange(is_off, !on) == on;
}

void Cancel(std::initializer_list<LocalPushType> reminders) {
    for (const LocalPushType reminder : reminders) NotificationMgr::inst()->CancelNotification(NumberOf(reminder));
}

void SetMusic(bool on) {
    SoundMgr::inst()->SetBgmOn(!on);
    LocalData().m_b_snd_bgm = !on;
    on ? SoundMgr::inst()->PlayBgm("snd_bgm_lobby") : SoundMgr::inst()->StopBgm(true);
}

void SetEffects(bool on) {
    SoundMgr::inst()->SetEfxOn(!on);
    LocalData().m_b_snd_efx = !on;
    if (!on) SoundMgr::inst()->CleanEfx();
}

void SetEnvironment(const DeviceOptions& options) {
    if (options.music == SoundMgr::inst()->isMuteBgm()) SetMusic(options.music);
    if (options.effects == SoundMgr::inst()->isMuteEfx()) SetEffects(options.effects);
    Flow::MirrorSoundSwitches();
    GlobalApp::inst()->SetSettinsByDeviceQuality(options.quality);
}

// The last meal is the one reminder that falls in the night.
void SetNightReminders(const DeviceOptions& options) {
    if (!options.night) return NotificationMgr::inst()->CancelNightNotification();
    if (options.stamina) ReserveMealReminder(STAMINA_FOUR, /*b_allow_night=*/true);
}

void SetMealReminders(const DeviceOptions& options) {
    if (!options.stamina) return Cancel({STAMINA_ONE, STAMINA_TWO, STAMINA_THREE, STAMINA_FOUR});
    for (const auto meal : {STAMINA_ONE, STAMINA_TWO, STAMINA_THREE})
        ReserveMealReminder(meal, /*b_allow_night=*/false);
    if (options.night) ReserveMealReminder(STAMINA_FOUR, /*b_allow_night=*/true);
}

// An expedition reserves its own reminder when it sets out.
void SetPushOptions(const DeviceOptions& options) {
    LocalSaveData& stored = LocalData();
    Store(stored.m_b_not_push_remote, options.remote);
    if (Store(stored.m_b_not_push_remote_night, options.night)) SetNightReminders(options);
    if (Store(stored.m_b_not_push_stamina, options.stamina)) SetMealReminders(options);
    Store(stored.m_b_not_push_continuous_battle, options.continuous_battle);
    if (Store(stored.m_b_not_push_explore, options.explore) && !options.explore) {
        Cancel({EXPLORE_ONE, EXPLORE_TWO, EXPLORE_THREE, EXPLORE_FOUR});
    }
    if (Store(stored.m_b_not_push_arena, options.arena)) stored.ReserveTicketLocalPush(ARENA_TICKET, !options.arena);
}

}  // namespace

DeviceOptions DeviceOptions::Current() {
    const LocalSaveData& stored = LocalData();
    return {.quality = stored.m_device_quality == DeviceQality::NONE ? DeviceQality::LOW : stored.m_device_quality,
            .music = !SoundMgr::inst()->isMuteBgm(),
            .effects = !SoundMgr::inst()->isMuteEfx(),
            .stamina = !stored.m_b_not_push_stamina,
            .explore = !stored.m_b_not_push_explore,
            .continuous_battle = !stored.m_b_not_push_continuous_battle,
            .remote = !stored.m_b_not_push_remote,
            .night = !stored.m_b_not_push_remote_night,
            .arena = !stored.m_b_not_push_arena};
}

void DeviceOptions::Apply() const {
    SetEnvironment(*this);
    SetPushOptions(*this);
}

bool CanDraw(Kiln::QUALITY_LV device, DeviceQality quality) {
    if (quality == DeviceQality::HIGH) return device == Kiln::QUALITY_LV::HI;
    return quality != DeviceQality::MIDDLE || device >= Kiln::QUALITY_LV::MID;
}
