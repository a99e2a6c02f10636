/*
 * Answers at once whether a content is open. If it is, the action is dropped without being run; if
 * not, it goes into a dialog that is still up when the caller gets its false.
 */
#include "ui/content_checks.h"

#include "data/local_game_data.h"
#include "state/present.h"
#include "ui/dialog.h"

using GameData::ContentsType;

namespace {

constexpr UiText LOCKED_TITLE{2069};

}  // namespace

bool CheckContentPopup(GameData::TutorialType type, std::function<void()> on_ok) {
    if (CheckContentOpen(type)) return true;
    Dialog::Show({.title = LOCKED_TITLE,
                  .msg = TextOfOpeningStage(Tables().GetContentOpenInfo(type)->m_n_open_stage_id),
                  .act_yes = std::move(on_ok)});
    return false;
}

bool CheckContentOpenAndPopup(ContentsType content, std::function<void()> on_ok) {
    // Both colours of rune dungeon are looked up under RUNE_DUNGEON.
    const bool is_rune = content == ContentsType::WHITE_RUNE_DUNGEON || content == ContentsType::BLACK_RUNE_DUNGEON;
    return CheckContentPopup(GetTutorialType(is_rune ? ContentsType::RUNE_DUNGEON : content), std::move(on_ok));
}
