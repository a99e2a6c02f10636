// The tabs of the four difficulties.
#pragma once

#include "ui/assistant_widget.h"

class ClipPlayer;
class Toggle;
namespace GameData {
enum class DataDungeonType : int32_t;
}

// A locked tab says why. One that has opened since the player last looked stays locked until it is announced.
class DifficultyTabsPane : public AssistantWidget {
public:
    COMPONENT(DifficultyTabsPane, AssistantWidget);

    // Shows the tabs of this kind's content, with its own switched on.
    void UpdateView(GameData::DataDungeonType type);
    // Opens the tab that is still to be announced, with its motion.
    void AnnounceOpened();

    std::function<void(GameData::DataDungeonType type)> on_pick;

private:
    Routine CoOpen(int difficulty) const;
    void Paint() const;

    HANDLER(OnToggle_rdb_tab_)(int difficulty, bool on);
    HANDLER(OnClick_btn_lock)(int difficulty);

    std::vector<Ref<Toggle>> NODE(m_tabs, "rdb_tab_*");
    std::vector<Ref<Label>> NODE(m_names, "rdb_tab_*/lbl_name");
    std::vector<Ref<ClipPlayer>> NODE(m_locks, "rdb_tab_*/grp_lock");
    std::vector<Ref<Node>> NODE(m_sparks, "rdb_tab_*/efp_ui_difficult_open");

    GameData::DataDungeonType m_type{};
};
