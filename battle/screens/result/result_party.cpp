/*
 * Lists the party after a battle by damage dealt, with the share and the experience of each
 * member. ResultParty adds up the damage first and gives the total to every ResultMember that it
 * fills, which works out its own share from it. PlayExpMotion then moves the bars that UpdateView
 * has set.
 */
#include "battle/screens/result/result_party.h"

#include <algorithm>

#include "battle/view/battle_mgr.h"
#include "data/local_game_data.h"
#include "features/common/member_exp.h"
#include "platform/controls/slider.h"
#include "state/remote_save_data.h"
#include "ui/pictures.h"
#include "ui/screen.h"

REGISTER_COMPONENT(ResultMember);
REGISTER_COMPONENT(ResultParty);

using protos::CharacterExpUpVerbose;

void ResultMember::UpdateView(const BeChar& member, int64_t party_damage, ExpList gains) {
    ShowFace(RecordOf(member));
    // A member without damage gets 0 with no division, so a party that has dealt none doesn't
    // divide by zero. 250 of 1000 gives 0.25, which the label shows as 25.
    const double share = member.totalDamage < 1 ? 0 : static_cast<double>(member.totalDamage) / party_damage;
    m_damage->SetValue(static_cast<float>(share));
    SetText(m_damage_share, Text::Fill("({0:#0}%)", share * 100));

    SetShown(m_level_up, false);
    SetShown(m_exp, gains.has_value());
    if (gains) ShowExp(member, *gains);
}

void ResultMember::PlayExpMotion() {
    m_exp->PlayExpMotion(m_level_up);
}

void ResultMember::ShowFace(const BCharOpenParam& record) const {
    const GameData::JoCharAllyMasterRow& row = *Tables().GetCharAllyData(record.m_n_db_id);
    SetAtlasToSpriteForChar(*m_face, GameData::SpriteType::CHAR_THUMB, record.m_n_db_id, record.m_n_applied_skin_id);
    UpdateRarity(*m_frame, row.rarity);
    UpdateClassSprite(*m_class, row.class_type);
    UpdateStarSprite(*m_stars, row.rarity, record.m_n_star);
}

void ResultMember::ShowExp(const BeChar& member, std::span<const CharacterExpUpVerbose> gains) {
    const int64_t id = RecordOf(member).m_n_inst_id;
    const GameData::Rarity rarity = Tables().GetCharRarity(member.m_n_db_id);
    // A character outside the roster has no record of its experience, so the sum that its level
    // stands for is used instead.
    const CharRef owned = Player().roster.Find(id);
    ExpGain gain{.rarity = rarity,
                 .star = member.m_stat_star,
                 .level = member.m_stat_lv,
                 .exp = owned ? owned->m_n_exp : Tables().GetCharAccumulateExp(member.m_stat_lv, rarity)};
    gain.Take(gains, id);
    m_exp->UpdateView(gain);
}

void ResultParty::UpdateView(ExpList gains) const {
    // The label speaks for the whole party with the first entry's numbers. An empty list falls
    // back to a default entry, while a missing list leaves the text empty.
    const CharacterExpUpVerbose first = gains && !gains->empty() ? gains->front() : CharacterExpUpVerbose();
    ShowText(m_exp, gains ? Text::Fill("EXP : {0} (+ {1})", first.base, first.bonus) : "");

    // Only this copy of the pointers is sorted, so the battle's own order stays as it is.
    std::vector<const BeChar*> allies(Caster().m_l_allies().begin(), Caster().m_l_allies().end());
    std::ranges::stable_sort(allies, [](const BeChar* a, const BeChar* b) { return a->totalDamage > b->totalDamage; });
    int64_t damage = 0;
    // Allies beyond the last place count too, so the shares on screen can add up to less than 100.
    for (const BeChar* ally : allies) damage += ally->totalDamage;
    ShowFirst(m_members, static_cast<int>(allies.size()));
    for (size_t i = 0; i < std::min(allies.size(), m_members.size()); ++i)
        m_members[i]->UpdateView(*allies[i], damage, gains);
}

void ResultParty::PlayExpMotion() const {
    for (ResultMember* member : m_members) member->PlayExpMotion();
}
