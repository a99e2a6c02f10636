/*
 * Lets the player choose materials for the selected row, then pays for and plays the star-ups.
 * Taps and the fill buttons change only m_plan, from which the list, the rows and the cost are
 * drawn. Confirm sends the complete rows to the server one by one, plays the results if all
 * succeed, and closes the pop-up once at least one character has risen.
 */
#include "features/growth/characters/star_up_pane.h"

#include "core/sound_mgr.h"
#include "features/common/shortage.h"
#include "features/growth/characters/powerup_panel.h"
#include "features/growth/characters/si_powerup_wdgt.h"
#include "features/growth/si_thumb_list_wdgt.h"
#include "net/characters/character_requests.h"
#include "platform/routine/wait.h"
#include "ui/screen.h"
#include "ui/widgets/cell_rows.h"
#include "ui/widgets/ui_custom_wrap.h"

REGISTER_COMPONENT(StarUpPane);

using GameData::COST_TYPE;

namespace {

constexpr UiText CHOOSE_MATERIALS{3086};
constexpr UiText REALLY_SPEND_RAISED{3388};
constexpr UiText REALLY_STAR_UP{3090};
constexpr std::string_view STAR_SOUND = "snd_efx_content_star_up";

// The materials' flight grows with the number of rows; with the merging it takes a second, and the new stars another.
constexpr float FLIGHT_SECONDS_PER_ROW = 0.1f;
constexpr float MERGED_SECONDS = 1;
constexpr float LINGER_SECONDS = 1;

// The complete rows, one request after the other. The whole ends with the last, or with the first that fails.
Request<> ReqStarUps(std::vector<StarUpInfo> rows, Request<> whole = {}) {
    // Incomplete rows are passed over. With rows complete, incomplete, complete, the first call
    // sends row 0 and keeps rows 1 and 2; the next skips row 1 and sends row 2; the last finds
    // nothing and ends the whole with success.
    const auto next = std::ranges::find_if(rows, &StarUpInfo::IsComplete);
    if (next == rows.end()) return whole.Succeed();
    std::vector<int64_t> ids;
    for (const CharRef& material : next->materials) ids.push_back(material->m_n_inst_id);
    // The remaining rows are copied into the callback, because `rows` is gone when the answer
    // comes.
    ReqCharStarUp(next->character->m_n_inst_id, next->star + 1, true, ids)
        .Then([rest = std::vector(next + 1, rows.end()), whole](const Answer<>& answer) {
            answer ? ReqStarUps(rest, whole) : whole.Fail(answer);
        });
    return whole;
}

}  // namespace

void StarUpPane::Init() {
    // The candidates are looked up at each drawing, since another selected row may have another
    // star and so another list.
    m_list->Initialize<SiThumbListWdgt>([this](SiThumbListWdgt& row, int index) {
        const std::vector<CharRef>& candidates = m_plan.Candidates(Host().Selected());
        row.UpdateView(index, candidates.size(),
                       [&](ThumbListCell& cell, int entry) { DrawCandidate(cell, candidates[entry]); });
    });
}

void StarUpPane::Draw(bool is_new_row) {
    const size_t count = m_plan.Candidates(Host().Selected()).size();
    m_list->Refresh(RowsFor(count, SiThumbListWdgt::MAX_WDGT_COUNT), is_new_row);
}

void StarUpPane::DrawCandidate(ThumbListCell& cell, const CharRef& candidate) {
    const bool is_chosen = m_plan.Rows().at(Host().Selected()).Has(candidate);
    // The last argument marks a candidate whom a different row has taken.
    cell.ShowCharacter(*candidate, is_chosen, !is_chosen && m_plan.IsTaken(candidate));
    // The cell keeps its own reference to the candidate, as the tap comes long after this drawing.
    // The selected row is read only at the tap.
    cell.on_tap = [this, candidate] {
        m_plan.Flip(Host().Selected(), candidate);
        Host().Redraw();
    };
}

void StarUpPane::DrawRow(SiPowerupWdgt& row, int index) {
    row.UpdateView(m_plan.Rows().at(index));
    row.on_fill = [this, index] { Report(m_plan.Fill(index)); };
}

void StarUpPane::FillAll() {
    std::vector<Filling> fillings;
    // Rows are filled from the top, so earlier ones get the first pick of shared candidates.
    for (int row = 0; row < std::ssize(m_plan.Rows()); ++row) fillings.push_back(m_plan.Fill(row));
    // Here `best` is the smallest value of Filling and `worst` the largest, so the order of that
    // enum decides what is told. There must be at least one row, for minmax takes no empty range.
    const auto [best, worst] = std::ranges::minmax(fillings);
    Report(best == Filling::ADDED ? best : worst);
}

Routine StarUpPane::Confirm() {
    // Only complete rows cost anything, so a plan with nothing but half-filled rows ends here too.
    if (Cost() == 0) {
        Dialog::Tell(CHOOSE_MATERIALS);
        co_return;
    }
    if (m_plan.SpendsRaised() && !co_await Dialog::Ask(REALLY_SPEND_RAISED)) co_return;
    if (!co_await Dialog::AskToPay(NOTICE_TITLE, REALLY_STAR_UP, COST_TYPE::GOLD, Cost())) co_return;
    if (!CanPay(COST_TYPE::GOLD, Cost())) co_return;
    if (co_await Busy(ReqStarUps(m_plan.Rows()))) co_await PlayResults();

    // A later request may have failed where an earlier one has not.
    const auto has_risen = [](const StarUpInfo& row) { return row.character->m_n_star > row.star; };
    // The plan still holds the star from before, so a higher one on the character itself shows
    // that its request went through. If none has risen, the pop-up stays open with the choice
    // intact.
    if (std::ranges::any_of(m_plan.Rows(), has_risen)) Host().Close();
}

Routine StarUpPane::PlayResults() {
    const InputHold hold;
    const auto risen = std::ranges::count_if(m_plan.Rows(), &StarUpInfo::IsComplete);
    // Three complete rows fly for 0.4 seconds and merge for 0.6; from nine rows on the flight
    // takes the whole second or more, and no time is left for merging.
    const float flight = static_cast<float>(risen + 1) * FLIGHT_SECONDS_PER_ROW;
    const float merging = std::max(MERGED_SECONDS - flight, 0.0f);
    for (int index = 0; index < std::ssize(m_plan.Rows()); ++index) {
        // A row without a widget at the moment is skipped; the sound and the wait do not depend on
        // it.
        const Ref<SiPowerupWdgt> row = Host().RowOf(index);
        if (row && m_plan.Rows()[index].IsComplete()) row->PlayStarUp(m_plan.Rows()[index], flight, merging);
    }
    Kiln::SoundMgr::inst()->PlayEfx(STAR_SOUND);
    co_await Wait::Seconds(flight + merging + LINGER_SECONDS);
}
