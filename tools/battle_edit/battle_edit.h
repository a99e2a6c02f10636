// The battle editor.
#pragma once

#include <array>
#include <string>
#include <vector>

#include "battle/engine/battle_open_param.h"
#include "platform/routine/routine.h"
#include "tools/battle_edit/battle_records.h"
#include "tools/hub/editor.h"

// Runs battles that are put together by hand on the game's own engine and view, in three ways: a party against a
// stage; an empty field on which single characters take turns and cast when they are told to; and the cases of the
// battle log. The scene says which characters and levels the slots begin with.
class BattleEdit : public Editor {
public:
    COMPONENT(BattleEdit, Editor);

    using Slots = std::array<CharSlot, PartyInfo::SIZE>;

    void UnloadAll() override;
    void AfterSkillPerform() override;
    void AfterBattleClosed() override;

private:
    friend void GiveMeResultBattle(BattleEdit& editor);

    using BE_CHAR_SIDE = BattleEngine::BE_CHAR_SIDE;

    // The battle that this editor has opened.
    enum class Opened { NONE, STAGE, MANUAL, LOG };

    struct ManualSide {
        BE_CHAR_SIDE side;
        // The first is the side's main character, the others are its dummies.
        Slots slots{};
        bool shows_dummies = false;
    };

    // battle_edit.cpp
    void OnWake() override;
    void OnEnable() override;
    void OnFrame() override;
    std::vector<Tab> Tabs() override;
    void DrawWindows() override;
    void AfterLoadGameData(bool) override { m_l_selectable_char_list = BattleRecords::SelectableChars(); }
    CharSlot NewSlot() const;
    void Reset();
    static void LogStart();
    static Gui::Area FloatingArea(float height);
    // The fields of a slot. `last` adds a line of buttons.
    void DrawCharSlot(CharSlot& slot, bool withPosition, const std::function<void()>& last = {});
    void DrawCharSelectWnd();

    // stage_tab.cpp
    void DrawAllyLoadWidget();
    void DrawStageLoadWidget();
    void DrawBattleLoadWidget();
    void DrawRunningControls();
    BattleEngine::BattleOpenParam StageParam(std::vector<BattleEngine::BCharOpenParam> allies) const;
    BattleEngine::BattleOpenParam PartyParam() const;
    void StartBattle();
    Routine CoStartBattle(BattleEngine::BattleOpenParam param);
    void GetOnlyResult();
    void UpdateGameSpeed() const;

    // manual_tab.cpp
    void DrawBattleManualWidget();
    void DrawManualSide(ManualSide& manual);
    void DrawManualSlot(CharSlot& slot, BE_CHAR_SIDE side);
    void DrawSkillButtonsWidget();
    bool IsManualReady() const;
    void OpenBattleForBattleEditManual();
    void CharacterLoad(CharSlot& slot, BE_CHAR_SIDE side);
    static void RemoveCharacterForManual(CharSlot& slot);
    void ProgressNextTurn();
    void PlaySkill(BattleEngine::BE_SKILL_TYPE skillType);
    Routine CoWaitSkillPerform();

    // log_tab.cpp
    void DrawBattleLogWidget();
    void DrawCases();
    void OpenBattleForBattleLog();
    void StartTest(int case_index);

    std::vector<int> FIELD_DEFAULT(m_ally_ids, std::vector<int>({29, 25, 7, 9, 40, 24, 31}));
    // What "적용" gives the party, and what all slots begin with.
    int FIELD_DEFAULT(m_n_char_ally_lv, 60);
    int FIELD_DEFAULT(m_n_char_ally_star, 6);
    int FIELD_DEFAULT(m_n_arti_level, 60);
    int FIELD_DEFAULT(m_n_belog_level, 60);

    Opened m_opened = Opened::NONE;
    // The slot whose character is being chosen, and the one whose skills are shown; or null.
    CharSlot* m_selected_id_char_info = nullptr;
    CharSlot* m_n_selected_skill_char_info = nullptr;
    std::vector<BattleRecords::SelectableChar> m_l_selectable_char_list;

    Slots m_l_ally_info;
    std::string m_stage_id = "1";
    // No battle heeds it.
    int m_idx_formation_ids = 0;
    int m_idx_game_speed = 0;
    BattleEngine::BATTLE_RESULT m_battle_result{};

    std::array<ManualSide, 2> m_manual = {{{BE_CHAR_SIDE::ALLY}, {BE_CHAR_SIDE::ENEMY}}};
    int m_n_turn_count = 0;
    bool m_b_skill_perform_is_done = true;
    RoutineHandle m_aftermath;

    // How far the characters of the battle log are raised.
    CharSlot m_belog;
    std::vector<CharRef> m_l_token_char;
};
