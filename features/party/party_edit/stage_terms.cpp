/*
 * Translates a stage row's terms into words and icons for the editor and the winning condition's
 * pop-up, so both tell them alike. The class limit is read as a set of flags, which BarredClasses
 * unfolds into a list and ShowBarredClasses draws. Apart from these, the world's current stage is
 * matched to its manual by a composed enum name.
 */
#include "features/party/party_edit/stage_terms.h"

#include "data/local_game_data.h"
#include "features/party/party_edit/party_draft.h"
#include "platform/widgets/sprite.h"
#include "state/game_states.h"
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

}  // namespace

std::string ClearTermText(const JoChapterStageRow& stage) {
    switch (stage.m_clear_term_type) {
        case StageClearType::ELIMINATE: return DEFEAT_ALL;
        case StageClearType::HOLD: return HOLD_OUT(stage.m_n_clear_term_value);
        case StageClearType::LIMIT: return WIN_WITHIN(stage.m_n_clear_term_value);
        case StageClearType::BOSS: return DEFEAT_BOSS;
    }
    // A clear type without a case gives an empty text instead of an error.
    return {};
}

std::vector<ClassType> BarredClasses(const JoChapterStageRow& stage) {
    std::vector classes{ClassType::DEALER, ClassType::TANKER, ClassType::SUPPORTER};
    // Starts from all three classes and drops those whose flag is not set, which keeps the fixed
    // order: a limit of SUPPORTER and DEALER gives dealer, supporter.
    std::erase_if(classes, [&](ClassType type) { return (stage.m_class_limit & type) == ClassType::NONE; });
    return classes;
}

void ShowBarredClasses(const std::vector<Ref<Sprite>>& icons, const JoChapterStageRow& stage) {
    const std::vector<ClassType> classes = BarredClasses(stage);
    ShowFirst(icons, classes.size());
    // The smaller size bounds the loop, so neither list is read past its end.
    for (size_t i = 0; i < std::min(icons.size(), classes.size()); ++i) UpdateClassSprite(*icons[i], classes[i]);
}

TutorialType GetStageTutorialType() {
    const GameStates& states = GameStates::Get();
    const int chapter = states.world.m_n_current_chapter_id;
    if (states.CurState != GAME_STATE_TYPE::WorldState || chapter > LAST_CHAPTER_WITH_MANUALS)
        return TutorialType::NONE;
    // The stage index counts from 0 but the enum names from 1: chapter 3 with index 4 asks for
    // STAGE_JOIN_3_5. A name that does not parse gives NONE.
    const std::string name = Text::Fill("STAGE_JOIN_{0}_{1}", chapter, states.world.m_n_current_stage_index + 1);
    return ParseEnum<TutorialType>(name).value_or(TutorialType::NONE);
}
