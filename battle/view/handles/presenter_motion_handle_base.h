// The handle of a battle that is shown.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "battle/engine/motion_handle.h"
#include "battle/view/on_show.h"
#include "platform/routine/job.h"
#include "platform/scene/component.h"
#include "platform/tween/ease.h"
#include "state/game_state_type.h"
#include "ui/input_lock.h"

// Turns each step of the engine into a motion, and hands the step back to the battle manager when that is over; casts
// go to the skill motion manager, whose directors do so. It also builds the view when a battle opens, leads to the
// result when it ends, and takes the view down again. The lane's and the raid's handle differ in a few of its steps.
// A battle that leads to no state is the tools': it opens on the first map, without preloading, music or controls, and
// starts by itself.
class PresenterMotionHandleBase : public Component, public BattleEngine::IMotionHandle {
public:
    COMPONENT(PresenterMotionHandleBase, Component);

    using BeASkillBase = BattleEngine::BeASkillBase;

    void OnOpenBattle() override;
    void OnStartBattle() override;
    void OnFinishBattle() override;
    void OnCloseBattle() override;

    void OnRoundStart() override;
    void OnBegin(int inst_id) override;
    void OnDotMotion(std::span<const MDamageDesc> ticks, std::span<const int> changed_inst_ids) override;
    void OnSkill(MSkillDesc& desc) override;
    void OnFailCastActiveSkill(BeASkillBase& skill) override;
    void OnTurnEnd(int inst_id, std::span<const MDamageDesc> damages) override;
    void OnDisAppear(std::span<BeChar* const> chars) override;
    void OnSkip() override { OnMotionEnd(); }
    // Asks for the next step, unless the battle is held.
    void OnMotionEnd() override;

    void OnUpdateAlteredStatusEffect(BeChar& bchar, AlteredStatusType type) override;
    void OnUpdateHp(BeChar& bchar, bool make_new_bar) override;
    void OnUpdateHpShield(BeChar& bchar) override;
    void OnUpdateMana(bool is_coop) override;
    void OnUpdateSkillCoolTime(BeASkillBase& skill) override;
    void OnUpdateActiveThumbs(bool is_ally) override;
    void OnUpdateReserveActive(BeASkillBase& skill, bool is_coop) override;

    // Makes the view of a character, with its HP bar and its tile controller.
    virtual void CreateMChar(BeChar& bchar, bool is_boss);
    // Gives a character a bar, which stays hidden.
    static void RegistCharHpBar(const BeChar& bchar, const MChar& view);

protected:
    // One who leaves the field. The tools take a character out of the engine before its motion is over.
    struct Fallen {
        int inst_id = 0;
        bool is_ally = false;
        bool is_boss = false;
        Ref<MChar> view;
    };

    // The steps of the start in which the handles differ, in their order.
    virtual void BeforeStart() {}
    virtual Routine CoEnterField() { return CoAppearMotion(); }
    virtual void MarkTiles() const {}
    virtual void AfterStart() {}
    virtual Routine CoFall(std::vector<Fallen> fallen);

    // Pair after pair steps onto the field.
    Routine CoAppearMotion();
    // A character's figure on its tile, facing the other side. One whose figure can't be loaded fights unseen, under
    // its bar; one who enters without HP is hidden.
    static Ref<MChar> PlaceFigure(const BeChar& bchar, float size);
    void ShakeForDeath() const;
    static void Dismiss(const Fallen& fallen);
    // The fallen dissolve, and their views are taken away.
    static Routine CoClearAway(std::vector<Fallen> fallen);

private:
    static bool IsForTools();

    // presenter_opening.cpp
    void BeginOpening();
    Routine CoOpenBattle();
    Routine CoOpenBattleForBattleEdit();
    Routine CoLoadScreens();
    Routine CoPreSpawnAssets();
    void PrepareHerald();
    Routine CoCreateViews();
    Routine CoBuildField(std::string map_name, bool starts_itself);

    // presenter_start.cpp
    Routine CoStartBattle();
    Routine CoCharAppearMotion(Ref<MChar> view, NPoint point, bool plays_voice);
    void LiftEditorFigure(NPoint point) const;
    static Routine CoAwakenSkillMotion();
    Routine CoRuneSkillMotion() const;
    Routine CoBirthAppearMotion();

    // presenter_motion_handle_base.cpp
    Routine CoRoundStart();
    Routine CoOnBegin(int inst_id);
    Routine CoSkill(BattleEngine::Kept<MSkillDesc> desc);
    Routine CoDotMotion(std::vector<MDamageDesc> ticks, std::vector<int> changed_inst_ids);
    Routine CoTurnEnd(std::vector<MDamageDesc> damages);
    Routine CoDisAppear(std::vector<Fallen> fallen);
    void ShowAftermath(const MDamageDesc& damage);

    // presenter_ending.cpp
    Routine CoFinishBattle();
    Routine CoCloseBattle();
    Routine CoCloseBattleForTotalEdit();
    void CloseMotions();
    void CloseStage();

    // Before and after the cue of a turn.
    float FIELD_DEFAULT(m_f_on_begin_start_delay, 0.3f);
    float FIELD_DEFAULT(m_f_on_begin_end_delay, 0.5f);
    float FIELD_DEFAULT(m_f_rune_motion_delay, 3);
    float FIELD(m_f_disappear_motion_end_delay);
    float FIELD_DEFAULT(m_f_death_cam_shake_endvalue, 0.5f);
    float FIELD_DEFAULT(m_f_death_cam_shake_duration, 0.2f);
    // A frame of the preloading ends when it has made more objects than this.
    int FIELD_DEFAULT(m_n_prespawn_interval, 10);

    // The appearance: the seconds between two pairs; how the editor's widget rises and fades; the figure's wait.
    float FIELD_DEFAULT(m_f_appear_delay, 0.8f);
    float FIELD_DEFAULT(m_f_widget_delta_y, 50);
    float FIELD_DEFAULT(m_f_widget_duration, 0.3f);
    float FIELD(m_f_widget_delay);
    float FIELD_DEFAULT(m_f_widget_alpha_duration, 0.3f);
    float FIELD(m_f_widget_alpha_delay);
    Ease FIELD(m_f_widget_alpha_ease);
    float FIELD(m_f_appear_char_delay);

    std::string m_battle_bgm;
    // The voice that is heard when the first ally appears.
    std::string m_appear_motion_char_sound;
    int m_n_remain_appear_motions = 0;
    // The owners of the allies' skills whose portraits are drawn anew when the next turn begins.
    std::vector<int> m_l_reserve_active_need_update;
    // A close waits for it, or the map would arrive behind the next screen.
    std::optional<Job<bool>> m_map_loading;
    RoutineHandle m_while_fighting;
    // From the opening to the start, and from the finish until the result.
    std::optional<InputHold> m_input_hold;
};
