// The ways to a comment board. It is shown once its comments are there.
#include "features/comments/door.h"

#include "data/local_game_data.h"
#include "features/comments/review_panel.h"
#include "net/social/comment_requests.h"
#include "state/game_states.h"
#include "state/progress/chapters.h"
#include "state/remote_save_data.h"
#include "ui/screen.h"

namespace Comments {
namespace {

// The player's own comment need not be on the first page.
Routine FetchAndShow(std::string subject_id, std::string title) {
    if (!co_await Busy(ReqGetCommentList(subject_id, 0))) co_return;
    if (!Player().m_comments.HasOwn() && !co_await Busy(ReqGetCommentMine(subject_id))) co_return;
    ShowPopUp<ReviewPanel>(subject_id, title);
}

// "3-7" for the stage that is being entered.
std::string NumberOfCurrentStage() {
    const GameStates::Dungeon* dungeon = GameStates::Get().CurrentDungeon();
    if (!dungeon) return "0-1";
    const auto* chapter = Tables().GetChapterMasterData(dungeon->m_n_current_chapter_id);
    return Text::Fill("{0}-{1}", chapter ? Chapters::ShownNumber(*chapter) : 0, dungeon->m_n_current_stage_index + 1);
}

}  // namespace

void OpenForStage(int stage_id) {
    const std::string name = LocaleText(LocaleSheet::CHAPTER_STAGE_NAME, stage_id);
    StartFlow(FetchAndShow(Text::Fill("STAGE_{0}", stage_id), Text::Fill("[{0}] {1}", NumberOfCurrentStage(), name)));
}

void OpenForCharacter(int char_no) {
    StartFlow(FetchAndShow(Text::Fill("CHAR_{0}", char_no), LocaleText(LocaleSheet::CHAR_ALLY_NAME, char_no)));
}

void OpenForRaid(int boss_id) {
    StartFlow(FetchAndShow(Text::Fill("RAID_{0}", boss_id), LocaleText(LocaleSheet::CHAR_ALLY_NAME, boss_id)));
}

}  // namespace Comments
