/*
 * Presents a finished order by rarity and in points, all computed from its entries. UpdateView
 * keeps the order's callback, and leaving the panel, by the back action or the confirm button,
 * runs it.
 */
#include "features/growth/recycling/recycle_reward_panel.h"

#include "ui/currency.h"
#include "ui/game_texts.h"
#include "ui/screen.h"

REGISTER_COMPONENT(RecycleRewardPanel);

namespace {

constexpr UiText CHARACTERS_TITLE{3368};
constexpr UiText TITLE{3147};
constexpr UiText CHARACTERS_GONE{3387};
constexpr UiText ARTIFACTS_GONE{3148};
constexpr UiText RUNES_GONE{3401};
constexpr UiText CHARACTER_POINTS{3168};
constexpr UiText ARTIFACT_POINTS{3146};
constexpr UiText RUNE_POINTS{2601};

}  // namespace

void RecycleRewardPanel::UpdateView(const RecycleOrder& order) {
    m_act_on_end = order.on_end;
    SetText(m_title, order.ByKind(CHARACTERS_TITLE, TITLE, TITLE));
    SetText(m_heading, order.ByKind(CHARACTERS_GONE, ARTIFACTS_GONE, RUNES_GONE));
    for (int i = 0; i < std::ssize(m_rarities); ++i) {
        const int count = order.CountOf(static_cast<GameData::Rarity>(i));
        // A rarity with nothing gone is hidden; the index serves as both the rarity and the place
        // in the two vectors.
        SetShown(m_rarities[i], count > 0);
        SetText(m_counts[i], count);
    }
    SetText(m_point_name, order.ByKind(CHARACTER_POINTS, ARTIFACT_POINTS, RUNE_POINTS));
    SetCurrencyIcon(*m_point_icon, order.Currency());
    SetCurrenyLabelColor(*m_points, order.Currency());
    SetText(m_points, SetNumberAddComma(order.Points()));
}

void RecycleRewardPanel::OnClickBack() {
    // Emptied before it runs, so a second call to OnClickBack can't run the callback again.
    if (const auto action = std::exchange(m_act_on_end, {})) action();
    Close();
}
