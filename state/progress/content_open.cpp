/*
 * Decides whether a content is open by comparing the last story stage cleared in order with the
 * stage in the content's table row. Contents are first mapped to a tutorial type, since the rows
 * are looked up by that. The last function words the condition for a player who has not met it.
 */
#include "state/progress/content_open.h"

#include "base/text.h"
#include "base/texts.h"
#include "data/local_game_data.h"
#include "state/progress/chapters.h"
#include "state/remote_save_data.h"

using GameData::ContentsType;
using GameData::TutorialType;

namespace {

constexpr UiText CLEAR_STAGE_FIRST{3356};
constexpr UiText NORMAL{3469};
constexpr UiText HARD{3470};

}  // namespace

TutorialType GetTutorialType(ContentsType content) {
    switch (content) {
        case ContentsType::ARENA: return TutorialType::ARENA;
        case ContentsType::ARTIFACT_RECYCLE: return TutorialType::ARTIFACT_RECYCLE;
        case ContentsType::CHAR_RECYCLE: return TutorialType::CHAR_RECYCLE;
        case ContentsType::CRUSADE: return TutorialType::CRUSADE;
        // Both kinds share one type and so open together.
        case ContentsType::DGACHA_ARTI:
        case ContentsType::DGACHA_CHAR: return TutorialType::DGACHA_CHAR;
        case ContentsType::EXPLORE: return TutorialType::EXPLORE;
        case ContentsType::GUILD: return TutorialType::GUILD;
        case ContentsType::PACT: return TutorialType::PACT;
        case ContentsType::RUNE_DUNGEON: return TutorialType::RUNE_DUNGEON;
        case ContentsType::SOLO_RAID: return TutorialType::SOLO_RAID;
        default: return TutorialType::NONE;
    }
}

bool CheckContentOpen(TutorialType type) {
    const GameData::JoContentOpenRow* row = type == TutorialType::NONE ? nullptr : Tables().GetContentOpenInfo(type);
    // A type without a row has no condition and counts as open.
    return !row || Player().m_dungeons.m_n_last_dungeon_stage_id >= row->m_n_open_stage_id;
}

bool CheckContentOpen(ContentsType content) {
    return CheckContentOpen(GetTutorialType(content));
}

std::string TextOfOpeningStage(int stage_id) {
    const int chapter = Chapters::ChapterOfStage(stage_id);
    // Stage 1025 lies in chapter 103, above the first hundred ids, so it is shown as hard and as
    // 3-5.
    const UiText difficulty = chapter <= Chapters::IDS_PER_DIFFICULTY ? NORMAL : HARD;
    const std::string stage =
        Text::Fill("{0}-{1}", chapter % Chapters::IDS_PER_DIFFICULTY, Chapters::IndexOfStage(stage_id) + 1);
    return CLEAR_STAGE_FIRST(std::string(difficulty), stage);
}
