/*
 * Lets the player compare, wear and take off runes, socket by socket. FillColumn gathers the
 * candidates of a socket, and Choose is the single place that sets the socket and the picked rune
 * together and redraws both sides from them. Taps on slots and rows, a new filter and a finished
 * request all end in Choose. Mount sends each change to the server, and refreshes the view only
 * when that has succeeded.
 */
#include "features/growth/runes/equip_popup_rune_panel.h"

#include "features/common/char_limits.h"
#include "features/common/rune_views.h"
#include "features/growth/runes/rune_filter_bar.h"
#include "features/growth/runes/rune_reward_info_panel.h"
#include "features/growth/runes/si_rune_list_wdgt.h"
#include "features/growth/wearer_plate.h"
#include "net/characters/rune_requests.h"
#include "state/remote_save_data.h"
#include "story/door.h"
#include "ui/screen.h"
#include "ui/widgets/ui_custom_wrap.h"

REGISTER_COMPONENT(RuneComparison);
REGISTER_COMPONENT(EquipPopupRunePanel);

namespace {

constexpr UiText WEAR{1015};
constexpr UiText TAKE_OFF{1759};
constexpr UiText SET_IN_FORCE{2135};

}  // namespace

void RuneComparison::UpdateView(const Own::Rune* rune, const CharInfo& character) {
    m_card->UpdateView(rune);
    // Without a rune just the card is updated, since the plate and the effects are worked out from
    // one.
    if (!rune) return;
    m_wearer->UpdateView(WearerOf(*rune).get());
    m_effects->UpdateView(rune->m_category, SetCountWith(character, *rune));
}

void EquipPopupRunePanel::Init() {
    for (size_t socket = 0; socket < m_columns.size(); ++socket) {
        m_columns[socket]->Initialize<SiRuneListWdgt>([this, socket](SiRuneListWdgt& row, int index) {
            // Reads m_picked at the time of drawing, which is why Choose redraws the columns after
            // changing it.
            const auto marks_of = [this](const RuneRef& rune) { return RuneMarks{.is_chosen = rune == m_picked}; };
            row.UpdateView(m_candidates[socket], index, marks_of, [this](RuneRef rune) { Pick(rune); });
        });
    }
    m_filter->on_changed = [this] {
        FillColumns();
        // The picked rune may be missing from the new lists, so the choice is dropped.
        Choose(NO_SOCKET, nullptr);
    };
}

void EquipPopupRunePanel::UpdateView(CharRef character, int socket, std::function<void(int)> on_set) {
    m_character = std::move(character);
    m_on_set = std::move(on_set);
    const RuneRef worn = WornIn(socket);
    // Opens on the sign of the rune already worn, so that the first candidates match it; an empty
    // socket starts with all signs.
    m_filter->ShowSign(worn ? worn->m_category : GameData::RuneCategory::ALL);
    FillColumns();
    // Has to follow FillColumns, since it picks from the candidates gathered there.
    OnClick_btn_slot_(socket);
}

void EquipPopupRunePanel::OnEnableProcess() {
    Stories::Teach(GameData::TutorialType::RUNE_EQUIP, GameData::HardCodingGuideQuest::GQ_RUNE_EQUIP);
}

std::string EquipPopupRunePanel::GetPanelTitle() const {
    return WEAR;
}

RuneRef EquipPopupRunePanel::WornIn(int socket) const {
    // NO_SOCKET is -1 and would make at() throw, so it is answered first.
    return socket == NO_SOCKET ? nullptr : Player().runes.Find(m_character->m_l_equip_rune.at(socket));
}

void EquipPopupRunePanel::FillColumn(int socket) {
    RuneFilter filter = m_filter->Filter();
    // Sockets count from 0 here but from 1 in the filter, in the rune's position and in the
    // request: socket 0 asks for 1.
    filter.socket = socket + 1;
    m_candidates.at(socket) = CandidatesFor(*m_character, filter);
    m_columns[socket]->Refresh(m_candidates[socket].size(), true);
    m_tabs[socket]->UpdateView(WornIn(socket).get());
}

void EquipPopupRunePanel::FillColumns() {
    for (int socket = 0; socket < CharInfo::RUNE_SLOT_COUNT; ++socket) FillColumn(socket);
}

void EquipPopupRunePanel::Choose(int socket, RuneRef picked) {
    m_socket = socket;
    m_picked = std::move(picked);
    ShowOnly(m_tab_marks, socket);
    for (UICustomWrap* column : m_columns) column->Redraw();
    m_worn_side->UpdateView(WornIn(socket).get(), *m_character);
    m_picked_side->UpdateView(m_picked.get(), *m_character);
    SetText(m_wear_caption, m_picked && m_picked->m_b_is_equiped ? TAKE_OFF : WEAR);
}

void EquipPopupRunePanel::Pick(RuneRef rune) {
    // The socket comes from the rune itself, position 3 giving socket 2, which keeps m_picked and
    // m_socket in step.
    Choose(rune->m_socket_position - 1, rune);
}

// Puts a rune into the chosen socket of a character; none empties it.
Routine EquipPopupRunePanel::Mount(CharRef character, RuneRef rune) {
    // An id of 0 stands for no rune, and makes the last argument of the request false.
    const int64_t rune_id = rune ? rune->m_n_inst_id : 0;
    if (!co_await Busy(ReqRuneMount(character->m_n_inst_id, m_socket + 1, rune_id, rune_id != 0))) co_return;
    // Comes after the reply, so that the sockets are read with the new rune in place; emptying a
    // socket celebrates nothing.
    if (rune) CelebrateSet(*rune);
    FillColumn(m_socket);
    Choose(m_socket, nullptr);
}

void EquipPopupRunePanel::CelebrateSet(const Own::Rune& rune) {
    const int count = SetCountWith(*m_character, rune);
    // Just the two exact sizes count, so a rune that brings the set to a number in between passes
    // without a message.
    if (count != SMALL_SET && count != FULL_SET) return;
    for (int socket = 0; socket < CharInfo::RUNE_SLOT_COUNT; ++socket) {
        const RuneRef worn = WornIn(socket);
        // Marks every socket that holds a rune of this set, not just the one filled now. The
        // callback is optional; the toast appears either way.
        if (m_on_set && worn && worn->m_category == rune.m_category) m_on_set(socket);
    }
    Toast(SET_IN_FORCE);
}

void EquipPopupRunePanel::OnClick_btn_slot_(int socket) {
    const std::vector<RuneRef>& candidates = m_candidates.at(socket);
    m_columns[socket]->JumpToIndex(0);
    // The first candidate is picked at once, so the comparison is filled without a further tap; an
    // empty column picks none.
    Choose(socket, candidates.empty() ? nullptr : candidates.front());
}

// Each of the two buttons is shown only with its rune.
Routine EquipPopupRunePanel::OnClick_btn_take_off() {
    co_await Mount(m_character, nullptr);
}

// A rune that another wears is only taken off. It stays in the list, for the player to pick again.
Routine EquipPopupRunePanel::OnClick_btn_wear() {
    if (RefusesMaterial(*m_character)) co_return;
    // The wearer may be this character or another. Mount empties m_socket on whoever it is, which
    // is right because the picked rune belongs to that socket.
    if (const CharRef wearer = WearerOf(*m_picked)) {
        co_await Mount(wearer, nullptr);
    } else {
        co_await Mount(m_character, m_picked);
    }
}
