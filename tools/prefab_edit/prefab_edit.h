// The template editor.
#pragma once

#include <string>
#include <vector>

#include "battle/view/on_show.h"
#include "tools/common/projectile_form.h"
#include "tools/hub/editor.h"
#include "tools/prefab_edit/preview_char.h"

// Shows figures, skills, effects and projectiles in a battle of two that never takes a step. A skill is cast by the
// engine's own class and shown by its own director, and both characters keep what it has done to them.
class PrefabEdit : public Editor {
public:
    COMPONENT(PrefabEdit, Editor);

    void UnloadAll() override;
    void AfterSkillPerform() override { m_b_skill_buttons_enable = true; }
    void AfterBattleClosed() override;

private:
    // A line of the skill list: a skill that can be played, or why one can't.
    struct SkillLine {
        std::string caption;
        std::optional<int> skill_id = {};
    };

    void OnEnable() override;
    std::vector<Tab> Tabs() override;

    // prefab_edit.cpp
    bool IsMapLoaded() const;
    bool AreBothPlaced() const;
    void DrawMapLoadWidget();
    void OpenBattle();
    Routine CoAfterLoadMapScene();
    void DrawCharacterPlayerLoadWidget();
    void DrawPlayerAnimationButtons() const;
    static void DrawSoundWidget();

    // skill_tab.cpp
    void DrawSkillTab();
    static void DrawChangeTimeWidget();
    static bool DrawPlacement(const std::string& title, PreviewChar& character);
    void LoadPlayer();
    void ListSkills();
    void DrawSkillWidget();
    void PlaySkill(int skill_id);
    void ResetSkill();

    // effect_tabs.cpp
    void DrawEffectWidget();
    void DestroyEffect();
    void DrawProjectileWidget();
    void DrawLaunchFrame();
    Routine CoLaunchProjectile(ProjectileForm::Path path);

    std::vector<std::string> FIELD(m_arr_map_contents);
    int m_n_selected_map_idx = 0;
    // The battle that is open is this editor's.
    bool m_b_opened = false;

    PreviewChar FIELD_DEFAULT(m_player, PreviewChar::Player());
    PreviewChar FIELD_DEFAULT(m_enemy, PreviewChar::Enemy());
    std::string m_str_player_size = "0.5";
    // Whom the Skill tab has placed as the player; 0 until then.
    int m_player_db_id = 0;
    std::vector<SkillLine> m_skill_lines;
    bool m_b_skill_buttons_enable = true;

    Ref<Node> m_effect;
    std::string FIELD_DEFAULT(m_effect_prf_name, "eff_spawn_light");
    ProjectileForm FIELD(m_projectile);
    int FIELD(m_n_projectile_launch_frame);
    bool FIELD_DEFAULT(m_b_use_src_dummy, true);
    bool FIELD_DEFAULT(m_b_use_dst_dummy, true);
    // Nothing reads it.
    Vec3 FIELD(m_zoom_offset);
};
