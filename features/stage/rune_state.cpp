// The state of the rune dungeons, of which one is open on each game day.
#include "data/local_game_data.h"
#include "features/common/states/passage.h"
#include "features/stage/door.h"
#include "features/stage/dungeon_state.h"
#include "state/present.h"
#include "state/progress/chapters.h"
#include "ui/dialog.h"
#include "ui/room_checks.h"

// Shows the chapter that the lobby has chosen. Entering needs room for a rune, and the right day.
class RuneState : public DungeonStateBase {
public:
    COMPONENT(RuneState, DungeonStateBase);

    void OnEnter(GAME_STATE_TYPE prevState) override;
    bool VerifyEnterDungeon(const Stage::OnClosed& on_closed) override;

private:
    Kind GetKind() const override { return {GAME_STATE_TYPE::RuneState, BattleEngine::BATTLE_TYPE::RUNE_DUNGEON}; }
};

REGISTER_COMPONENT(RuneState);

namespace {

constexpr UiText CLOSED_TODAY{1831};

}  // namespace

void RuneState::OnEnter(GAME_STATE_TYPE prevState) {
    if (prevState == GAME_STATE_TYPE::StageState) {
        PlayLobbyMusic();
    } else {
        Choice().m_n_current_stage_index = -1;
    }
    GotoChapterMap();
}

bool RuneState::VerifyEnterDungeon(const Stage::OnClosed& on_closed) {
    if (Chapters::CheckTodayEntrance(Choice().m_n_current_chapter_id)) {
        return CheckMaxRuneCountPopup(1) == InventoryUsage::ENOUGH && VerifyStamina();
    }
    DialogParam notice{.msg = CLOSED_TODAY};
    if (on_closed) notice.act_yes = std::bind_front(on_closed, false);
    Dialog::Show(std::move(notice));
    return false;
}

GameData::ContentsType Stage::GetOpenRundungeon() {
    const std::vector<int> chapters = Tables().GetChapterMasterIds(GameData::DataDungeonType::RUNE);
    const bool is_white = !chapters.empty() && Chapters::CheckTodayEntrance(chapters.front());
    return is_white ? GameData::ContentsType::WHITE_RUNE_DUNGEON : GameData::ContentsType::BLACK_RUNE_DUNGEON;
}
