/*
 * Draws the saved crusade party place by place, with each member's health taken from the run's
 * record by instance id. CrusadeMembers gives a place its member, or null, and then the card's
 * effect. The place remembers between these two calls whether its member lives, so the effect has
 * to come second.
 */
#include "features/crusade/crusade_members.h"

#include "platform/controls/slider.h"
#include "state/modes/crusade_health.h"
#include "state/remote_save_data.h"
#include "ui/screen.h"
#include "ui/widgets/thumb_basic_wdgt.h"

REGISTER_COMPONENT(CrusadeMember);
REGISTER_COMPONENT(CrusadeMembers);

namespace {

// Whom the run doesn't list is unhurt.
float ShareOfHealth(const CharInfo& member) {
    return HealthOf(member.m_n_inst_id, OrEmpty(Player().m_crusade.m_user.party).char_health).value_or(1);
}

}  // namespace

void CrusadeMember::UpdateView(const CharInfo* member) {
    // An empty place counts as not alive, which keeps the effects off it.
    m_is_alive = member && ShareOfHealth(*member) > 0;
    SetShown(m_thumb, member != nullptr);
    SetShown(m_health, member != nullptr);
    SetShown(m_death, member && !m_is_alive);
    if (!member) return;
    m_thumb->UpdateViewForChar(*member);
    m_health->SetValue(ShareOfHealth(*member));
}

void CrusadeMember::ShowEffect(CrusadeCardKind kind) const {
    SetShown(m_heal, m_is_alive && kind == CrusadeCardKind::Heal);
    SetShown(m_mana, m_is_alive && kind == CrusadeCardKind::Mana);
    SetShown(m_fiend, m_is_alive && kind == CrusadeCardKind::EncounterFiend);
}

void CrusadeMembers::UpdateView(CrusadeCardKind effect) const {
    const std::vector<CharRef> members = Player().parties.GetPartyInfo(PartyType::CRUSADE).Members();
    SetShown(m_nobody, members.empty());
    for (size_t i = 0; i < m_places.size(); ++i) {
        // With 5 members and 7 places, places 5 and 6 get null and are cleared.
        m_places[i]->UpdateView(i < members.size() ? &*members[i] : nullptr);
        m_places[i]->ShowEffect(effect);
    }
}
