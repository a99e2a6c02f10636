/*
 * Draws one figure of a formation grid and plays its motions. UpdateView keeps the look and fills
 * either the card or the raid boss; UpdateState works apart from it, ending the old state's motion
 * before it marks and starts the new one. Landing locks the state until its tween reports the end,
 * and OnLanded then goes on to SELECTED. Touches are only handed on to the public handler lists.
 */
#include "features/common/char_partyedit_wdgt.h"

#include "data/local_game_data.h"
#include "platform/controls/event_trigger.h"
#include "platform/controls/slider.h"
#include "platform/input/hit_area.h"
#include "platform/tween/node_tween.h"
#include "platform/tween/tweens.h"
#include "platform/widgets/bounds.h"
#include "ui/game_texts.h"
#include "ui/pictures.h"
#include "ui/screen.h"
#include "ui/tooltip.h"

REGISTER_COMPONENT(CharPartyeditWdgt);

namespace {

using Form = TokenLook::Form;
using GameData::ClassType;
using GameData::SpriteType;

constexpr float BOSS_SCALE = 1.2f;
constexpr float DIMMED_ALPHA = 0.4f;
constexpr float MARK_MARGIN = 6;
// A band ends this far inside the mark.
constexpr float BAND_INSET = 10;

}  // namespace

void CharPartyeditWdgt::Init() {
    // Every trigger below the node feeds the same four lists, so the host needn't know which part
    // was touched.
    for (EventTrigger* finger : GetNode().GetAllBelow<EventTrigger>()) {
        finger->on_press.Add(this, [this] { on_press.Run(); });
        finger->on_release.Add(this, [this] { on_release.Run(); });
        finger->on_click.Add(this, [this] { on_click.Run(); });
        finger->on_drag_start.Add(this, [this] { on_drag_start.Run(); });
    }
    m_landing->on_finished.Add(this, &CharPartyeditWdgt::OnLanded);
}

void CharPartyeditWdgt::OnDisableProcess() {
    // The motion is looked up by the current state, so it must stop before the state is cleared.
    // The state is set directly because UpdateState would refuse to leave LANDING.
    StopMotion();
    m_cur_state = State::NONE;
    ShowMark();
}

void CharPartyeditWdgt::UpdateView(const TokenLook& look) {
    m_look = look;
    const bool is_raid_boss = look.form == Form::RAID_BOSS;
    SetShown(m_card, !is_raid_boss);
    SetShown(m_raid_boss, is_raid_boss);
    is_raid_boss ? SetAtlasToSpriteForBoss(*m_raid_face, SpriteType::BOSS_OBJ, look.char_no) : ShowCard();
    ShowBadge();
    // All widgets of a figure share one depth: row 0 gets GRID_ROWS and each row behind it one
    // less.
    for (Widget* widget : GetNode().GetAllBelow<Widget>()) widget->SetDepth(GRID_ROWS - look.row);

    SetShown(this, true);
    // The touch area and the mark follow whichever body is shown; the mark reaches 6 units past it
    // on each side.
    Node* body = is_raid_boss ? m_raid_boss : m_card;
    m_touch_area->SetAnchor(body);
    m_mark->SetAnchor(body, {-MARK_MARGIN, -MARK_MARGIN, MARK_MARGIN, MARK_MARGIN});
}

void CharPartyeditWdgt::ShowCard() {
    const bool is_known = !m_look.is_hidden;
    m_card->SetLocalScale(Vec3::All(m_look.form == Form::STAGE_BOSS ? BOSS_SCALE : 1));
    SetShown(m_boss_mark, m_look.form == Form::STAGE_BOSS);
    // A hidden opponent gets the frame of rarity N, so the frame doesn't give away the real
    // rarity.
    for (Sprite* sprite : {m_frame, m_arrow}) UpdateRarity(*sprite, is_known ? m_look.rarity : GameData::Rarity::N);
    SetShown(m_question, !is_known);
    SetShown(m_face, is_known);
    SetShown(m_battle_types, is_known);
    SetShown(m_another, is_known && CheckAnotherSkin(m_look.skin_id));
    SetShown(m_health, is_known && m_look.health);
    if (!is_known) return;

    SetAtlasToSpriteForChar(*m_face, SpriteType::CHAR_THUMB, m_look.char_no, m_look.skin_id);
    UpdateCharBattleTypeSprite(*m_battle_type_icons[0], *m_battle_type_icons[1], m_look.char_no, false);
    // Overrides the line above that showed the group: it stays only if the update has left the
    // first icon on.
    SetShown(m_battle_types, m_battle_type_icons[0]->GetNode().IsActiveSelf());
    m_health->SetValue(m_look.health.value_or(1));
}

void CharPartyeditWdgt::ShowBadge() {
    SetShown(m_badge, m_look.attack_order.has_value());
    if (!m_look.attack_order) return;
    // Places count from 0 but are shown from 1: 0 gives "1", 2 gives "3", and anything negative
    // "?".
    SetText(m_order, *m_look.attack_order < 0 ? "?" : std::to_string(*m_look.attack_order + 1));
    if (m_look.class_type == ClassType::DEALER) m_badge->SetColor(m_dealer_color);
    if (m_look.class_type == ClassType::TANKER) m_badge->SetColor(m_tanker_color);
    if (m_look.class_type == ClassType::SUPPORTER) m_badge->SetColor(m_supporter_color);
}

void CharPartyeditWdgt::Close() {
    // Tweens go first, or one still running could write over the scale and alpha that are restored
    // below.
    Tweens::KillOn(&GetNode());
    Tweens::KillOn(uiWidget());
    SetShown(this, false);
    GetNode().SetLocalScale(Vec3::All(1));
    uiWidget()->SetAlpha(1);
    SetDimmed(false);
    SetTouchable(true);
}

void CharPartyeditWdgt::UpdateState(State state, GameData::CharBattleType blocked_by) {
    // Asking for the current state again changes nothing, so its motion doesn't start over.
    if (state == m_cur_state || m_cur_state == State::LANDING) return;
    StopMotion();
    m_cur_state = state;
    ShowMark();
    // Comes after StopMotion, which hides this label.
    if (state == State::FOCUS_ENEMY_BLOCKED_TARGET) ShowText(m_block, GetBattleTypeLocale(blocked_by, false));

    NodeTween* motion = MotionOf(state);
    PlayTween(motion, true);
    // Smoke belongs to arriving, so only the entrance and landing tweens bring it; BATCHED does
    // too, as it shares the landing tween. States without a motion also leave here.
    if (motion != m_entrance && motion != m_landing) return;
    SetShown(m_smoke, true);
    for (NodeTween* puff : m_smoke->GetAll<NodeTween>()) puff->Replay();
}

NodeTween* CharPartyeditWdgt::MotionOf(State state) const {
    switch (state) {
        case State::ENTRANCE: return m_entrance;
        case State::BATCHED:
        case State::LANDING: return m_landing;
        case State::SELECTED: return m_selected;
        case State::FOCUS_ENEMY_TARGET: return m_attacked;
        case State::FOCUS_ENEMY_BLOCKED_TARGET: return m_blocking;
        default: return nullptr;
    }
}

void CharPartyeditWdgt::StopMotion() {
    if (NodeTween* motion = MotionOf(m_cur_state)) {
        // A motion that plays once is taken to its end, so the figure rests in the final pose.
        // Others, which have no final pose, go back to their start.
        motion->style == TweenStyle::Once ? motion->StopAtEnd() : motion->StopAtStart();
    }
    SetShown(m_smoke, false);
    SetShown(m_block, false);
}

void CharPartyeditWdgt::ShowMark() {
    const bool is_friendly = m_cur_state == State::FOCUS_MAIN_ALLY || m_cur_state == State::FOCUS_ALLY_TARGET;
    SetShown(m_mark, IsInFocus() || m_cur_state == State::SELECTED);
    // Out of focus the mark takes the selection colour. In focus, FOCUS_MAIN has the enemy colour,
    // like the two enemy targets.
    m_mark->SetColor(!IsInFocus() ? m_selected_color : is_friendly ? m_ally_color : m_enemy_color);
}

void CharPartyeditWdgt::OnLanded() {
    // The same tween also plays for BATCHED, and its end must not select the figure then.
    if (m_cur_state != State::LANDING) return;
    // UpdateState turns down every change while the state is LANDING, so the lock is lifted first.
    m_cur_state = State::NONE;
    UpdateState(State::SELECTED);
}

void CharPartyeditWdgt::SetTouchable(bool touchable) {
    for (HitArea* area : GetNode().GetAllBelow<HitArea>()) area->SetEnabled(touchable);
}

void CharPartyeditWdgt::SetDimmed(bool dimmed) {
    // This alpha is the pack's own, apart from that of the whole widget, which is why Close
    // restores both.
    m_pack->SetAlpha(dimmed ? DIMMED_ALPHA : 1);
}

void CharPartyeditWdgt::ShowOnlyBadge() {
    SetShown(m_card, false);
}

Rect CharPartyeditWdgt::FrameInWorld() const {
    const Node& body = m_look.form == Form::RAID_BOSS ? *m_raid_boss : *m_card;
    const Rect area = body.Get<Widget>()->LocalRect();
    // Both sides lose the inset and the middle stays: a body 100 wide gives a frame 80 wide, at
    // full height. Only then is it mapped, so the inset scales with the figure.
    return Bounds::Mapped(Rect::Around(area.Center(), {area.width - 2 * BAND_INSET, area.height}), body.ToWorld());
}

void CharPartyeditWdgt::OnHoldPress_hdb_battle_type() {
    // A number without a row in the ally table brings no tooltip.
    const auto* row = Tables().GetCharAllyData(m_look.char_no);
    if (row) ShowTooltipCharBattleType(*m_card, row->battle_type1, row->battle_type2);
}

void CharPartyeditWdgt::OnHoldRelease_hdb_battle_type() {
    HideTooltip();
}
