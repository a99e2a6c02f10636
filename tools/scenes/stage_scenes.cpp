// The scenes of maps, and of what flies and floats over them.
#include "base/files.h"
#include "base/log.h"
#include "battle/view/battle_mgr.h"
#include "battle/view/figure/m_char.h"
#include "battle/view/figure/m_char_mgr.h"
#include "battle/view/figure/material_mgr.h"
#include "battle/view/figure/u_char_mgr.h"
#include "battle/view/m_skill_mgr.h"
#include "battle/view/map/m_map_mgr.h"
#include "battle/view/map/stage_prf_data.h"
#include "battle/view/on_show.h"
#include "battle/view/overlay/damage_text_mgr.h"
#include "data/local_game_data.h"
#include "platform/draw/camera.h"
#include "platform/draw/display.h"
#include "state/global_app.h"
#include "state/present.h"
#include "tools/common/number_field.h"
#include "tools/common/projectile_form.h"
#include "tools/scenes/props.h"
#include "tools/scenes/test_scene.h"

// Loads and unloads one map.
class TestMMapMgr : public TestScene {
public:
    COMPONENT(TestMMapMgr, TestScene);

private:
    void DrawControls() override {
        // The returned job isn't needed, as LoadSceneMap itself hides the grid once the map is
        // there.
        if (Button("Load")) LoadSceneMap(m_stage_name);
        if (MMapMgr::inst()->IsLoadComplete() && Button("Unload")) MMapMgr::inst()->UnLoadCurrentMap();
    }

    std::string FIELD_DEFAULT(m_stage_name, "stage_tournament");
};

TEST_SCENE(TestMMapMgr);

// Every path of a projectile, between two points.
class TestProjectile : public TestScene {
public:
    COMPONENT(TestProjectile, TestScene);

private:
    void DrawControls() override {
        m_form.DrawNameAndTime();
        m_form.DrawLaunchOffset();
        m_form.DrawHitOffset();
        const std::optional<ProjectileForm::Path> path = ProjectileForm::DrawPaths();
        // The form is drawn even if the scene lacks one of the two points; a chosen path then
        // launches nothing.
        if (!path || !m_src_tf || !m_dst_tf) return;
        // Both points are read at the launch, so nodes that have moved count from where they are
        // now. The offsets are added along the world's axes.
        m_form.Launch(*path, m_src_tf->WorldPosition() + m_form.m_launch_offset,
                      m_dst_tf->WorldPosition() + m_form.m_hit_offset);
    }

    Ref<Node> FIELD(m_src_tf);
    Ref<Node> FIELD(m_dst_tf);
    ProjectileForm FIELD(m_form);
};

TEST_SCENE(TestProjectile);

// Numbers and marks over a figure, and the looping effects of statuses on it.
class TestDamageText : public TestScene {
public:
    COMPONENT(TestDamageText, TestScene);

private:
    using Show = void (DamageTextMgr::*)(const MDamageDesc& damage, Node* target);

    void OnStart() override {
        // Without the game data there is no figure either, and DrawControls then draws nothing.
        // The list of statuses reads the same tables.
        if (!GlobalApp::inst()->LoadLocalGameData()) return;
        GlobalApp::inst()->LoadLocaleData(Kiln::LANG::kor);
        DamageTextMgr::inst()->PreSpawnDamageText();
        DamageTextMgr::inst()->SetVisible(true);
        MaterialMgr::inst()->Open();
        UCharMgr::inst()->ToggleCamera(false);
        // No battle runs here to set the camera up, so it gets its field of view from the battle
        // manager's starting value.
        MMapMgr::inst()->m_map_camera->field_of_view = BattleMgr::inst()->m_f_start_battle_zoom_amount;
        MSkillMgr::inst()->m_b_enable_altered_status_sound = true;
        go_target_1 = MCharMgr::inst()->CreateCharacter(0, m_prf_name, {}, Rotation::FromAngles({0, 90, 0}));
    }

    void DrawControls() override {
        if (!go_target_1) return;
        // Both numbers stay text while they are typed and are parsed only when a button is
        // pressed, so a half-written entry does no harm.
        Gui::TextField("총 데미지 : ", str_damage);
        Gui::TextField("추가 피해 : ", str_add_damage);
        Gui::Toggle("크리티컬?", m_b_is_critical);
        Gui::Toggle("피해흡수?", m_b_is_guarded);
        // At least 1, so that a press of a button always shows something.
        NumberField("반복 횟수 : ", m_n_repeat_count, {.otherwise = std::nullopt, .least = 1});
        DrawTextButtons();
        // Lives until the end of the method, so only the list of statuses scrolls and the controls
        // above stay in place.
        const Gui::ScrollView view;
        for (const GameData::JoAlteredStatusRow& row : Tables().m_altered_status.Rows()) {
            if (Button(row.name)) ShowEffect(row);
        }
    }

    void DrawTextButtons() {
        ChooseValue("DAMAGE_TYPE", m_damage_type);
        if (Button("ShowDamageText")) ShowDamage(&DamageTextMgr::ShowBattleDamageText);
        if (Button("ShowDotDamageText")) ShowDamage(&DamageTextMgr::ShowDotDamageText);
        ChooseValue("AlteredStatusType", m_status_type);
        if (!Button("ShowAlteredStatusText")) return;
        // All repeats fall into one frame, which shows how texts over the same figure get along.
        for (int i = 0; i < m_n_repeat_count; ++i) {
            DamageTextMgr::inst()->ShowAlteredStatusText(m_status_type, &go_target_1->GetNode());
        }
    }

    // The combo box works with positions, so the value is turned into its index and back. The
    // values may have gaps: with 0, 2 and 5, a current 5 is index 2, and choosing index 1 stores
    // 2. The current value has to be one of those listed, or the index would lie one past the end.
    template <class Enum>
    static void ChooseValue(const std::string& caption, Enum& value) {
        const std::vector<Enum> values = ValuesOf<Enum>();
        std::vector<std::string> names;
        for (const Enum one : values) names.emplace_back(NameOf(one));
        int chosen = static_cast<int>(std::ranges::find(values, value) - values.begin());
        if (Gui::ComboBox(caption, names, chosen)) value = values[chosen];
    }

    // Takes the manager's method as a pointer to member, so that both kinds of damage share the
    // parsing and the repeats.
    void ShowDamage(Show show) const {
        const std::optional<int> total = Text::Parse<int>(str_damage), extra = Text::Parse<int>(str_add_damage);
        if (!total || !extra) return;
        // The extra damage goes along in a field of its own and isn't added to the total here.
        const MDamageDesc damage{.m_n_total_dmg = *total,
                                 .m_n_extra_dmg = *extra,
                                 .m_type = m_damage_type,
                                 .m_b_critical = m_b_is_critical,
                                 .m_b_is_guarded = m_b_is_guarded};
        // The outer parentheses are needed: a call binds tighter than .*, so without them the
        // pointer itself would be called.
        for (int i = 0; i < m_n_repeat_count; ++i) (*DamageTextMgr::inst().*show)(damage, &go_target_1->GetNode());
    }

    void ShowEffect(const GameData::JoAlteredStatusRow& row) const {
        // Checked before anything is removed, so a status without a looping effect leaves the
        // current one on the figure.
        if (row.eff_loop_prf_name.empty()) return;
        // The old effects go first, so that the chosen status is seen alone.
        go_target_1->DestroyAllAlteredStatusEffects();
        go_target_1->AddAlteredStatusEffects(row);
    }

    std::string FIELD_DEFAULT(m_prf_name, "cha_sample_b");
    Ref<MChar> go_target_1;
    std::string str_damage = "0";
    std::string str_add_damage = "0";
    bool m_b_is_critical = false;
    bool m_b_is_guarded = false;
    int m_n_repeat_count = 1;
    DAMAGE_TYPE m_damage_type = DAMAGE_TYPE::NORMAL;
    AlteredStatusType m_status_type = AlteredStatusType::STUN;
};

TEST_SCENE(TestDamageText);

// Writes a picture of every map below one node into the tools' folder.
class StageCapture : public TestScene {
public:
    COMPONENT(StageCapture, TestScene);

private:
    void OnStart() override {
        m_map_root->SetParentKeepingLocal(MMapMgr::inst()->m_map_parent);
        MMapMgr::inst()->ToggleMapCamera(true);
        // Collected once, at the start: maps that are added below the root later aren't captured.
        for (const StagePrfData* map : m_map_root->GetAllBelow<StagePrfData>()) m_arr_map.push_back(&map->GetNode());
    }

    // Hides the whole window during a run. That keeps it out of the pictures and also prevents a
    // second run from switching the same maps.
    bool HasControls() const override { return !m_run.IsRunning(); }

    void DrawControls() override {
        if (Button("Capture")) m_run = Start(*this, CoCaptureStages());
    }

    Routine CoCaptureStages() {
        // All go off first, so that each picture shows a single map.
        for (Node* map : m_arr_map) map->SetActive(false);
        // By then the window has gone.
        co_await Wait::NextFrame();
        for (const Ref<Node> map : m_arr_map) {
            map->SetActive(true);
            // With the default delay a map is on for 0.1 seconds before its picture and 0.05 after
            // it, so ten maps take about 1.5 seconds.
            co_await Wait::Seconds(m_f_delay);
            Capture(*map);
            // The map isn't switched off in the frame of the call, which therefore still shows it.
            co_await Wait::Seconds(m_f_delay / 2);
            map->SetActive(false);
        }
        co_await Wait::EndOfFrame();
    }

    static void Capture(const Node& map) {
        std::string name = map.Name() + ".png";
        // A map called "Stage 1:A/B" becomes "Stage_1_A_B.png". Names that differ only in these
        // signs end up as the same file.
        for (const std::string_view sign : {"/", " ", ":"}) name = Text::Replace(name, sign, "_");
        // Other signs may be left, so the name is checked before it is joined to the folder. A map
        // that fails is logged, and the run goes on with the next.
        if (!Files::IsPlainName(name)) return Log::Error("{0} is no plain file name.", name);
        Display::SaveScreenshot(ToolScenes::Folder() / name);
    }

    Ref<Node> FIELD(m_map_root);
    // The seconds before each picture.
    float FIELD_DEFAULT(m_f_delay, 0.1f);
    std::vector<Ref<Node>> m_arr_map;
    RoutineHandle m_run;
};

TEST_SCENE(StageCapture);
