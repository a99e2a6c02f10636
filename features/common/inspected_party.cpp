/*
 * Shows a party's members to choose from, and the runes that one of them wears. PartyThumbs
 * reports a chosen index through the caller's function. WornRunes keeps the runes it could read,
 * fills the sockets from them, counts the sets and turns the counts into effects. Its handlers
 * read those two kept lists later, so UpdateView has to come before them.
 */
#include "features/common/inspected_party.h"

#include <algorithm>
#include <map>

#include "features/common/rune_views.h"
#include "ui/game_texts.h"
#include "ui/screen.h"
#include "ui/tooltip.h"
#include "ui/widgets/thumb_basic_wdgt.h"

REGISTER_COMPONENT(PartyThumbs);
REGISTER_COMPONENT(WornRunes);

namespace {

// A part set gives the first effect. A full one gives the second, with the skill's description on
// a line below if the skill's id isn't 0.
std::string BonusText(const GameData::JoRuneSetRow& set, int pieces) {
    if (pieces < FULL_SET) return set.set_1_eff.ToString();
    if (set.set_2_skill_id == 0) return set.set_2_eff.ToString();
    return Text::Fill("{0}\n{1}", set.set_2_eff.ToString(), GetSkillDescription({.skill_id = set.set_2_skill_id}));
}

}  // namespace

void PartyThumbs::UpdateView(const std::vector<CharLook>& members, std::function<void(int)> on_chosen) {
    const int count = static_cast<int>(std::min(members.size(), m_slots.size()));
    ShowFirst(m_slots, count);
    for (int i = 0; i < count; ++i) {
        m_thumbs[i]->UpdateViewForChar(members[i]);
        m_thumbs[i]->EnableClickButton([this, i] { Choose(i); });
    }
    ShowOnly(m_marks, -1);
    // Must be stored before the first choice, as Choose does nothing without a function. That is
    // also why the marks stay hidden when none is given.
    m_on_chosen = std::move(on_chosen);
    if (count > 0) Choose(0);
}

void PartyThumbs::Choose(int index) {
    if (!m_on_chosen) return;
    ShowOnly(m_marks, index);
    m_on_chosen(index);
}

void WornRunes::UpdateView(const std::vector<protos::Rune>& runes) {
    m_runes.clear();
    for (const protos::Rune& told : runes) {
        if (const std::optional<Own::Rune> rune = Own::Rune::From(told)) m_runes.push_back(*rune);
    }
    for (int i = 0; i < std::ssize(m_sockets); ++i) m_sockets[i]->UpdateView(RuneIn(i));

    m_effects = SetEffectsOf(Sets());
    for (size_t i = 0; i < m_set_rows.size(); ++i)
        m_set_rows[i]->UpdateView(i < m_effects.size() ? &m_effects[i] : nullptr);
    OnClick_btn_rune_(0);
}

const Own::Rune* WornRunes::RuneIn(int socket) const {
    // Sockets count from 0 here and from 1 in the rune, so socket 0 looks for position 1. The
    // pointer leads into m_runes and holds until the next UpdateView.
    const auto found = std::ranges::find(m_runes, socket + 1, &Own::Rune::m_socket_position);
    return found == m_runes.end() ? nullptr : &*found;
}

std::vector<SetInfo> WornRunes::Sets() const {
    std::map<GameData::RuneCategory, int> pieces;
    // Goes by sockets, not by the list, so a rune whose position has no socket, or is already
    // taken, adds no piece.
    for (int i = 0; i < std::ssize(m_sockets); ++i) {
        if (const Own::Rune* rune = RuneIn(i)) ++pieces[rune->m_category];
    }
    std::vector<SetInfo> sets;
    for (const auto& [category, count] : pieces) sets.push_back({.m_category = category, .m_n_set_count = count});
    return sets;
}

void WornRunes::OnClick_btn_rune_(int socket) {
    // An empty socket can be marked as long as some rune is worn; the card then gets null.
    ShowOnly(m_marks, m_runes.empty() ? -1 : socket);
    m_card->UpdateView(RuneIn(socket));
}

void WornRunes::OnHoldPress_hdb_rune_set_(int row) {
    // Rows beyond the effects have nothing to tell.
    if (row >= std::ssize(m_effects)) return;
    if (const GameData::JoRuneSetRow* set = Tables().GetRuneSetInfo(m_effects[row].m_category))
        ShowTooltipOnlyMsg(*m_set_buttons[row], BonusText(*set, m_effects[row].m_n_set_count));
}

void WornRunes::OnHoldRelease_hdb_rune_set_(int) {
    HideTooltip();
}
