/*
 * Turns engine characters and ids into their figures, tiles, records and motions, and passes
 * effects, sounds, texts and panel switches on to the managers that carry them out. Nothing is
 * kept here: the singletons, the caster and the panels are asked anew on each call. Where a figure
 * or a panel isn't found, its text or switch is skipped. The one longer sequence is the
 * interruption of a close-up, which swaps layers and cameras and is undone by the same call with
 * the opposite flag.
 */
#include "battle/view/on_show.h"

#include "battle/view/battle_mgr.h"
#include "battle/view/camera/cam_work_prf_data.h"
#include "battle/view/figure/m_char.h"
#include "battle/view/figure/m_char_mgr.h"
#include "battle/view/m_skill_mgr.h"
#include "battle/view/map/grid_mgr.h"
#include "battle/view/overlay/damage_text_mgr.h"
#include "core/effects/effect_mgr.h"
#include "core/game_layers.h"
#include "core/sound_mgr.h"
#include "data/local_game_data.h"
#include "platform/draw/camera.h"
#include "platform/scene/layers.h"
#include "platform/widgets/panel.h"
#include "state/present.h"
#include "ui/assistant_panel.h"
#include "ui/interface.h"
#include "ui/panel_type.h"
#include "ui/panels.h"

Ref<MChar> ViewOf(const BeChar* bchar) {
    return bchar ? MCharMgr::inst()->GetMCharacter(bchar->instanceId) : nullptr;
}

Ref<MChar> ViewInBattle(int inst_id) {
    return ViewOf(Caster().GetBeCharInBattle(inst_id));
}

Ref<Tile> TileOf(const BeChar& bchar) {
    return GridMgr::inst()->GetTile(bchar.position());
}

const BCharOpenParam& RecordOf(const BeChar& bchar) {
    return Caster().GetBCharParam(bchar.m_side, bchar.m_n_db_id);
}

const GameData::JoCharPrfMotionRow* MotionsOf(const BCharOpenParam& record) {
    // Id 0 is never looked up, so callers must be ready for null.
    return record.m_n_db_id == 0 ? nullptr : Tables().GetPrfMotionData(record.m_n_db_id, record.m_n_applied_skin_id);
}

Ref<Node> PlayEffectAt(std::string_view name, const MChar& figure, float seconds) {
    return Kiln::EffectMgr::inst()->PlayEffect(name, figure.GetNode().WorldPosition(), seconds);
}

Ref<Node> PlayEffectOn(std::string_view name, const MChar& figure, float seconds) {
    // Bound to the figure's node with no offset, so it goes where the figure goes, while
    // PlayEffectAt reads the position once.
    return Kiln::EffectMgr::inst()->PlayEffect(name, {}, seconds, false, &figure.GetNode());
}

void PlaySoundAt(std::string_view name, const MChar& figure) {
    if (!name.empty()) Kiln::SoundMgr::inst()->PlayEfx3DAtTransform(name, &figure.GetNode());
}

void PlayVoice(std::string_view name) {
    if (!name.empty()) Kiln::SoundMgr::inst()->PlayEfx(name, true);
}

void ShowExtraValue(const MExtraDesc& extra) {
    const MChar* view = ViewInBattle(extra.m_n_dst_inst_id);
    if (view) DamageTextMgr::inst()->ShowExtraMotionText(extra, &view->GetNode());
}

void ShowBattlePanel(GAME_PANEL_TYPE kind, bool on) {
    if (const AssistantPanel* panel = FindPanel(kind)) panel->GetNode().SetActive(on);
}

void DrawBattlePanel(GAME_PANEL_TYPE kind, bool on) {
    if (const AssistantPanel* panel = FindPanel(kind)) panel->uiPanel()->SetEnabled(on);
}

int BattleScreenDepth() {
    const AssistantPanel* screen = FindPanel(GAME_PANEL_TYPE::STAGE_BATTLE);
    return screen ? screen->GetMaxDepth() : 0;
}

void ShowInterface(bool on) {
    InterfaceCamera().GetNode().SetActive(on);
}

void InterruptCloseUp(bool on) {
    const int layer = on ? GameLayers::UI_PAUSE : Layers::UI;
    // The pop-ups, the pause menu and the dialog share a layer of their own meanwhile, so that the
    // interface camera can draw them without the panels that stay on UI.
    GroundOfPopUps().SetLayerOfSubtree(layer);
    for (const GAME_PANEL_TYPE kind : {GAME_PANEL_TYPE::STAGE_PAUSE, GAME_PANEL_TYPE::COMMON_DLG_1}) {
        if (const AssistantPanel* panel = FindPanel(kind)) panel->GetNode().SetLayerOfSubtree(layer);
    }
    InterfaceCamera().layers.Set(Layers::UI, !on);
    InterfaceCamera().layers.Set(GameLayers::UI_PAUSE, on);
    // With on false this hides the interface again, since the close-up goes on without it.
    ShowInterface(on);
    const MSkillMgr& motions = *MSkillMgr::inst();
    motions.activeCutinCamera->SetEnabled(!on);
    // Camera work gives way only if a special one is playing and set; otherwise there are no
    // cameras to toggle.
    if (motions.specialCamWorkPlaying && motions.currentCamWork) motions.currentCamWork->ToggleCameras(!on);
}
