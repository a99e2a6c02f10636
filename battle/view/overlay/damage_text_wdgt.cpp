/*
 * Arranges one pooled text out of labels and sprites and keeps it over its target. Take hides the
 * parts and undoes what the last use left in position, scale and depth; then a ShowFor method
 * turns on the parts it needs. DamageTextMgr builds the entry and exit motions, and asks here for
 * the node to move, the widget to fade and the height to clear. Only the upward push is made here.
 * Free kills both tweens and gives the widget back.
 */
#include "battle/view/overlay/damage_text_wdgt.h"

#include <algorithm>

#include "battle/view/figure/m_char.h"
#include "data/local_game_data.h"
#include "platform/tween/tweens.h"
#include "ui/follow_target.h"
#include "ui/screen.h"

REGISTER_COMPONENT(DamageTextWdgt);

using BattleEngine::AlteredStatusCategory, BattleEngine::AlteredStatusType;
using BattleEngine::DAMAGE_TYPE, BattleEngine::EXTRA_TYPE, BattleEngine::MDamageDesc, BattleEngine::MExtraDesc;

namespace {

constexpr float NUMBER_HEIGHT = 66;
constexpr float CRITICAL_HEIGHT = 110;
constexpr float PUSH_SECONDS = 0.01f;
constexpr Vec3 WORDS_SCALE(2, 2.2f, 1);
// Texts begin over the head, so that the blow itself stays in sight; over a giant, only so high.
constexpr float OVER_THE_HEAD = 24;
constexpr float HIGHEST_HEAD = 172;

float HeightOver(const Node& target) {
    const MChar* figure = target.Get<MChar>();
    // A head at 150 gives 174, and one at 300 is capped, giving 172 + 24 = 196. A target that is
    // no MChar gets 0.
    return figure ? std::min(figure->HeadHeightInUnits(), HIGHEST_HEAD) + OVER_THE_HEAD : 0;
}

bool HasCaption(DAMAGE_TYPE type) {
    using enum DAMAGE_TYPE;
    return type == COUNTER || type == REFLECT || type == PROVOKE || type == LINK || type == DMG_SPREAD || type == HEAL;
}

std::string SymbolKeyOf(AlteredStatusType type, AlteredStatusCategory removed) {
    // The removed category counts only with NONE; a status without a table row gives an empty key.
    if (type != AlteredStatusType::NONE) {
        const auto* row = Tables().GetAlteredStatusData(type);
        return row ? row->dmg_text_symbol_key : "";
    }
    switch (removed) {
        case AlteredStatusCategory::GOOD_EFFECT: return "a10000";
        case AlteredStatusCategory::SHIELD: return "a10002";
        case AlteredStatusCategory::DOT: return "a10003";
        default: return "a10001";
    }
}

}  // namespace

void DamageTextWdgt::Take(Node* target, Vec3 spawn_position, int depth_delta) {
    m_is_taken = true;
    m_group->SetLocalPosition(spawn_position);
    m_group->SetLocalScale(Vec3::All(1));
    for (const auto& [part, depth] : m_parts) {
        SetShown(part, false);
        // Counted from the template's depth and not from the present one, so that reuse doesn't
        // pile up steps: a part at 5 with a step of 2 is at 7 each time.
        part->SetDepth(depth + depth_delta);
    }
    GetNode().Get<Kiln::UIFollowTarget>()->Follow(target, {0, HeightOver(*target), 0});
}

void DamageTextWdgt::Free() {
    // Both tweens end before the widget can be taken again, or they would go on moving its next
    // text.
    motion.Kill();
    m_root_move_tweener.Kill();
    m_is_taken = false;
    GetNode().SetActive(false);
}

float DamageTextWdgt::Height() const {
    // Right only once the text is filled, since Take hides the critical label.
    return m_critical->GetNode().IsActiveSelf() ? CRITICAL_HEIGHT : NUMBER_HEIGHT;
}

void DamageTextWdgt::ShowForBattleDamage(const MDamageDesc& damage) {
    ShowDamage(damage, m_scale_normal, damage.m_b_critical ? Ink::RED : Ink::WHITE);
}

void DamageTextWdgt::ShowForDotDamage(const MDamageDesc& damage) {
    // The red is for damage; ShowDamage makes a tick of healing green.
    ShowDamage(damage, m_scale_dot, Ink::RED);
}

void DamageTextWdgt::ShowForExtraMotion(const MExtraDesc& extra) {
    ShowMain(m_scale_normal);
    ShowNumber(*m_main, extra.m_n_value, Ink::GREEN);
    ShowText(m_caption, extra.m_type == EXTRA_TYPE::COMBOPOINT ? "COMBO" : "");
}

void DamageTextWdgt::ShowForAlteredStatus(AlteredStatusType type, AlteredStatusCategory category) {
    m_mark->SetSpriteName("text_" + SymbolKeyOf(type, category));
    // An earlier use may have faded the mark to 0, and Take doesn't reset alpha.
    m_mark->SetAlpha(1);
    for (const Sprite* sprite : {m_burst.Get(), m_mark.Get()}) {
        sprite->GetNode().SetLocalScale(Vec3::All(m_scale_alteredstatus));
        SetShown(sprite, true);
    }
}

// The digits' font has no letters.
void DamageTextWdgt::ShowForString(std::string_view text) {
    ShowMain(1);
    m_main->GetNode().SetLocalScale(WORDS_SCALE);
    // The main label stays shown though it is empty, since Fading returns it when there is no
    // mark.
    m_main->SetText("");
    ShowText(m_caption, text);
}

void DamageTextWdgt::RootMoveY(float step, int index) {
    // A push that is cut short still owes part of its way, which the new one adds. With a step of
    // 66, index 3 and half left, the way is 66 + 2 * 0.5 * 66 = 132. Index 1 moves by the bare
    // step.
    const float share_left = m_root_move_tweener.IsPlaying() ? 1 - m_root_move_tweener.CompletedShare() : 0;
    m_root_move_tweener.Kill();
    const float way = step + (index - 1) * share_left * step;
    m_root_move_tweener = Tweens::MoveLocal(m_group, Axis::Y, way, PUSH_SECONDS).SetRelative();
}

Widget* DamageTextWdgt::Fading() const {
    if (m_mark->GetNode().IsActiveSelf()) return m_mark;
    return m_main;
}

void DamageTextWdgt::Init() {
    // Read once, before Take shifts the depths, as the base for each later use.
    for (const Ref<Widget> part : m_group->GetAllBelow<Widget>()) m_parts.emplace_back(part, part->Depth());
}

void DamageTextWdgt::ShowDamage(const MDamageDesc& damage, float scale, Ink ink) {
    ShowMain(damage.m_b_critical ? scale * m_f_extra_scale_critical : scale);
    SetShown(m_critical, damage.m_b_critical);
    // The extra damage is shown apart: a total of 120 with 20 extra gives 100 and 20. A negative
    // extra counts as 0, so it can't raise the amount.
    const int extra = std::max(damage.m_n_extra_dmg, 0);
    const int amount = damage.m_n_total_dmg - extra;
    // Here the main number is what was absorbed, in white, and the amount moves to the second
    // label in red. The caption is GUARD whatever the type.
    if (damage.m_b_is_guarded || damage.m_n_absorb_dmg > 0) {
        ShowText(m_caption, "GUARD");
        ShowNumber(*m_main, damage.m_n_absorb_dmg, Ink::WHITE);
        ShowNumber(*m_second, amount, Ink::RED);
        return;
    }
    if (HasCaption(damage.m_type)) ShowText(m_caption, NameOf(damage.m_type));
    ShowNumber(*m_main, amount, damage.m_type == DAMAGE_TYPE::HEAL ? Ink::GREEN : ink);
    if (extra > 0) ShowNumber(*m_second, extra, Ink::RED);
}

void DamageTextWdgt::ShowMain(float scale) {
    // The label may still be at 0 from the fade of its last use.
    m_main->SetAlpha(1);
    m_main->GetNode().SetLocalScale(Vec3::All(scale));
    SetShown(m_main, true);
}

void DamageTextWdgt::ShowNumber(Label& label, int number, Ink ink) {
    std::string text;
    // A red 57 becomes "r5r7 " and a green one "g5g7 ", as each digit needs its own letter; a
    // white one stays "57".
    for (const char digit : std::to_string(number)) {
        if (ink != Ink::WHITE) text += ink == Ink::RED ? 'r' : 'g';
        text += digit;
    }
    if (ink != Ink::WHITE) text += ' ';
    ShowText(&label, text);
}
