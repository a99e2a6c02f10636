#include "features/summons/summon_stage.h"

#include <algorithm>

#include "platform/animation/clip_player.h"
#include "ui/widgets/ku_effect.h"

REGISTER_COMPONENT(SummonStage);

using GameData::Rarity;

namespace {

void Play(ClipPlayer* part, std::string_view clip) {
    SetShown(part, true);
    part->Play(clip);
}

void Play(const std::vector<Ref<ClipPlayer>>& parts, std::string_view clip) {
    for (ClipPlayer* part : parts) Play(part, clip);
}

void Hide(std::initializer_list<KUEffect*> effects) {
    for (const KUEffect* effect : effects) SetShown(effect, false);
}

}  // namespace

void ActiveEffect(KUEffect* effect, float scale) {
    SetShown(effect, true);
    effect->PlayEffect(scale);
}

void SummonStage::Idle() {
    AllEffectOff();
    SetShown(m_awake, false);
    ShowFirst(m_frame_lights, 0);
    // A stage that has not opened has nothing to return from.
    const auto close = [is_open = std::exchange(m_is_open, false) && IsShown()](ClipPlayer* part) {
        is_open ? part->Play() : part->JumpToEnd(part->clip->Name());
    };
    close(GetNode().Get<ClipPlayer>());
    for (ClipPlayer* part : m_decorations) close(part);
    for (ClipPlayer* part : m_pieces) close(part);
    close(m_middle_frame);
    Play(m_circle_light, "gacha_magiccircle_light_waiting");
    Play(m_middle_gear, "gacha_middlegear_waiting");
}

Routine SummonStage::CoOpen() {
    m_is_open = true;
    Play(m_decorations, "gacha_deco_start");
    Play(m_circle_light, "gacha_magiccircle_light_start_1");
    ActiveEffect(m_awake);
    Play(m_frame_lights, "gacha_frame_light_start_1");
    Play(GetNode().Get<ClipPlayer>(), "gacha_bg_start");
    Play(m_middle_frame, "gacha_middleframe_start_1");
    for (KUEffect* effect : m_opening) ActiveEffect(effect);
    Play(m_pieces, "gacha_piece_start");
    co_await Wait::Until([this] { return !m_pieces.back()->IsPlaying(); });
}

void SummonStage::Stir(bool holds) {
    Play(m_middle_gear, "gacha_middlegear_start_1");
    ActiveEffect(holds ? m_stir_loop : m_stir);
}

void SummonStage::Charge(bool holds) {
    Play(m_middle_frame, "gacha_middleframe_start_2");
    Play(m_circle_light, "gacha_magiccircle_light_start_2");
    Play(m_frame_lights, "gacha_frame_light_start_2");
    ActiveEffect(holds ? m_charge_loop : m_charge);
}

void SummonStage::Hold() {
    Play(m_middle_frame, "gacha_middleframe_loop");
}

void SummonStage::Burst(Rarity rarity) {
    Play(GetNode().Get<ClipPlayer>(), rarity == Rarity::SSR ? "gacha_bg_burst_ssr" : "gacha_bg_burst");
    if (rarity == Rarity::R) ActiveEffect(m_burst_r);
    if (rarity == Rarity::SR) ActiveEffect(m_burst_sr);
    if (rarity == Rarity::SSR) ActiveEffect(m_burst_ssr);
    ActiveEffect(m_flash);
    Shine(rarity);
}

void SummonStage::LetGo() {
    Hide({m_stir_loop, m_charge_loop});
}

void SummonStage::Shine(Rarity rarity) {
    ShowFirst(m_rays, 0);
    ActiveEffect(m_rays.at(NumberOf(std::max(rarity, Rarity::R)) - NumberOf(Rarity::R)));
}

void SummonStage::Rest() {
    Play(m_middle_frame, "gacha_middleframe_result");
    Play(m_middle_gear, "gacha_middlegear_result");
}

void SummonStage::Celebrate() {
    ActiveEffect(m_result);
    ActiveEffect(m_after);
    Rest();
}

void SummonStage::SkipToRest(Rarity rarity) {
    Hide({m_stir, m_stir_loop, m_charge, m_charge_loop, m_burst_r, m_burst_sr, m_burst_ssr, m_after});
    Shine(rarity);
    ActiveEffect(m_result);
    Rest();
}

void SummonStage::AllEffectOff() {
    ShowFirst(m_opening, 0);
    ShowFirst(m_rays, 0);
    Hide(
        {m_stir, m_stir_loop, m_charge, m_charge_loop, m_burst_r, m_burst_sr, m_burst_ssr, m_flash, m_result, m_after});
}

void SummonStage::OnEnableProcess() {
    ActiveEffect(m_waiting);
}
