// The start of a shown battle: the figures appear, and show what they bring along.

#include <algorithm>

#include "battle/view/battle_mgr.h"
#include "battle/view/battle_mode.h"
#include "battle/view/fight/battle_controls.h"
#include "battle/view/fight/stage_battle_panel.h"
#include "battle/view/figure/m_char.h"
#include "battle/view/figure/m_char_mgr.h"
#include "battle/view/handles/presenter_motion_handle_base.h"
#include "battle/view/hooks.h"
#include "battle/view/map/m_map_mgr.h"
#include "battle/view/overlay/damage_text_mgr.h"
#include "battle/view/overlay/stagebattle_hp_wdgt.h"
#include "core/sound_mgr.h"
#include "platform/tween/tweens.h"
#include "platform/widgets/panel.h"
#include "state/global_app.h"
#include "ui/interface.h"
#include "ui/panel_type.h"

namespace {

// The effect outlasts the short delay before its figure is shown; its time runs apart from the
// animation's.
constexpr float APPEAR_EFFECT_SECONDS = 2;
constexpr float BIRTH_SKILL_SECONDS = 0.5f;
// One who appears is drawn over those who stand.
constexpr int STANDING_QUEUE = 2000;
constexpr int APPEARING_QUEUE = 3000;

// The bars of those who take turns.
std::vector<Ref<StagebattleHpWdgt>> BarsInTurnOrder() {
    // Follows the order of the token list. A character without a bar, such as one who was dead at
    // the opening, is left out, so the result may be shorter than that list.
    std::vector<Ref<StagebattleHpWdgt>> bars;
    for (const BeChar* bchar : Caster().m_l_token_chars()) {
        if (const auto bar = BattleMgr::inst()->GetHpWidget(bchar->instanceId)) bars.push_back(bar);
    }
    return bars;
}

// Copies all of a side but its dummies, in their given order. CoAppearMotion pairs the two sides
// by index, so a dummy left in would cost its side a turn.
std::vector<const BeChar*> Bodies(BE_CHAR_SIDE side) {
    std::vector<const BeChar*> bodies;
    std::ranges::remove_copy_if(Caster().m_world.Chars(side), std::back_inserter(bodies), &BeChar::isDummy);
    return bodies;
}

}  // namespace

void PresenterMotionHandleBase::OnStartBattle() {
    Start(*this, CoStartBattle());
}

// The figures enter first, then the controls and tiles wake, then awakened skills, runes and birth
// skills show one after another. Only at the end does the fighting routine start and the motion
// end.
Routine PresenterMotionHandleBase::CoStartBattle() {
    MMapMgr& map = *MMapMgr::inst();
    BeforeStart();
    // The entrance is to run at normal speed, whatever time scale was left behind.
    GlobalApp::inst()->ChangeTimeScale(1);
    if (const Panel* bars = BattleMgr::inst()->hpBarPanel) bars->GetNode().SetActive(true);
    // The name is empty for a battle opened in the battle editor, which thus starts without music.
    if (!m_battle_bgm.empty()) Kiln::SoundMgr::inst()->PlayBgm(m_battle_bgm);
    map.ChangeCameraCullingForBattle(true);
    Fight().controls->UpdateViewLastSelectSpeed();
    co_await CoEnterField();

    Fight().StartBattle();
    // The editor is taken away only after the field has been entered, since its figures are lifted
    // out during the appearance.
    DrawBattlePanel(GAME_PANEL_TYPE::PARTY_EDIT, false);
    Fight().UpdateManaGuageWithMotion();
    Fight().controls->m_b_enable_back_btn = true;
    // The entrance leaves its own effect on the tiles. It is cleared before MarkTiles, which would
    // otherwise have its marks wiped again.
    map.ResetAllTileState();
    MarkTiles();
    DamageTextMgr::inst()->ChangeDepth();
    map.ToggleAllTileController(true);

    co_await CoAwakenSkillMotion();
    co_await CoRuneSkillMotion();
    if (!Caster().Rule().m_l_birth_appear_skill_desc.empty()) co_await CoBirthAppearMotion();

    BlurBehindPopUps(false);
    KUCamera::ClearIgnoreAllEvents();
    AfterStart();
    // Started but not awaited, so it runs beside the battle; its handle is kept.
    m_while_fighting = Start(*this, Mode().CoWhileFighting());
    OnMotionEnd();
}

// All figures are hidden, then brought in by pairs, one of each side at a time. With three allies
// and one enemy there are three rounds, and the enemy appears in the first.
Routine PresenterMotionHandleBase::CoAppearMotion() {
    MCharMgr::inst()->HideAll();
    const std::array sides = {Bodies(BE_CHAR_SIDE::ALLY), Bodies(BE_CHAR_SIDE::ENEMY)};
    // Each appearance counts itself in before its first wait and out at its end, so zero means
    // that all have finished. With two empty sides it is zero at once.
    m_n_remain_appear_motions = 0;
    for (size_t pair = 0; pair < std::max(sides[0].size(), sides[1].size()); ++pair) {
        for (const auto& side : sides) {
            if (pair >= side.size()) continue;
            const BeChar& bchar = *side[pair];
            // The editor's figure leaves its cell even when the character is dead or has no view,
            // so none is left standing.
            LiftEditorFigure(bchar.position());
            const Ref<MChar> view = ViewOf(&bchar);
            if (view && !bchar.isDead()) {
                // Only the first ally speaks, and with the herald's voice, though the herald may
                // be standing elsewhere.
                Start(*this, CoCharAppearMotion(view, bchar.position(), pair == 0 && IsAlly(bchar)));
            }
        }
        co_await Wait::Seconds(m_f_appear_delay);
    }
    co_await Wait::Until([this] { return m_n_remain_appear_motions == 0; });
}

// The move is relative to where the figure stands, and its end switches the node off. The fade has
// its own delay and duration, so a fade that lasts beyond the move is cut short.
void PresenterMotionHandleBase::LiftEditorFigure(NPoint point) const {
    const Ref<Element> widget = BattleHooks::editor_figure(point);
    if (!widget) return;
    const Ref<Node> node = &widget->GetNode();
    Tweens::MoveLocal(node, Axis::Y, m_f_widget_delta_y, m_f_widget_duration)
        .SetRelative()
        .SetDelay(m_f_widget_delay)
        .OnCompleted([node] { node->SetActive(false); });
    Tweens::Fade(widget, 0, m_f_widget_alpha_duration).SetDelay(m_f_widget_alpha_delay).SetEase(m_f_widget_alpha_ease);
}

Routine PresenterMotionHandleBase::CoCharAppearMotion(Ref<MChar> view, NPoint point, bool plays_voice) {
    ++m_n_remain_appear_motions;
    if (plays_voice) PlayVoice(m_appear_motion_char_sound);
    PlayEffectAt(BattleEffect::APPEAR, *view, APPEAR_EFFECT_SECONDS);
    // The effect gets a head start, and covers the moment at which the figure becomes visible.
    co_await Wait::Seconds(m_f_appear_char_delay);

    MMapMgr::inst()->UpdateTileState(MMapMgr::StageTileEffectState::APPEAR, point);
    view->GetNode().SetActive(true);
    // A figure without the clip simply stands there and counts itself out at once, without a wait
    // or a change of queue.
    if (view->HasAnimationClip(ANIM_TYPE::appear)) {
        view->ChangeRenderQueue(APPEARING_QUEUE);
        view->AnimatePlayWithSwitch(ANIM_TYPE::appear, true);
        co_await Wait::Seconds(view->GetAnimationLength(ANIM_TYPE::appear));
        view->ChangeRenderQueue(STANDING_QUEUE);
    }
    --m_n_remain_appear_motions;
}

Routine PresenterMotionHandleBase::CoAwakenSkillMotion() {
    // The bars are shown before the early return, because every start passes through here, with or
    // without awakened characters.
    BattleMgr::inst()->ToggleHpBarAll(true);
    const auto is_awakened = [](const BeChar* bchar) { return bchar->m_stat_arti_match > 0; };
    if (std::ranges::none_of(Caster().m_l_token_chars(), is_awakened)) co_return;
    const auto bars = BarsInTurnOrder();
    // All bars play at the same time, so the wait is that of the longest: lengths of 0.8 and 1.2
    // seconds give 1.2, not 2.
    float longest = 0;
    for (StagebattleHpWdgt* bar : bars) longest = std::max(longest, bar->PlayAwakenSkillMotion());
    co_await Wait::Seconds(longest);
    for (const StagebattleHpWdgt* bar : bars) bar->ToggleAwakenSkill(false);
}

Routine PresenterMotionHandleBase::CoRuneSkillMotion() const {
    const auto bars = BarsInTurnOrder();
    bool shows_any = false;
    for (const StagebattleHpWdgt* bar : bars) {
        if (RecordOf(*bar->Target()).m_rune_category == GameData::RuneCategory::NONE) continue;
        bar->ToggleRuneSkill(true);
        shows_any = true;
    }
    // The delay is spent only if some bar shows a rune, so a battle without runes goes on at once.
    if (shows_any) co_await Wait::Seconds(m_f_rune_motion_delay);
    for (const StagebattleHpWdgt* bar : bars) bar->ToggleRuneSkill(false);
}

Routine PresenterMotionHandleBase::CoBirthAppearMotion() {
    co_await Wait::EndOfFrame();
    for (const auto& desc : Caster().Rule().m_l_birth_appear_skill_desc) {
        for (const MAlteredStatusDesc& note : desc->m_l_altered_status) {
            // A target may no longer be in the battle; its note is then skipped, and the others
            // are still shown.
            BeChar* bchar = Caster().GetBeCharInBattle(note.m_dst_inst_id);
            if (bchar) OnUpdateAlteredStatusEffect(*bchar, note.m_type);
        }
        for (const MExtraDesc& extra : desc->m_l_extra_desc) ShowExtraValue(extra);
    }
    co_await Wait::Seconds(BIRTH_SKILL_SECONDS);
}
