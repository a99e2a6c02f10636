/*
 * Draws one portrait for each ally and turns a tap into a reservation of that ally's active skill.
 * Init remembers where each thumbnail stands, and UpdateView lays the row out for a battle. After
 * that the engine's skills are drawn into the slot of their owner, slot and index in the allies'
 * list being the same number. Between calls the row keeps only which slot is raised, the tweens
 * that move it, and whether each slot takes orders.
 */
#include "battle/view/fight/portrait_row.h"

#include "battle/view/battle_mgr.h"
#include "data/local_game_data.h"
#include "features/common/skill_text.h"
#include "platform/tween/node_tween.h"
#include "platform/tween/tweens.h"
#include "state/game_states.h"
#include "ui/screen.h"

REGISTER_COMPONENT(PortraitRow);

namespace {

constexpr UiText NO_TARGET{1579};
constexpr UiText NOT_ENOUGH_MANA{2500};
constexpr UiText COOLING_DOWN{2518};

// The skill of the living ally in a slot, or null.
BeASkillBase* SkillOfSlot(int slot) {
    const auto& allies = Caster().m_l_allies();
    // The range is checked before the list is read, because the number may come from a map tile as
    // well as from a portrait.
    if (slot < 0 || slot >= std::ssize(allies) || allies[slot]->isCompletelyDead()) return nullptr;
    for (BeASkillBase* skill : Caster().m_l_ally_active_skills()) {
        if (skill->m_src == allies[slot]) return skill;
    }
    return nullptr;
}

bool TakesOrders() {
    const GameStates& states = GameStates::Get();
    // A tutorial blocks orders until it enables active skills itself.
    if (states.IsTutorialPlaying() && !states.m_b_enable_active_skill) return false;
    return Caster().m_be_phase() == BE_PHASE::ING && !Caster().m_b_is_auto_battle();
}

}  // namespace

void PortraitRow::UpdateView() {
    // Both moves must end before the places are set below, or a running one would carry its
    // thumbnail away again.
    m_tw_turnorder_up.Kill();
    m_tw_turnorder_down.Kill();
    m_raised = NOBODY;
    const auto& allies = Caster().m_l_allies();
    const int count = static_cast<int>(std::min<size_t>(allies.size(), m_thumbs.size()));
    ShowFirst(m_thumbs, count);
    for (int slot = 0; slot < count; ++slot) {
        const int skill_id = Tables().GetCharAllyData(allies[slot]->m_n_db_id)->arr_skill_ids.front();
        SkillThumb& thumb = *m_thumbs[slot];
        thumb.GetNode().SetLocalPosition(m_slots[slot].place);
        thumb.ShowOwner(RecordOf(*allies[slot]), skill_id != 0 ? SkillCost(skill_id) : 0);
        thumb.ShowDeath(false);
        thumb.ShowState({});
        m_slots[slot].takes_orders = true;
    }
    Align(count);
}

void PortraitRow::UpdateActiveStates() {
    for (const BeASkillBase* skill : Caster().m_l_ally_active_skills()) Draw(*skill);
    SkillThumb::KeepInStep(m_thumbs);
}

void PortraitRow::UpdateActiveSkill(const BeASkillBase& skill) {
    Draw(skill);
    SkillThumb::KeepInStep(m_thumbs);
}

void PortraitRow::UpdateSkillCoolTime() {
    for (const BeASkillBase* skill : Caster().m_l_ally_active_skills()) {
        const int slot = SlotOf(*skill->m_src);
        // While this is false a tap is dropped without a toast. The next Draw sets it again for a
        // living ally, even if the skill still cools down.
        if (slot != NOBODY) m_slots[slot].takes_orders = !skill->inCoolTime || skill->m_src->isCompletelyDead();
    }
}

void PortraitRow::ToggleTurnOrder(const BeChar* next) {
    const int slot = next ? SlotOf(*next) : NOBODY;
    if (slot == m_raised) return;
    m_tw_turnorder_up.Kill();
    // Lower finds its thumbnail through m_raised, so it has to run before the new slot is stored.
    if (m_raised != NOBODY) Lower();
    m_raised = slot;
    if (slot == NOBODY) return;
    // The height counts from the stored place and not from where the node is now, so repeated
    // raising does not add up. With the default of 50, a place at y 20 rises to 70.
    const float height = m_slots[slot].place.y + m_f_up_move_delta_y;
    m_tw_turnorder_up = Tweens::MoveLocal(&m_thumbs[slot]->GetNode(), Axis::Y, height, m_f_move_duration);
    m_tw_turnorder_up.SetEase(Ease::BounceOut);
}

void PortraitRow::OnClickActiveSkill(int slot) const {
    BeASkillBase* skill = SkillOfSlot(slot);
    // A blocked slot, a reserved skill and a missing target end the order silently; cooldown,
    // missing mana and a skill that cannot be emitted give a toast.
    if (!skill || slot >= std::ssize(m_slots) || !m_slots[slot].takes_orders || !TakesOrders()) return;
    if (skill->inCoolTime) return void(Toast(COOLING_DOWN));
    if (skill->m_b_is_reserved) return;
    if (!skill->IsManaEnough()) return void(Toast(NOT_ENOUGH_MANA));

    BeChar* target = Caster().Rule().FindMainTargetForActiveSkill(*skill);
    if (!target) return;
    // The target is stored on the skill before IsEmittable is asked, and stays there for the
    // reservation.
    skill->UpdateMainTargetChar(*target);
    if (!skill->IsEmittable()) return void(Toast(NO_TARGET));
    Caster().ReserveActiveSkill(BE_CHAR_SIDE::ALLY, skill->m_n_inst_id);
}

void PortraitRow::Init() {
    for (const SkillThumb* thumb : m_thumbs) m_slots.push_back({thumb->GetNode().LocalPosition()});
}

// The slide keeps the row in the middle too.
void PortraitRow::Align(int ally_count) const {
    // The distance between slots 1 and 2 stands for all, so the row needs at least three
    // thumbnails. Five slots 100 apart with three allies give (5 - 3) * 100 / 2 = 100, half the
    // width of the empty slots.
    const float spacing = m_slots[2].place.x - m_slots[1].place.x;
    m_slide->from.x = m_slide->to.x = (std::ssize(m_slots) - ally_count) * spacing / 2;
    GetNode().SetLocalPosition(m_slide->from);
}

void PortraitRow::Draw(const BeASkillBase& skill) {
    const int slot = SlotOf(*skill.m_src);
    if (slot == NOBODY) return;
    const bool lives = !skill.m_src->isCompletelyDead();
    m_slots[slot].takes_orders = lives;
    m_thumbs[slot]->ShowDeath(!lives);
    // Only the playing mark is independent of the owner's life; a dead ally shows none of the
    // other three.
    m_thumbs[slot]->ShowState({
        .is_cooling = lives && skill.inCoolTime,
        .is_ready = lives && !skill.m_b_is_reserved && !skill.inCoolTime && skill.IsManaEnough(),
        .is_reserved = lives && skill.m_b_is_reserved,
        .is_playing = skill.m_b_is_motion_playing,
    });
}

void PortraitRow::Lower() {
    m_tw_turnorder_down.Kill(true);
    m_tw_turnorder_down = Tweens::MoveLocal(&m_thumbs[m_raised]->GetNode(), m_slots[m_raised].place, m_f_move_duration);
    m_tw_turnorder_down.SetEase(Ease::BounceOut);
}

// Gives NOBODY for a character that is not in the allies' list, and for an ally beyond the last
// slot.
int PortraitRow::SlotOf(const BeChar& ally) const {
    const auto& allies = Caster().m_l_allies();
    const auto slot = std::ranges::find(allies, &ally) - allies.begin();
    return slot < std::ssize(allies) && slot < std::ssize(m_slots) ? static_cast<int>(slot) : NOBODY;
}

void PortraitRow::OnHoldPress_hdb_skill(int slot) {
    // The listeners run for every held portrait, even one whose ally is dead and so has no
    // tooltip.
    on_held.Run(slot);
    const BeASkillBase* skill = SkillOfSlot(slot);
    if (skill && Caster().m_be_phase() != BE_PHASE::FINISH) m_thumbs[slot]->ShowTooltip(*skill);
}
