// The screen from which stage battles start.
#pragma once

#include <optional>

#include "platform/routine/routine.h"
#include "state/game_states.h"
#include "ui/assistant_panel.h"

class ChapterNamePane;
class ChestsPane;
class DifficultyTabsPane;
class StageListPane;
class Toggle;
namespace GameData {
struct JoEventScheduleRow;
}

// Shows one chapter of the story, of a rune dungeon or of an event, in front of the selected stage's battle map. The
// stage is the one that the content's record in GameStates asks for; whoever comes back from another screen finds the
// one he left. A chapter's progress is fetched the first time that it is shown. Once it is laid out, the map clears the
// pending content and takes every loading screen away. The entrance notes the stage in the record and opens the party
// editor.
class ChapterMapPanel : public AssistantPanel {
public:
    COMPONENT(ChapterMapPanel, AssistantPanel);

    // Names the chapter for its next showing. One that the tables lack raises an error.
    void UpdateView(int chapter_id);
    int ShownChapter() const { return m_chapter_id; }

    void SetReddot();
    // For the tutorials.
    void ReadyStage(int index);
    bool IsReadyForTutorial() const { return m_b_update_view_done; }

    void OnClickBack() override;
    std::string GetPanelTitle() const override;
    bool ShowContentsInPlace(GameData::ContentsType content) override;
    void UnloadAssets(AssistantPanel* next_panel) override;

private:
    friend void CheckUnloadStageMap(ChapterMapPanel& panel);

    // Whether the event's time for collecting rewards counts as open.
    enum class Period { BATTLES, REWARDS };

    const GameData::JoChapterMasterRow& Chapter() const;
    GameData::ContentsType Content() const;
    GameStates::Dungeon& Record() const;
    // What the calendar says of an event's chapter, or none.
    const GameData::JoEventScheduleRow* Event() const;

    // Laying out: chapter_map_panel.cpp.
    void Init() override;
    void OnEnableProcess() override;
    void OnDisableProcess() override;
    void MoveToChapter(int chapter_id, bool plays_tween = false);
    void ChangeDifficulty(GameData::DataDungeonType type);
    Routine CoUpdateView(int chapter_id, bool plays_tween);
    Routine CoGiveUp(bool leaves);
    void Draw();
    void OfferStalls();
    int TakeStageIndex();
    void Welcome();
    void CheckChangeMap();
    Routine CoLoadMap();

    // Leading on: chapter_map_ways.cpp.
    Routine CoEnter() override;
    Routine CoLeave() override;
    bool CheckDungeonAvailable(Period period);
    bool MayEnter();
    void NoteEntrance() const;
    void OpenChest(int index);

    CO_HANDLER(OnClick_btn_entrance)();
    HANDLER(OnClick_btn_stage_reward_info)();
    HANDLER(OnClick_btn_event_quest)();
    CO_HANDLER(OnClick_btn_event_shop)();
    HANDLER(OnClick_btn_stalls)();
    HANDLER(OnClick_btn_exchange)();
    HANDLER(OnToggle_tgb_push)(bool on);

    Ref<ChapterNamePane> NODE(m_name, "grp_chapter_name");
    Ref<DifficultyTabsPane> NODE(m_tabs, "grp_tab_difficult");
    Ref<StageListPane> NODE(m_stages, "grp_stages");
    Ref<ChestsPane> NODE(m_chests, "grp_chapter_reward");
    Ref<Sprite> NODE(m_hell_shade, "spr_modal");
    Ref<Node> NODE(m_hard_glow, "spr_difficult_glow");
    Ref<Node> NODE(m_event_buttons, "grp_event");
    Ref<Node> NODE(m_quest_dot, "grp_dot_event_quest");
    Ref<Node> NODE(m_stalls, "btn_stalls");
    Ref<Node> NODE(m_exchange, "btn_exchange");
    Ref<Toggle> NODE(m_story_replay, "tgb_push");
    Ref<Node> NODE(m_rune_info, "grp_rune_info");
    Ref<Label> NODE(m_reward_info, "btn_stage_reward_info/lbl_text");

    int m_chapter_id = 0;
    // Until it is drawn, the stages on show are those of the chapter before.
    bool m_is_drawn = false;
    // From when another screen covers the map until it is back.
    std::optional<int> m_left_stage;
    RoutineHandle m_co_select;
    std::string m_wanted_map_name;
    std::string m_loaded_map_name;
    bool m_b_map_loading = false;
    bool m_b_update_view_done = false;
};
