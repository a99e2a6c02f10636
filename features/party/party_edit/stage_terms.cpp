#include "features/party/party_edit/stage_terms.h"

#include "data/local_game_data.h"
#include "features/party/party_edit/party_draft.h"
#include "platform/widgets/sprite.h"
#include "state/game_states.h"
#include "state/remote_save_data.h"
#include "ui/nodes.h"
#include "ui/pictures.h"

namespace {

using namespace GameData;

constexpr UiText DEFEAT_ALL{3106};
constexpr UiText HOLD_OUT{3107};
constexpr UiText WIN_WITHIN{3108};
constexpr UiText DEFEAT_BOSS{3109};

// Chapters above it are harder runs of those below.
constexpr int LAST_CHAPTER_WITH_MANUALS = 100;

const GameStates::Dungeon& SideDungeonOf(const PartyDraft& draft) {
    return draft.Kind() == PartyType::RUNE_DUNGEON ? GameStates::Get().rune : GameStates::Get().event;
}

bool IsSideDungeon(const PartyDraft& draft) {
    return draft.Kind() == PartyType::RUNE_DUNGEON || draft.Kind() == PartyType::EVENT_DUNGEON;
}

}  // namespace

std::string ClearTermText(const JoChapterStageRow& stage) {
    switch (stage.m_clear_term_type) {
        case StageClearType::ELIMINATE: return DEFEAT_ALL;
        case StageClearType::HOLD: return HOLD_OUT(stage.m_n_clear_term_value);
        case StageClearType::LIMIT: return WIN_WITHIN(stage.m_n_clear_term_value);
        case StageClearType::BOSS: return DEFEAT_BOSS;
    }
    return {};
}

std::vector<ClassType> BarredClasses(const JoChapterStageRow& stage) {
    std::vector classes{ClassType::DEALER, ClassType::TANKER, ClassType::SUPPORTER};
    std::erase_if(classes, [&](ClassType type) { return (stage.m_class_limit & type) == ClassType::NONE; });
    return classes;
}

void ShowBarredClasses(const std::vector<Ref<Sprite>>& icons, const JoChapterStageRow& stage) {
    const std::vector<ClassType> classes = BarredClasses(stage);
    ShowFirst(icons, classes.size());
    for (size_t i = 0; i < std::min(icons.size(), classes.size()); ++i) UpdateClassSprite(*icons[i], classes[i]);
}

bool IsFirstAttempt(const PartyDraft& draft) {
    if (!draft.Stage()) return false;
    if (!IsSideDungeon(draft)) return draft.Stage()->m_n_id > Player().m_dungeons.m_n_last_dungeon_stage_id;
    const GameStates::Dungeon& dungeon = SideDungeonOf(draft);
    const bool has_harder_open =
        draft.Kind() == PartyType::EVENT_DUNGEON &&
        GameStates::Get().event.m_n_last_event_dungeon_chapter_id > dungeon.m_n_current_chapter_id;
    const ChapterInfo* chapter = Player().m_dungeons.GetChapterInfo(dungeon.m_n_current_chapter_id);
    return !has_harder_open && dungeon.m_n_current_stage_index >= (chapter ? chapter->m_n_clear_stage_num : 0);
}

bool MayChain(const PartyDraft& draft) {
    if (!draft.Stage()) return draft.Kind() == PartyType::PVP || draft.Kind() == PartyType::ARENA_ATK;
    if (!IsSideDungeon(draft)) return !IsFirstAttempt(draft);
    const GameStates::Dungeon& dungeon = SideDungeonOf(draft);
    const ChapterInfo* chapter = Player().m_dungeons.GetChapterInfo(dungeon.m_n_current_chapter_id);
    const size_t index = dungeon.m_n_current_stage_index;
    return chapter && index < chapter->m_arr_star_count_each_stage.size() &&
           chapter->m_arr_star_count_each_stage[index] != 0;
}

bool TakesStamina(const PartyDraft& draft) {
    if (draft.Kind() != PartyType::EVENT_DUNGEON) return draft.Stage() != nullptr;
    const auto* chapter = Tables().GetChapterMasterData(GameStates::Get().event.m_n_current_chapter_id);
    return draft.Stage() && chapter && chapter->m_enter_type == EnterType::STAMINA;
}

int StaminaCostOf(const PartyDraft& draft) {
    return TakesStamina(draft) ? draft.Stage()->m_n_enter_stamina : 0;
}

TutorialType GetStageTutorialType() {
    const GameStates& states = GameStates::Get();
    const int chapter = states.world.m_n_current_chapter_id;
    if (states.CurState != GAME_STATE_TYPE::WorldState || chapter > LAST_CHAPTER_WITH_MANUALS)
        return TutorialType::NONE;
    const std::string name = Text::Fill("STAGE_JOIN_{0}_{1}", chapter, states.world.m_n_current_stage_index + 1);
    return ParseEnum<TutorialType>(name).value_or(TutorialType::NONE);
}
