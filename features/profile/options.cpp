/*
 * Translates between the options as the player sees them and what the device keeps: stored flags
 * that mean "off", the sound manager's mute state and the quality setting. A caller takes the
 * options in force, alters one and applies the whole set. Sound and reminders are compared with
 * their present state first, so that only a real change starts music or touches a reservation.
 */
#include "features/profile/options.h"

#include "core/sound_mgr.h"
#include "flow/door.h"
#include "net/lobby/lobby_player.h"
#include "platform/native/notifier.h"
#include "state/global_app.h"
#include "state/present.h"

using enum LocalPushType;
using Kiln::SoundMgr;

namespace {

// Stores a choice in a flag that means "off", and tells whether that is a change.
bool Store(bool& is_off, bool on) {
    // The old flag equals the new choice exactly when the option changes: with the flag false (on)
    // and on == false, the flag becomes true and the result is true.
    return std::exchange(is_off, !on) == on;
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
    // Equal values mean a change here, as one side says "on" and the other "muted". Without the
    // test, altering any other option would start the music again.
    if (options.music == SoundMgr::inst()->isMuteBgm()) SetMusic(options.music);
    if (options.effects == SoundMgr::inst()->isMuteEfx()) SetEffects(options.effects);
    Flow::MirrorSoundSwitches();
    GlobalApp::inst()->SetSettinsByDeviceQuality(options.quality);
}

// An expedition reserves its own reminder when it sets out.
void SetPushOptions(const DeviceOptions& options) {
    LocalSaveData& stored = LocalData();
    Store(stored.m_b_not_push_remote, options.remote);
    Store(stored.m_b_not_push_continuous_battle, options.continuous_battle);
    const bool changes_night = Store(stored.m_b_not_push_remote_night, options.night);
    const bool changes_meals = Store(stored.m_b_not_push_stamina, options.stamina);
    if (changes_night && !options.night) Notifier::CancelNight();
    // The reminders depend on both switches, so either change reserves them anew, after the night
    // ones have been cancelled.
    if (changes_night || changes_meals) ReserveMealReminders();
    // Store must stay left of the &&, or switching on would never reach the flag.
    if (Store(stored.m_b_not_push_explore, options.explore) && !options.explore) {
        for (const auto expedition : {EXPLORE_ONE, EXPLORE_TWO, EXPLORE_THREE, EXPLORE_FOUR})
            Notifier::Cancel(NumberOf(expedition));
    }
    if (Store(stored.m_b_not_push_arena, options.arena)) stored.ReserveTicketLocalPush(ARENA_TICKET, !options.arena);
}

}  // namespace

DeviceOptions DeviceOptions::Current() {
    const LocalSaveData& stored = LocalData();
    // A quality that was not chosen yet counts as LOW, so applying any other option also puts LOW
    // in force.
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
    SetPushOptions(*this);
    // This also saves them all.
    SetEnvironment(*this);
}

bool CanDraw(Kiln::QUALITY_LV device, DeviceQality quality) {
    // HIGH needs the top class itself, MIDDLE needs MID or better, and LOW passes on any device. A
    // MID device thus gets MIDDLE and LOW.
    if (quality == DeviceQality::HIGH) return device == Kiln::QUALITY_LV::HI;
    return quality != DeviceQality::MIDDLE || device >= Kiln::QUALITY_LV::MID;
}
