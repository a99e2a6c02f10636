// The briar gate in which a summon's prizes appear.
#pragma once

#include <vector>

#include "data/enums.h"
#include "ui/assistant_widget.h"

class ClipPlayer;
class KUEffect;

// Knows the stage's poses: which clip each part plays in them, and which effects are on. SummonReveal sets the pace.
// The stages of characters and artifacts differ in their templates only.
class SummonStage : public AssistantWidget {
public:
    COMPONENT(SummonStage, AssistantWidget);

    // The bud is closed, and all but the waiting effect is off.
    void Idle();
    // The first start motion, once a summon. It ends when the last piece has come to rest.
    Routine CoOpen();
    // The two steps of the second, before each prize. For one that waits for a tap the effects go on without end.
    void Stir(bool holds);
    void Charge(bool holds);
    // While the tap is awaited.
    void Hold();
    void Burst(GameData::Rarity rarity);
    // Ends what goes on without end.
    void LetGo();
    // The light that stays behind a prize, or behind a whole result.
    void Shine(GameData::Rarity rarity);
    // The pose behind a prize; the same with the effects of its arrival; and the same from wherever a skip finds it.
    void Rest();
    void Celebrate();
    void SkipToRest(GameData::Rarity rarity);
    // All but the two waiting effects.
    void AllEffectOff();

private:
    void OnEnableProcess() override;

    Ref<ClipPlayer> NODE(m_circle_light, "spr_magiccircle_light");
    Ref<ClipPlayer> NODE(m_middle_frame, "spr_middleframe");
    Ref<ClipPlayer> NODE(m_middle_gear, "spr_middlegear");
    std::vector<Ref<ClipPlayer>> NODE(m_frame_lights, "spr_frame_light_*");
    std::vector<Ref<ClipPlayer>> NODE(m_decorations, "spr_deco_*");
    std::vector<Ref<ClipPlayer>> NODE(m_pieces, "spr_piece_*");

    Ref<KUEffect> NODE(m_waiting, "efp_waiting_1");
    Ref<KUEffect> NODE(m_awake, "efp_waiting_2");
    std::vector<Ref<KUEffect>> NODE(m_opening, "efp_opening_*");
    Ref<KUEffect> NODE(m_stir, "efp_stir");
    Ref<KUEffect> NODE(m_stir_loop, "efp_stir_loop");
    Ref<KUEffect> NODE(m_charge, "efp_charge");
    Ref<KUEffect> NODE(m_charge_loop, "efp_charge_loop");
    Ref<KUEffect> NODE(m_burst_r, "efp_burst_r");
    Ref<KUEffect> NODE(m_burst_sr, "efp_burst_sr");
    Ref<KUEffect> NODE(m_burst_ssr, "efp_burst_ssr");
    Ref<KUEffect> NODE(m_flash, "efp_flash");
    // By rarity, from R on.
    std::vector<Ref<KUEffect>> NODE(m_rays, "efp_rays_*");
    Ref<KUEffect> NODE(m_result, "efp_result");
    Ref<KUEffect> NODE(m_after, "efp_after");

    bool m_is_open = false;
};

// Shows an effect node and plays its effect from the start.
void ActiveEffect(KUEffect* effect, float scale = 1);
