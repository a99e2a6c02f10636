// The steps that need more than a tap on a copy: the summon's icon, the rows of two lists, and the lesson in the party
// editor.
#include "base/log.h"
#include "features/party/door.h"
#include "features/stage/door.h"
#include "state/party/party_info.h"
#include "state/remote_save_data.h"
#include "story/tutorials/steps.h"
#include "story/tutorials/tutorial_hard_panel.h"
#include "story/tutorials/tutorial_mgr.h"
#include "ui/base/node_path.h"
#include "ui/panel_type.h"
#include "ui/screen.h"

namespace {

// The lesson: on this stage, this enemy aims at the nearer of two, until a third steps in front of them.
constexpr int LESSON_STAGE_INDEX = 4;
constexpr int ENEMY = 37;
struct Place {
    int char_no;
    NPoint point;
};
constexpr Place LENT_PARTY[] = {{1, {0, 0}}, {17, {2, 0}}};
constexpr Place NEWCOMER{7, {4, 0}};

void Join(PartyInfo& party, Place place) {
    const CharRef member = Player().roster.FindByNumber(place.char_no);
    if (!member) return Log::Error("The tutorial needs the character {0}", place.char_no);
    party.JoinParty(member, place.point);
    party.Validation();
}

// The enemy's instance id, if its figure is on show.
std::optional<int64_t> FindEnemy() {
    const PartyInfo* enemies = Party::ShownEnemies();
    for (const CharRef& enemy : enemies ? enemies->Members() : std::vector<CharRef>()) {
        if (enemy->m_n_db_id == ENEMY && Party::FigureOf(enemy->m_n_inst_id)) return enemy->m_n_inst_id;
    }
    Log::Error("Can't find char_party_edit_wdgt : {0}", ENEMY);
    return std::nullopt;
}

}  // namespace

TUTORIAL_ACTION(RunActiveTouchEff) {
    co_return Overlay().SetTouchEffect();
}

TUTORIAL_ACTION(RunSetDefault) {
    co_return Overlay().SettingDefault();
}

TUTORIAL_ACTION(RunPreviewBtnEffect) {
    return Overlay().CoOfferSummon();
}

// The row's name ends in its stage's index.
TUTORIAL_ACTION(RunStageWdgtButton) {
    if (const Node* row = Overlay().lastFocusObject()) Stage::ReadyStage(NodePath::NumberOf(*row, Overlay().GetNode()));
    co_await Overlay().CoTapOnCopy();
}

// The lesson before this one leaves them open.
TUTORIAL_ACTION(RunOpenGuideQuests) {
    if (CurrentPanelType() == GAME_PANEL_TYPE::GUIDE_QUEST) co_return Overlay().SettingDefault();
    co_await Overlay().CoTapOnCopy();
}

TUTORIAL_ACTION(RunQuestMoveButton) {
    return Overlay().CoTapOnCopy("OnButtonGuideQuestMove", "btn_move");
}

TUTORIAL_ACTION(RunPartyEditButton) {
    Stage::ReadyStage(LESSON_STAGE_INDEX);
    PartyInfo& party = Overlay().BorrowOwnParty();
    for (const Place& place : LENT_PARTY) Join(party, place);
    co_await Overlay().CoTapOnCopy();
}

TUTORIAL_ACTION(RunPartyEditCharOnClick) {
    if (const auto enemy = FindEnemy()) co_await Overlay().CoTapOnFigure(Party::FigureOf(*enemy));
}

TUTORIAL_ACTION(RunPartyEditCharOnPress) {
    if (const auto enemy = FindEnemy()) Party::PressFigure(*enemy);
    co_return;
}

TUTORIAL_ACTION(RunPartyEditCharOnRelease) {
    co_return Party::ReleaseFigure();
}

TUTORIAL_ACTION(RunPartyEditCharBatch) {
    PartyInfo* party = Party::EditedParty();
    if (!party) co_return Log::Error("The tutorial needs the party editor");
    Join(*party, NEWCOMER);
    Party::ShowTutorialMember();
}

TUTORIAL_ACTION(RunPartyEditChangeMyParty) {
    co_return Overlay().ReturnOwnParty();
}
