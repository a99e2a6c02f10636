/*
 * Lets the player put together the party for one expedition and send it off. UpdateView starts
 * with an empty party and a freshly sorted list. Taps on the list and on the four places both go
 * through Choose, which changes m_party and then has the places, conditions and rows drawn again.
 * The confirm button sends the party only if m_b_searching holds and somebody is in it.
 */
#include "features/explore/explore_party_edit_panel.h"

#include <algorithm>

#include "net/modes/explore_requests.h"
#include "state/remote_save_data.h"
#include "ui/color_preset.h"
#include "ui/screen.h"
#include "ui/widgets/cell_rows.h"
#include "ui/widgets/thumb_basic_wdgt.h"
#include "ui/widgets/ui_custom_wrap.h"

REGISTER_COMPONENT(SiExplorePartyEditWdgt);
REGISTER_COMPONENT(ExplorePartyEditPanel);

using GameData::ClassType;

namespace {

constexpr UiText PARTY_FALLS_SHORT{2253};

constexpr size_t COLUMNS = SiExplorePartyEditWdgt::MAX_ROW_COUNT;

// The sort toggles: three that go both ways, then three that put a class first.
constexpr std::array TWO_WAY_ORDERS{CharOrders::ByRarity, CharOrders::ByLevel, CharOrders::ByStar};
// Indexed by the toggle's number less the three two-way orders: toggle 4 gives 4 - 3 = 1, the
// tankers.
constexpr std::array FIRST_CLASSES{ClassType::DEALER, ClassType::TANKER, ClassType::SUPPORTER};

}  // namespace

void SiExplorePartyEditWdgt::UpdateView(std::span<const CharRef> characters, const ExploreParty& party,
                                        TapAction<int> on_tap) {
    m_on_tap = std::move(on_tap);
    ShowFirst(m_columns, static_cast<int>(characters.size()));
    // The span runs from the row's first character to the end of the list, so it can hold more
    // than six, or fewer in the last row. Both bounds are needed.
    for (size_t i = 0; i < std::min(characters.size(), COLUMNS); ++i) {
        m_arr_char[i]->UpdateViewForChar(*characters[i]);
        m_arr_char[i]->SetModal(characters[i]->m_b_explore);
        SetShown(m_busy_marks[i], characters[i]->m_b_explore);
        SetShown(m_party_marks[i], party.Holds(characters[i]));
    }
}

void SiExplorePartyEditWdgt::RePlaySelectTween() const {
    for (Node* mark : m_party_marks) {
        if (mark->IsActive()) ShowAnew(mark);
    }
}

void ExplorePartyEditPanel::Init() {
    m_b_use_fade_motion = false;
    m_start_color = m_start->DefaultColor();
    m_wrap_char->Initialize<SiExplorePartyEditWdgt>([this](SiExplorePartyEditWdgt& row, int index) {
        // With six columns, row 2 starts at character 12, and a tap on its column 3 chooses
        // character 15. The lookup happens at the tap, so the rows must be drawn again whenever
        // the list is sorted.
        const size_t first = index * COLUMNS;
        row.UpdateView(std::span(m_l_char_info).subspan(first), m_party,
                       [this, first](int column) { Choose(m_l_char_info.at(first + column)); });
    });
}

void ExplorePartyEditPanel::UpdateView(int explore_id, std::vector<GameData::TermsInfo> terms) {
    m_n_explore_id = explore_id;
    m_l_terms_info = std::move(terms);
    // Emptied before the list is drawn, because the rows take their party marks from it.
    m_party = {};
    m_l_char_info = Player().roster.GetCharInfos(GameData::CharType::NORMAL);
    UpdateList(CharOrders::ByRarity(false));
    // False keeps the button grey at first even for an expedition without conditions, where all_of
    // over the empty list would be true.
    UpdateParty(false);
}

void ExplorePartyEditPanel::OnEnableProcess() {
    // UpdateView sorts by rarity with upward false; the first toggle and its arrow are set to
    // match that.
    m_first_sort->SetSilently(true);
    SetText(m_sort_arrows.front(), "▲");
}

void ExplorePartyEditPanel::OnDisableProcess() {
    for (bool& upward : m_sorts_upward) upward = !upward;
}

void ExplorePartyEditPanel::UpdateList(const CharOrder& order) {
    SortChars(m_l_char_info, order);
    m_wrap_char->Refresh(RowsFor(m_l_char_info.size(), COLUMNS), true);
}

void ExplorePartyEditPanel::OnClick_rdb_sort_(int number) {
    const int two_way_count = std::ssize(TWO_WAY_ORDERS);
    if (number >= two_way_count) return UpdateList(CharOrders::ClassFirst(FIRST_CLASSES[number - two_way_count]));
    // The stored value is the direction of this tap, and its opposite is left for the next one.
    // Taps on the same toggle therefore alternate, each toggle keeping its own direction.
    const bool upward = std::exchange(m_sorts_upward[number], !m_sorts_upward[number]);
    SetText(m_sort_arrows[number], upward ? "▼" : "▲");
    UpdateList(TWO_WAY_ORDERS[number](upward));
}

void ExplorePartyEditPanel::OnClick_btn_basic_(int place) {
    // Choosing somebody who is already in lets them go, so a tap on a filled place empties it and
    // one on an empty place does nothing.
    if (const CharRef member = m_party.places[place]) Choose(member);
}

void ExplorePartyEditPanel::Choose(const CharRef& character) {
    if (!m_party.Choose(character)) return;
    UpdateParty(true);
    m_wrap_char->Redraw();
    // Replayed after the redraw, so that a mark which has just appeared starts together with the
    // older ones.
    for (const auto row : m_wrap_char->ShownRows<SiExplorePartyEditWdgt>()) row->RePlaySelectTween();
}

void ExplorePartyEditPanel::UpdateParty(bool is_changed) {
    for (size_t i = 0; i < m_party.places.size(); ++i) {
        const CharRef& member = m_party.places[i];
        SetShown(m_arr_party_char[i], static_cast<bool>(member));
        SetShown(m_empty_places[i], !member);
        if (member) m_arr_party_char[i]->UpdateViewForChar(*member);
    }
    UpdateTerms();
    m_b_searching =
        is_changed && std::ranges::all_of(m_l_terms_info, [this](const auto& terms) { return m_party.Meets(terms); });
    // Only the colour changes here. The click handler checks m_b_searching itself and explains the
    // refusal.
    m_start->SetDefaultColor(m_b_searching ? m_start_color : ColorPreset::gray);
}

// A third condition would count, but has no entry.
void ExplorePartyEditPanel::UpdateTerms() const {
    SetShown(m_no_conditions, m_l_terms_info.empty());
    ShowFirst(m_conditions, static_cast<int>(m_l_terms_info.size()));
    for (size_t i = 0; i < std::min(m_l_terms_info.size(), m_conditions.size()); ++i) {
        const Color color = m_party.Meets(m_l_terms_info[i]) ? ColorPreset::font_orange : ColorPreset::font_white;
        SetText(m_condition_texts[i], DescribeTerms(m_l_terms_info[i]));
        m_condition_texts[i]->SetColor(color);
        m_condition_marks[i]->SetColor(color);
    }
}

Routine ExplorePartyEditPanel::OnClick_btn_confirm() {
    // Without conditions m_b_searching stays true once the party has been touched, even if its
    // last member was let go, so emptiness needs its own check.
    if (!m_b_searching || m_party.IsEmpty()) {
        Dialog::Warn(NOTICE_TITLE, PARTY_FALLS_SHORT);
        co_return;
    }
    // After a failure the pop-up stays open with the party as it was chosen.
    if (!co_await Busy(ReqStartExplore(m_n_explore_id, m_party.places))) co_return;
    Player().m_guide.ShowGuideNoticeMsg(GuideQuests::Step::GQ_EXPLORE);
    Close();
}
