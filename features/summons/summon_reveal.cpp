/*
 * Reveals prizes one after the other, each with a charge, a burst and an entrance, and ends on the
 * single prize or on thumbnails. Play and ShowAgain go through Begin, which stores the prizes and
 * opens the job m_ended; Finish or hiding completes it, and a skip stops the routine and calls
 * Finish itself. A rare prize waits for a tap, which arrives through m_b_need_holding. The names
 * of sounds that were loaded or played are collected, so that they can be unloaded together.
 */
#include "features/summons/summon_reveal.h"

#include <algorithm>

#include "battle/view/figure/m_char.h"
#include "battle/view/figure/u_char_mgr.h"
#include "core/sound_mgr.h"
#include "data/local_game_data.h"
#include "features/summons/summon_result_view.h"
#include "features/summons/summon_stage.h"
#include "platform/routine/finished_job.h"
#include "platform/tween/node_tween.h"
#include "platform/widgets/texture_widget.h"
#include "ui/screen.h"

REGISTER_COMPONENT(SummonReveal);

using GameData::Rarity;
using Kiln::SoundMgr;

namespace {

constexpr std::string_view START_SOUND = "snd_efx_gacha_char_start";
constexpr std::string_view PLAIN_CHARGE_SOUND = "snd_efx_gacha_r";
constexpr std::string_view RARE_CHARGE_SOUND = "snd_efx_gacha_front";
constexpr std::string_view SR_SOUND = "snd_efx_gacha_rear_sr";
constexpr std::string_view SSR_SOUND = "snd_efx_gacha_rear_ssr";

constexpr float STIR_SECONDS = 0.6f;
constexpr float CHARGE_SECONDS = 2.5f;
constexpr float BURST_SECONDS = 0.3f;
// A character stays for so long after its entrance, an artifact for so long in all.
constexpr float CHARACTER_SECONDS = 1;
constexpr float ARTIFACT_SECONDS = 3;

// Each is empty for a prize that has none.
std::string_view ChargeSound(const Prize& prize) {
    return prize.IsRare() ? RARE_CHARGE_SOUND : prize.rarity == Rarity::R ? PLAIN_CHARGE_SOUND : "";
}

std::string_view BurstSound(const Prize& prize) {
    return prize.rarity == Rarity::SR ? SR_SOUND : prize.rarity == Rarity::SSR ? SSR_SOUND : "";
}

// A missing row or motion gives an empty name, which PlaySound ignores, so such a character
// appears without a voice.
std::string AppearVoice(int char_id) {
    const GameData::JoCharPrfMotionRow* row = Tables().GetPrfMotionData(char_id, 0);
    const GameData::MotionInfo* motion = row ? row->GetMotionInfo(BattleEngine::BE_SKILL_TYPE::NORMAL) : nullptr;
    return motion ? motion->char_appear_voice_name : "";
}

Rarity RarestOf(const std::vector<Prize>& prizes) {
    Rarity rarest = Rarity::NONE;
    // Relies on Rarity being declared in rising order with NONE lowest. An empty list gives NONE.
    for (const Prize& prize : prizes) rarest = std::max(rarest, prize.rarity);
    return rarest;
}

// By how much its burst is longer than the plainest.
float BurstPause(const Prize& prize) {
    // Added to BURST_SECONDS: an SSR artifact waits 0.3 + 0.86 = 1.16 seconds, an SSR character
    // 0.8 and an SR character 0.3.
    switch (prize.rarity) {
        case Rarity::R: return prize.IsArtifact() ? 0.15f : 0;
        case Rarity::SR: return prize.IsArtifact() ? 0.17f : 0;
        case Rarity::SSR: return prize.IsArtifact() ? 0.86f : 0.5f;
        default: return 0;
    }
}

}  // namespace

void SummonReveal::Idle() {
    m_result->Hide();
    SetShown(m_touch, false);
    SetShown(m_skip, false);
    m_stage->Idle();
}

Job<> SummonReveal::Play(std::vector<Prize> prizes, RevealOptions options) {
    if (prizes.empty()) return FinishedJob();
    // Begin comes before Start, since the routine reads m_prizes and ends by completing m_ended.
    // The caller's job is kept apart, as Finish empties the member.
    const Job<> ended = Begin(std::move(prizes), options.is_single);
    Start(*this, CoReveal(std::move(options)));
    return ended;
}

Job<> SummonReveal::ShowAgain(std::vector<Prize> prizes) {
    // False also makes a later ShowResult bring back thumbnails, even for a roll of one prize.
    const Job<> ended = Begin(std::move(prizes), false);
    Start(*this, CoShowAgain());
    return ended;
}

void SummonReveal::ShowResult(bool shown) {
    if (!shown || m_prizes.empty()) return m_result->Hide();
    if (!m_b_single_result) return m_result->ShowSet(m_prizes);
    // The result view draws the viewer's texture, so the prize's own figure has to be the one
    // shown there.
    m_figures->ShowOnly(m_prizes.back().char_id);
    m_result->ShowSingle(m_prizes.back(), false);
}

Job<> SummonReveal::Preload(const std::vector<Prize>& prizes) {
    std::vector<int> ids;
    PreloadSound(START_SOUND);
    for (const Prize& prize : prizes) {
        ids.push_back(prize.char_id);
        PreloadSound(ChargeSound(prize));
        PreloadSound(BurstSound(prize));
    }
    // The job covers the figures only; the sounds are requested but not waited for. Calling this
    // again requests no sound twice that is still listed.
    return m_figures->Preload(std::move(ids));
}

const Widget& SummonReveal::ResultPicture() const {
    return m_result->Picture();
}

void SummonReveal::Unload() {
    m_figures->Clear();
    UnloadSounds();
}

void SummonReveal::Init() {
    m_result->on_tap = [this](int char_id) {
        // The flag is read at the tap, so changing it also affects a result that is already on
        // screen.
        if (opens_details) m_figures->ShowCharInfo(char_id);
    };
}

// Hiding has stopped the stage's clips.
void SummonReveal::OnEnableProcess() {
    Idle();
}

void SummonReveal::OnDisableProcess() {
    m_figures->StepAside();
    if (!keeps_assets) Unload();
    // Hiding in the middle of a reveal would otherwise leave whoever awaits the job from Play
    // waiting forever.
    if (const auto ended = std::exchange(m_ended, {})) ended->Finish();
}

Routine SummonReveal::CoReveal(RevealOptions options) {
    // Not const, because it is released early, at the first prize, when the skip button comes.
    InputHold hold;
    KUCamera::EndClickHold();
    co_await Preload(m_prizes);
    if (!options.is_replay) PlaySound(START_SOUND);
    if (options.clear_screen) co_await options.clear_screen();

    for (size_t i = 0; i < m_prizes.size(); ++i) {
        // A copy, so that it stays valid over the waits below even if m_prizes is replaced.
        const Prize prize = m_prizes[i];
        m_result->Hide();
        m_figures->ShowOnly(0);
        m_stage->AllEffectOff();
        if (i == 0 && !options.is_replay) co_await m_stage->CoOpen();
        co_await CoCharge(prize);
        // The figure is put up while the light gathers. It can't be seen yet, as the result view
        // stays hidden until Present.
        m_figures->ShowOnly(prize.char_id);
        if (i == 0) {
            OfferSkip();
            hold.Release();
        }
        // An R character takes 0.6 seconds to stir, 2.5 here, one frame and 0.3 for the burst.
        // With an appear motion of 2 seconds it then stays for 3.
        co_await Wait::Seconds(CHARGE_SECONDS);
        if (prize.IsRare()) co_await CoAwaitTap(prize);
        m_stage->Burst(prize.rarity);
        // The light that was gathered goes only when the burst's is there.
        co_await Wait::NextFrame();
        m_stage->LetGo();
        co_await Wait::Seconds(BURST_SECONDS + BurstPause(prize));
        co_await Wait::Seconds(Present(prize));
    }
    if (m_b_single_result) {
        // True, because the loop has just presented this prize; its entrance must not jump or
        // start again.
        m_result->ShowSingle(m_prizes.back(), true);
    } else {
        m_result->ShowSet(m_prizes);
        m_stage->Shine(RarestOf(m_prizes));
    }
    Finish();
}

Routine SummonReveal::CoCharge(Prize prize) {
    m_stage->Stir(prize.IsRare());
    co_await Wait::Seconds(STIR_SECONDS);
    PlaySound(ChargeSound(prize));
    m_stage->Charge(prize.IsRare());
}

Routine SummonReveal::CoAwaitTap(Prize prize) {
    // Set before the touch area is shown, so that a quick tap isn't overwritten and the wait can
    // end.
    m_b_need_holding = true;
    SetShown(m_touch, true);
    m_stage->Hold();
    co_await Wait::Until([this] { return !m_b_need_holding; });
    SetShown(m_touch, false);
    SoundMgr::inst()->StopEfx(RARE_CHARGE_SOUND);
    // The only place that plays a burst's sound, so prizes that aren't rare burst without one.
    PlaySound(BurstSound(prize));
}

Routine SummonReveal::CoShowAgain() {
    const InputHold hold;
    // The thumbnails come before the loading, so the player sees the roll at once while the
    // figures and the stage follow.
    m_result->ShowSet(m_prizes);
    // A thumbnail's details want its figure.
    co_await Preload(m_prizes);
    co_await m_stage->CoOpen();
    // A stand-alone prize that lends only its rarity, so the stage charges alike whatever the roll
    // held. The roll's own rarity shows in Shine.
    co_await CoCharge({.rarity = Rarity::N});
    m_stage->Rest();
    m_stage->Shine(RarestOf(m_prizes));
    Finish();
}

Job<> SummonReveal::Begin(std::vector<Prize> prizes, bool is_single) {
    m_prizes = std::move(prizes);
    m_b_single_result = is_single;
    return m_ended.emplace();
}

// Gives the seconds for which the prize stays.
float SummonReveal::Present(const Prize& prize) {
    m_result->Present(prize);
    m_stage->Celebrate();
    if (prize.IsArtifact()) return ARTIFACT_SECONDS;
    const Ref<MChar> figure = m_figures->Find(prize.char_id);
    // Without a figure there is no motion or voice, and the prize stays for 1 second. With an
    // appear motion of 2.5 seconds it stays for 3.5.
    if (!figure) return CHARACTER_SECONDS;
    UCharMgr::inst()->CharAppearMotion(*figure);
    PlaySound(AppearVoice(prize.char_id));
    return figure->GetAnimationLength(ANIM_TYPE::appear) + CHARACTER_SECONDS;
}

void SummonReveal::OfferSkip() {
    SetShown(m_skip, true);
    m_skip->Replay();
}

void SummonReveal::Finish() {
    SetShown(m_skip, false);
    SetShown(m_touch, false);
    // The member is emptied before the job finishes, so whatever continues from it finds IsPlaying
    // false and may begin another reveal.
    if (const auto ended = std::exchange(m_ended, {})) ended->Finish();
}

void SummonReveal::PreloadSound(std::string_view name) {
    if (!name.empty() && m_l_loaded_sound_name.emplace(name).second) SoundMgr::inst()->PreSpawnEfxSound(name);
}

void SummonReveal::PlaySound(std::string_view name) {
    if (name.empty()) return;
    // Voices aren't loaded ahead by Preload, so they are listed here for UnloadSounds to find.
    m_l_loaded_sound_name.emplace(name);
    // What was loaded ahead is listed too, and a later stop would find that instead.
    SoundMgr::inst()->StopEfx(name);
    SoundMgr::inst()->PlayEfx(name);
}

void SummonReveal::UnloadSounds() {
    const Ref<SoundMgr> sounds = SoundMgr::inst();
    // The list is emptied even when the manager is gone, so the next reveal loads its sounds anew.
    for (const std::string& name : std::exchange(m_l_loaded_sound_name, {})) {
        if (sounds) sounds->UnloadEfx(name);
    }
}

void SummonReveal::OnClick_btn_skip() {
    // With a director's handler nothing below runs: the routine isn't stopped here and the job
    // stays open.
    if (on_skip) return on_skip();
    UnloadSounds();
    // The routine must stop before the result is shown, or it would go on to hide it for the next
    // prize. A stopped routine doesn't reach its own Finish, hence the call at the end.
    StopRoutines(*this);
    ShowResult(true);
    m_stage->SkipToRest(RarestOf(m_prizes));
    Finish();
}
