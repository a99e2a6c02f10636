/*
 * Narrows a list of candidates to the rarities that are ticked, and shows their counts and points.
 * The full list stays in m_candidates; Chosen filters a fresh copy of it for each display and
 * again on confirming, so unticking a rarity loses nothing. A confirmed choice is checked, and
 * then goes to Recycle.
 */
#include "features/growth/recycling/recycle_panel.h"

#include "features/common/shared_texts.h"
#include "state/remote_save_data.h"
#include "ui/currency.h"
#include "ui/game_texts.h"
#include "ui/screen.h"

REGISTER_COMPONENT(RecyclePanel);

using GameData::Rarity;

namespace {

constexpr UiText SEND_HOME{4304};
constexpr UiText RECYCLE{1306};
constexpr UiText RECYCLE_IN_BULK{3144};
constexpr UiText CHARACTERS_SPARED{3169};
constexpr UiText ARTIFACTS_SPARED{3145};
constexpr UiText RUNES_SPARED{3161};
constexpr UiText CHARACTER_POINTS{3168};
constexpr UiText ARTIFACT_POINTS{3146};
constexpr UiText RUNE_POINTS{2792};
constexpr UiText NO_CHARACTER_CHOSEN{3167};
constexpr UiText NO_ARTIFACT_CHOSEN{3166};
constexpr UiText NO_RUNE_CHOSEN{2726};

}  // namespace

void RecyclePanel::UpdateView(RecycleOrder candidates) {
    m_candidates = std::move(candidates);
    SetText(m_title, m_candidates.ByKind(SEND_HOME, RECYCLE_IN_BULK, RECYCLE_IN_BULK));
    SetText(m_confirm, m_candidates.ByKind(SEND_HOME, RECYCLE, RECYCLE));
    SetText(m_notice, m_candidates.ByKind(CHARACTERS_SPARED, ARTIFACTS_SPARED, RUNES_SPARED));
    SetText(m_point_name, m_candidates.ByKind(CHARACTER_POINTS, ARTIFACT_POINTS, RUNE_POINTS));
    SetCurrencyIcon(*m_point_icon, m_candidates.Currency());
    SetCurrenyLabelColor(*m_points, m_candidates.Currency());
    // Ticks from an earlier use would otherwise choose among the new candidates. ShowChosen below
    // then runs once for the whole layout.
    for (Toggle* tick : m_ticks) tick->SetSilently(false);
    // For runes the N tick is hidden; it was switched off just above, so runes of that rarity are
    // never chosen.
    SetShown(m_ticks[NumberOf(Rarity::N)], m_candidates.content != GameData::ContentsType::INVENTORY_RUNE);
    ShowChosen();
}

RecycleOrder RecyclePanel::Chosen() const {
    RecycleOrder chosen = m_candidates;
    std::erase_if(chosen.entries, [this](const RecycleInfo& entry) {
        const int rarity = NumberOf(entry.m_rarity);
        // The range test comes before the index. With three ticks, an entry of rarity number 3 has
        // no tick and is dropped.
        return rarity < 0 || rarity >= std::ssize(m_ticks) || !m_ticks[rarity]->IsOn();
    });
    return chosen;
}

void RecyclePanel::ShowChosen() const {
    const RecycleOrder chosen = Chosen();
    for (int i = 0; i < std::ssize(m_counts); ++i) SetText(m_counts[i], chosen.CountOf(static_cast<Rarity>(i)));
    SetText(m_count, chosen.Count());
    SetText(m_points, SetNumberAddComma(chosen.Points()));
}

void RecyclePanel::OnClick_btn_confirm() {
    RecycleOrder chosen = Chosen();
    if (chosen.entries.empty()) {
        Dialog::Tell(chosen.ByKind(NO_CHARACTER_CHOSEN, NO_ARTIFACT_CHOSEN, NO_RUNE_CHOSEN));
        return;
    }
    // At least one character has to remain: with 5 owned, choosing 5 is refused and choosing 4
    // goes through.
    if (chosen.content == GameData::ContentsType::GATE && chosen.Count() >= Player().roster.GetOwnCharCount()) {
        Dialog::Warn(NOTICE_TITLE, ONE_MUST_STAY);
        return;
    }
    Close();
    // Chosen has already copied on_end along with the entries, so the caller's callback travels
    // with the order.
    Recycle(std::move(chosen));
}
