#include "features/stage/door.h"

#include "features/stage/chain_panel.h"
#include "features/stage/chain_set_panel.h"
#include "features/stage/chapter_map_panel.h"
#include "ui/gui_mgr.h"
#include "ui/hooks.h"

namespace {

Ref<ChapterMapPanel> Map() {
    const Ref<ChapterMapPanel> map = FindPanel<ChapterMapPanel>();
    return map && map->ShownChapter() != 0 ? map : nullptr;
}

void RedrawChest(int index) {
    if (Map()) Map()->UpdateChestState(index);
}

FILL_HOOK(redraw_chest, RedrawChest);

}  // namespace

namespace Stage {

void OpenMap(int chapter_id, Entry entry) {
    if (entry == Entry::PUSH) {
        ShowScreen<ChapterMapPanel>(chapter_id);
        return;
    }
    GuiMgr::inst()->PreRegistPanel(KindOf<ChapterMapPanel>()).Then([chapter_id](Ref<AssistantPanel> panel) {
        if (panel) panel.As<ChapterMapPanel>()->UpdateView(chapter_id);
        GuiMgr::inst()->GotoPanel(KindOf<ChapterMapPanel>());
    });
}

void RedrawQuestDot() {
    if (Map()) Map()->SetReddot();
}

void ReadyStage(int stage_index) {
    if (Map()) Map()->ReadyStage(stage_index);
}

bool IsReadyForTutorial() {
    return Map() && Map()->IsReadyForTutorial();
}

void OpenChainSetUp(BattleEngine::BATTLE_TYPE type, int max_count) {
    ShowPopUp<ChainSetPanel>(type, max_count);
}

void ShowChainProgress(bool is_modal) {
    ShowPanel<ChainPanel>(is_modal ? As::POP_UP : As::OVERLAY, std::nullopt);
}

void ShowChainEnd(std::string reason) {
    ShowPopUp<ChainPanel>(std::move(reason));
}

}  // namespace Stage
