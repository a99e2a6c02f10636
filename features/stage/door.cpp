/*
 * Passes other rooms' requests on to the chapter map and opens the chain panels. Requests to the
 * map do nothing, or answer false, while there is no map showing a chapter.
 */
#include "features/stage/door.h"

#include "features/stage/chain_panel.h"
#include "features/stage/chain_set_panel.h"
#include "features/stage/chapter_map_panel.h"
#include "ui/panels.h"

namespace {

// A panel that exists but has not been given a chapter, id 0, counts as absent.
Ref<ChapterMapPanel> Map() {
    const Ref<ChapterMapPanel> map = FindPanel<ChapterMapPanel>();
    return map && map->ShownChapter() != 0 ? map : nullptr;
}

}  // namespace

namespace Stage {

void RedrawQuestDot() {
    if (Map()) Map()->SetReddot();
}

void ReadyStage(int stage_index) {
    if (Map()) Map()->ReadyStage(stage_index);
}

bool IsReadyForTutorial() {
    return Map() && Map()->IsReadyForTutorial();
}

void OpenChainSetUp(const BattleMode& mode, int max_count) {
    ShowPopUp<ChainSetPanel>(&mode, max_count);
}

void ShowChainProgress(bool is_modal) {
    // No reason is passed while the chain still runs; ShowChainEnd passes one.
    ShowPanel<ChainPanel>(is_modal ? As::POP_UP : As::OVERLAY, std::nullopt);
}

void ShowChainEnd(std::string reason) {
    ShowPopUp<ChainPanel>(std::move(reason));
}

}  // namespace Stage
