/*
 * Fills the four rows of the pop-up, and does so again whenever the panel's timer fires. The raid
 * and the crusade first bring the player's saved state up to date and then draw from it, so an
 * entry that has come back shows in the same pass. The rune dungeons change no state; their rows
 * depend on the weekday alone once the content is open.
 */
#include "features/lobby/contents_select_panel.h"

#include "data/local_game_data.h"
#include "state/progress/chapters.h"
#include "state/progress/content_open.h"
#include "state/remote_save_data.h"
#include "ui/color_preset.h"
#include "ui/screen.h"

REGISTER_COMPONENT(ContentsSelectRow);
REGISTER_COMPONENT(ContentsSelectPanel);

using GameData::ContentsType;
using UtilityTime::CheckDaysOver;

namespace {

constexpr UiText TITLE{3307};
constexpr UiText ON_THESE_DAYS{1066};
constexpr UiText OPEN_TODAY{2722};
constexpr UiText CLOSED_TODAY{2723};
constexpr int CRUSADE_MAX_ENTER_COUNT = 1;

std::optional<int64_t> TimeIf(bool is_wanted, int64_t time) {
    return is_wanted ? std::optional(time) : std::nullopt;
}

}  // namespace

void ContentsSelectRow::Show(ContentsType content, bool is_open_today) const {
    Lobby::ContentsCondition condition = Lobby::ConditionOf(content);
    // Text and entries are settled before the day is added to the lock below. A content that is
    // only closed for today thus names no stage and keeps its entries, though the button is
    // dimmed.
    ShowText(m_lock_text, condition.is_locked ? TextOfOpeningStage(Lobby::OpeningStageOf(content)) : "");
    SetShown(m_entries, !condition.is_locked);
    condition.is_locked |= !is_open_today;
    GetNode().Get<ContentButton>()->Show(condition);
}

void ContentsSelectRow::ShowTime(std::optional<int64_t> since) const {
    SetShown(m_time_group, since.has_value());
    if (since) SetText(m_time, UtilityTime::GetRemainTime(ResetTimeType::DAILY, *since));
}

void ContentsSelectPanel::UpdateView() {
    UpdateRaid();
    UpdateCrusade();
    UpdateRuneDungeon(*m_white_runes, 0);
    UpdateRuneDungeon(*m_black_runes, 1);
}

std::string ContentsSelectPanel::GetPanelTitle() const {
    return TITLE;
}

void ContentsSelectPanel::UpdateRaid() const {
    SoloRaid& raid = Player().m_solo_raid;
    const int most = Tables().ConstData().solo_max_enter;
    // This is a lambda because it is asked twice, before and after the renewal, which may change
    // the tickets. A stored answer could leave a countdown beside full tickets.
    const auto is_waiting = [&] { return CheckContentOpen(SOLO_RAID) && raid.m_n_ticket != most; };
    if (is_waiting()) raid.RenewRaidTicket();

    m_raid->Show(SOLO_RAID);
    m_raid->m_entries->ShowWithCountIn(raid.m_n_ticket, most,
                                       raid.m_n_ticket < 1 ? ColorPreset::font_red : ColorPreset::font_white);
    m_raid->ShowTime(TimeIf(is_waiting(), raid.m_n_enter_time));
}

void ContentsSelectPanel::UpdateCrusade() const {
    Crusade& crusade = Player().m_crusade;
    const auto is_waiting = [&] { return CheckContentOpen(CRUSADE) && crusade.m_b_clear; };
    // After a clear the row shows 0/1 and a countdown. Once the day is over, clearing the flag
    // makes the later calls of is_waiting false, so it shows 1/1 without one. The red dot is set
    // before Show, which reads it.
    if (is_waiting() && CheckDaysOver(crusade.m_n_crusade_clear_time)) {
        crusade.m_b_clear = false;
        crusade.m_b_crusade_red_dot = true;
    }

    m_crusade->Show(CRUSADE);
    m_crusade->m_entries->ShowWithCountIn(is_waiting() ? 0 : CRUSADE_MAX_ENTER_COUNT, CRUSADE_MAX_ENTER_COUNT,
                                          ColorPreset::font_white);
    m_crusade->ShowTime(TimeIf(is_waiting(), crusade.m_n_crusade_clear_time));
}

void ContentsSelectPanel::UpdateRuneDungeon(const ContentsSelectRow& row, int index) {
    // Index 0 is the white dungeon and 1 the black one, by their order in the table; at() throws
    // if there are fewer chapters.
    const int chapter_id = Tables().GetChapterMasterIds(GameData::DataDungeonType::RUNE).at(index);
    const Week days = Tables().GetChapterMasterData(chapter_id)->m_day_of_week;
    const bool is_today = Chapters::CheckTodayEntrance(chapter_id);

    row.Show(RUNE_DUNGEON, is_today);
    SetText(row.m_sub, Text::Fill("{0} {1}", Lobby::GetEntranceDay(days), ON_THESE_DAYS()));
    row.m_sub->SetColor(is_today ? ColorPreset::font_gray : ColorPreset::font_red);
    SetText(row.m_time_caption, is_today ? OPEN_TODAY : CLOSED_TODAY);
    // Passing the present time counts down to the end of this game day, on open and closed days
    // alike. The caption tells which of the two it is.
    row.ShowTime(TimeIf(CheckContentOpen(RUNE_DUNGEON), UtilityTime::curUnixTime()));
}
