// How a view shows the statuses of its character.
#include <algorithm>
#include <ranges>

#include "battle/engine/be_char.h"
#include "battle/view/battle_mgr.h"
#include "battle/view/figure/m_char.h"
#include "battle/view/figure/material_mgr.h"
#include "battle/view/m_skill_mgr.h"
#include "battle/view/overlay/stagebattle_hp_wdgt.h"
#include "core/effects/effect_mgr.h"
#include "data/local_game_data.h"
#include "state/present.h"

using BattleEngine::AlteredStatusCategory;
using BattleEngine::AlteredStatusType;
using BattleEngine::BeChar;
using GameData::JoAlteredStatusRow;
using MotionSlot = GameData::AlteredStatusMotionSlot;

namespace {

// The keys of BODY's records lie beyond those of the slots.
int KeyOf(MotionSlot slot, AlteredStatusCategory category) {
    // If MAX were 5, the slots would keep keys 0 to 4, and BODY with a category numbered 2 would
    // get (2 + 1) * 5 = 15. The added 1 keeps category 0 from landing on key 0, which belongs to a
    // slot.
    return slot == MotionSlot::BODY ? (NumberOf(category) + 1) * NumberOf(MotionSlot::MAX) : NumberOf(slot);
}

bool ShowsOnFigure(MotionSlot slot) {
    // Statuses for the remaining slots are only recorded, and so show through the icons of the HP
    // bar alone.
    return slot == MotionSlot::HEAD || slot == MotionSlot::BODY || slot == MotionSlot::FOOT;
}

// These two change the figure's look, and have no effect object.
bool ChangesMaterial(AlteredStatusType type) {
    return type == AlteredStatusType::PETRIFICATION || type == AlteredStatusType::HIDE;
}

bool WearsMaterial(const MChar::AddedAlteredStatus& record) {
    return ShowsOnFigure(record.m_motion_slot) && ChangesMaterial(record.m_type);
}

// The most important of a character's statuses for one record; of equal ones the newest. Null when it has none.
const JoAlteredStatusRow* BestRowFor(const BeChar& bchar, const MChar::AddedAlteredStatus& record) {
    const JoAlteredStatusRow* best = nullptr;
    for (const BattleEngine::AlteredStatus* status : bchar.m_l_altered_status) {
        const JoAlteredStatusRow* row = Tables().GetAlteredStatusData(status->m_type);
        // Keys are compared instead of slots, so that BODY's statuses compete only within their
        // category.
        if (!row || KeyOf(row->motion_slot, row->category_2) != KeyOf(record.m_motion_slot, record.m_category))
            continue;
        // With priorities 3, 1 and 1 in the list, the third status wins: the smaller number beats
        // 3, and the equal one replaces its forerunner.
        if (!best || row->priority <= best->priority) best = row;
    }
    return best;
}

}  // namespace

void MChar::AddAlteredStatusEffects(const JoAlteredStatusRow& row) {
    AddedAlteredStatus& record = GetAddedAlteredStatus(row.motion_slot, row.category_2);
    // An equal priority replaces what shows, as the later status wins a tie. An empty record holds
    // 10000 and so takes every priority up to that.
    if (record.m_n_priority >= row.priority) Show(row, record);
}

void MChar::ShowHeldStatuses() {
    const BeChar* bchar = Caster().GetBeCharAnySide(m_n_bchar_inst_id);
    if (!bchar) return;
    for (const BattleEngine::AlteredStatus* status : bchar->m_l_altered_status) {
        const JoAlteredStatusRow* row = Tables().GetAlteredStatusData(status->m_type);
        // This call is made for its side effect: it creates the record if there is none. The
        // refresh below visits existing records only, and would miss a slot that hasn't been used
        // yet.
        if (row) GetAddedAlteredStatus(row->motion_slot, row->category_2);
    }
    RefreshAllAlteredStatusEffects();
}

void MChar::RefreshAllAlteredStatusEffects() {
    for (auto& [key, record] : m_d_altered_status_effects) RefreshAlteredStatusEffect(record);
}

void MChar::RefreshAlteredStatusEffect(AddedAlteredStatus& record) {
    const BeChar* bchar = Caster().GetBeCharAnySide(m_n_bchar_inst_id);
    // Without a character there is nothing to compare with, so the record stays as it is.
    if (!bchar) return;
    if (const JoAlteredStatusRow* best = BestRowFor(*bchar, record)) {
        Show(*best, record);
    } else {
        DestoryAlteredStatusEffect(record);
    }
}

void MChar::DestroyAllAlteredStatusEffects() {
    // Records are emptied but stay in the map, so it is not changed while it is walked.
    for (auto& [key, record] : m_d_altered_status_effects) DestoryAlteredStatusEffect(record);
}

bool MChar::ShowsStatus(bool is_debuff) const {
    return std::ranges::any_of(std::views::values(m_d_altered_status_effects), [is_debuff](const auto& record) {
        // An emptied record keeps its category, so the category alone doesn't prove that a status
        // shows.
        return record.m_type != AlteredStatusType::NONE && IsDebuffMotion(record.m_category) == is_debuff;
    });
}

void MChar::UpdateStatusIcons() const {
    StagebattleHpWdgt* bar = BattleMgr::inst()->GetHpWidget(m_n_bchar_inst_id);
    if (!bar) return;
    bar->ToggleBuffIcon(ShowsStatus(false));
    bar->ToggleDebuffIcon(ShowsStatus(true));
}

MChar::AddedAlteredStatus& MChar::GetAddedAlteredStatus(MotionSlot motion_slot, AlteredStatusCategory category) {
    const AddedAlteredStatus empty{.m_motion_slot = motion_slot, .m_category = category};
    // An existing record is left untouched, and the empty one is used just for a new key.
    // References into a std::map survive later insertions, so callers may hold on to the record.
    return m_d_altered_status_effects.try_emplace(KeyOf(motion_slot, category), empty).first->second;
}

Node& MChar::GetAsMotionDummyTf(MotionSlot slotType) const {
    using Dummy = GameData::CharDummyType;
    // Every slot other than HEAD and BODY falls back to the foot.
    return GetDummyTf(slotType == MotionSlot::HEAD   ? Dummy::HEAD
                      : slotType == MotionSlot::BODY ? Dummy::BODY
                                                     : Dummy::FOOT);
}

bool MChar::IsDebuffMotion(AlteredStatusCategory category) {
    using enum AlteredStatusCategory;
    // Categories are bit flags, so one that combines several counts as bad as soon as it has one
    // of these four.
    return (category & (MEZ | DEBUFF | DOT | BAD_BAN)) != NONE;
}

void MChar::Show(const JoAlteredStatusRow& row, AddedAlteredStatus& record) {
    // The same type again changes nothing, which keeps a running effect from starting over.
    if (record.m_type == row.type) return;
    // The figure is changed before the record, because ShowOnFigure compares the new type with the
    // one still recorded. The icons come last, as they are worked out from the records.
    if (ShowsOnFigure(row.motion_slot)) ShowOnFigure(row, record);
    record.m_n_priority = row.priority;
    record.m_type = row.type;
    record.m_category = row.category_2;
    UpdateStatusIcons();
}

void MChar::ShowOnFigure(const JoAlteredStatusRow& row, AddedAlteredStatus& record) {
    // What the record showed must go now, as it will be cleared by its new type.
    if (record.m_type != AlteredStatusType::NONE && ChangesMaterial(record.m_type) != ChangesMaterial(row.type)) {
        DestoryAlteredStatusEffect(record);
    }
    // From one material status to the other, the new material simply replaces the old. From one
    // effect to another, the exchange happens in AddAlteredStatusEffectObject.
    if (ChangesMaterial(row.type)) return WearMaterialOf(row.type);
    AddAlteredStatusEffectObject(row.eff_loop_prf_name, record);
}

void MChar::WearMaterialOf(AlteredStatusType type) {
    const BeChar* bchar = Caster().GetBeCharAnySide(m_n_bchar_inst_id);
    // The character itself is asked, so a record that has outlived its status leads back to the
    // normal look.
    if (!bchar || !bchar->ExistsAlteredStatus(type)) return MaterialMgr::inst()->Reset(*this);
    using MatType = MaterialMgr::MatType;
    MaterialMgr::inst()->ChangeTo(*this, type == AlteredStatusType::HIDE ? MatType::Hide : MatType::Stone);
}

void MChar::AddAlteredStatusEffectObject(const std::string& effName, AddedAlteredStatus& record) {
    if (effName.empty() || !MSkillMgr::inst()->m_b_enable_altered_status_sound) return;
    if (record.m_go_effect) {
        // Two types may share one looping effect, which then runs on without a break.
        if (record.m_go_effect->Name() == effName) return;
        // This also clears the record's type and priority, which Show fills in again afterwards.
        // The slot survives, and is needed on the next line.
        DestoryAlteredStatusEffect(record);
    }
    Node& dummy = GetAsMotionDummyTf(record.m_motion_slot);
    record.m_go_effect = Kiln::EffectMgr::inst()->PlayEffectUseFollow(effName, {}, &dummy, 0, &GetNode());
}

void MChar::DestoryAlteredStatusEffect(AddedAlteredStatus& record) {
    // This test needs the old type, so it comes before the record is cleared below.
    if (WearsMaterial(record)) {
        MaterialMgr::inst()->Reset(*this);
        // It may be hidden and petrified at once.
        for (const auto& [key, other] : m_d_altered_status_effects) {
            // The record being emptied still holds its type at this point and must be left out, or
            // its own material would be put on again. If several others remain, the one with the
            // highest key is worn last and stays.
            if (&other != &record && WearsMaterial(other)) WearMaterialOf(other.m_type);
        }
    }
    // An effect with a duration of its own may have gone back to the pool, and serve another by now.
    const Ref<Node> effect = std::exchange(record.m_go_effect, nullptr);
    // Only an effect that still hangs under this figure is its own to destroy.
    if (effect && effect->IsWithin(&GetNode())) Kiln::EffectMgr::inst()->DestroyEffect(effect);
    // Slot and category stay, because RefreshAlteredStatusEffect needs them to find the record's
    // next status.
    record.m_n_priority = AddedAlteredStatus::EMPTY_PRIORITY;
    record.m_type = AlteredStatusType::NONE;
    UpdateStatusIcons();
}
