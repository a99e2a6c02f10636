#include "battle/screens/result/result_party.h"

#include <algorithm>

#include "base/sort.h"
#include "battle/view/battle_mgr.h"
#include "data/local_game_data.h"
#include "features/common/exp_bar.h"
#include "platform/controls/slider.h"
#include "state/remote_save_data.h"
#include "ui/color_preset.h"
#include "ui/game_colors.h"
#include "ui/game_texts.h"
#include "ui/pictures.h"
#include "ui/screen.h"

REGISTER_COMPONENT(ResultMember);
REGISTER_COMPONENT(ResultParty);

using protos::CharacterExpUpVerbose;

void ResultMember::UpdateView(const BeChar& member, int64_t party_damage, ExpList gains) {
    ShowFace(RecordOf(member));
    const double share = member.totalDamage < 1 ? 0 : static_cast<double>(member.totalDamage) / party_damage;
    m_damage->SetValue(static_cast<float>(share));
    SetText(m_damage_share, Text::Fill("({0:#0}%)", share * 100));

    m_level = m_level_after = member.m_stat_lv;
    SetShown(m_level_up, false);
    SetShown(m_exp_group, gains.has_value());
    if (gains) ShowExp(member, *gains);
}

void ResultMember::PlayExpMotion() {
    if (!m_exp_group->IsActive() || m_level >= m_max_level) return;
    if (!GainsLevel()) return void(ExpBar::Move(*m_exp, m_exp->Value(), m_share_after));
    ExpBar::Wrap(*m_exp, m_share_after, [this] {
        ShowLevel(m_level_after);
        SetShown(m_level_up, true);
    });
}

void ResultMember::ShowFace(const BCharOpenParam& record) const {
    const GameData::JoCharAllyMasterRow& row = *Tables().GetCharAllyData(record.m_n_db_id);
    SetAtlasToSpriteForChar(*m_face, GameData::SpriteType::CHAR_THUMB, record.m_n_db_id, record.m_n_applied_skin_id);
    UpdateRarity(*m_frame, row.rarity);
    UpdateClassSprite(*m_class, row.class_type);
    UpdateStarSprite(*m_stars, row.rarity, record.m_n_star);
}

// The bar counts back from what the member has now. One that is not in the list has gained nothing.
void ResultMember::ShowExp(const BeChar& member, std::span<const CharacterExpUpVerbose> gains) {
    m_max_level = Tables().GetCharMaxLvRow(member.m_stat_star).char_max_lv;
    ShowLevel(std::min(m_level, m_max_level));
    if (m_level >= m_max_level) return m_exp->SetValue(1);

    const int64_t id = RecordOf(member).m_n_inst_id;
    const auto gain = std::ranges::find(gains, id, [](const auto& entry) { return OrEmpty(entry.char_).id; });
    const GameData::Rarity rarity = Tables().GetCharRarity(member.m_n_db_id);
    const CharRef owned = Player().roster.Find(id);
    int exp_after = owned ? owned->m_n_exp : Tables().GetCharAccumulateExp(m_level, rarity);
    int gained = 0;
    if (gain != gains.end()) {
        exp_after = OrEmpty(gain->char_).exp;
        gained = WrapAdd(gain->base, gain->bonus);
        m_level_after = OrEmpty(gain->char_).level;
    }
    m_exp->SetValue(ExpBar::ShareOf(m_level, WrapSub(exp_after, gained), rarity));
    m_share_after = m_level_after >= m_max_level ? 1 : ExpBar::ShareOf(m_level_after, exp_after, rarity);
}

void ResultMember::ShowLevel(int level) const {
    const bool is_highest = level >= m_max_level;
    SetText(m_level_word, is_highest ? MAX_LEVEL_PREFIX : LEVEL_PREFIX);
    m_level_word->SetColor(is_highest ? ColorPreset::font_yellow : ColorPreset::font_white);
    SetText(m_own_level, level);
    SetText(m_level_limit, m_max_level);
    UpdateColorCountLabelLess(*m_own_level, level, m_max_level, m_level_bar);
}

void ResultParty::UpdateView(ExpList gains) const {
    const CharacterExpUpVerbose first = gains && !gains->empty() ? gains->front() : CharacterExpUpVerbose();
    ShowText(m_exp, gains ? Text::Fill("EXP : {0} (+ {1})", first.base, first.bonus) : "");

    std::vector<const BeChar*> allies(Caster().m_l_allies().begin(), Caster().m_l_allies().end());
    StableSort(allies, [](const BeChar* a, const BeChar* b) { return a->totalDamage > b->totalDamage; });
    int64_t damage = 0;
    for (const BeChar* ally : allies) damage += ally->totalDamage;
    ShowFirst(m_members, static_cast<int>(allies.size()));
    for (size_t i = 0; i < std::min(allies.size(), m_members.size()); ++i)
        m_members[i]->UpdateView(*allies[i], damage, gains);
}

void ResultParty::PlayExpMotion() const {
    for (ResultMember* member : m_members) member->PlayExpMotion();
}

bool ResultParty::HasLevelUp() const {
    return std::ranges::any_of(
        m_members, [](const auto& member) { return member->GetNode().IsActiveSelf() && member->GainsLevel(); });
}
