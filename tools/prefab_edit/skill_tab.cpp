// The tab "Skill": both characters as the tables have them, and the player's skills.
#include "battle/engine/be_a_skill_base.h"
#include "battle/view/battle_mgr.h"
#include "battle/view/figure/m_char_mgr.h"
#include "platform/loop/clock.h"
#include "state/global_app.h"
#include "state/present.h"
#include "tools/common/refusal.h"
#include "tools/hub/total_edit.h"
#include "tools/prefab_edit/prefab_edit.h"

using BattleEngine::BeASkillBase;
using BattleEngine::BePSkillBase;
using GameData::JoSkillDataRow;

namespace {

constexpr float SPEEDS[] = {0.5f, 0.75f, 1, 1.2f, 1.5f, 2};
// Row 0 of the skill table is the normal attack and is looked up by itself, whereas a 0 in a
// character's own list of skill ids marks an empty place and is skipped.
constexpr int NORMAL_ATTACK_ID = 0;
// These have no motion of their own, or a line of their own.
constexpr BE_SKILL_TYPE UNLISTED[] = {BE_SKILL_TYPE::ON_BIRTH, BE_SKILL_TYPE::ON_APPEAR, BE_SKILL_TYPE::BEFORE_NORMAL,
                                      BE_SKILL_TYPE::AFTER_NORMAL, BE_SKILL_TYPE::ACTIVE};

// A member that is left out keeps the default of Growth, so these sets don't build on each other:
// an enemy replaced after its death gets neither level 60 nor star 7 from here.
constexpr PreviewChar::Growth PLAYER{.awaken = 9, .has_max_artifacts = true};
constexpr PreviewChar::Growth ENEMY{.level = 60, .star = 7};
constexpr PreviewChar::Growth ENEMY_AFTER_DEATH{.has_max_artifacts = true};
constexpr PreviewChar::Growth PLAYER_AFTER_RESET{};
constexpr PreviewChar::Growth ENEMY_AFTER_RESET{.level = 60, .star = 7, .has_max_artifacts = true};

// Null for a name that is no skill's, or one of the other kind.
template <class Kind>
Kind* NewSkill(const JoSkillDataRow& row) {
    // The kind is tested only after the caster has been asked for the skill, so a call that ends
    // in null may have made one all the same.
    return dynamic_cast<Kind*>(Caster().NewSkill(row.logic_script_name));
}

std::string CaptionOf(const JoSkillDataRow& row) {
    return Text::Fill("[{0}, {1}]\n 연출스크립트 : {2} 로직스크립트 : {3}", row.skill_type, row.id,
                      row.motion_script_name, row.logic_script_name);
}

// Makes it anew from the tables, or only moves one that is there already.
void Place(PreviewChar& character, PreviewChar::Growth growth, bool may_stay) {
    const BCharOpenParam record = character.GenerateBCharOpenParam(growth);
    // Set before the test below, which compares this name with what is shown, so a figure standing
    // there under another prefab name is made anew.
    character.m_prf_name = character.TemplateOfTables();
    character.m_size = 1;
    const BeChar* before = character.Character();
    // Shows has to come before the read through the pointer, which has no null test of its own.
    // Growth is not compared: an enemy that was replaced after its death and is then loaded again
    // under the same id only moves, and keeps the growth it has.
    if (may_stay && character.Shows(character.m_prf_name) && before->m_n_db_id == record.m_n_db_id) {
        return character.Move();
    }
    character.DestroyView();
    character.LoadCharacter(record);
}

// A passive skill is made only to prove its script: what plays is the source's own skill of that type.
MSkillDesc* Cast(BattleEngine::BeSkillBase& skill, const JoSkillDataRow& row, BeChar& source, BeChar& target) {
    // Opened whichever kind it is, so that a passive skill's script runs this far too, although
    // the skill itself is then not cast.
    skill.Open(Caster(), source,
               {.lgd_id = row.id,
                .type = row.skill_type,
                .reinforce_count = 1,
                .is_first_awaken = true,
                .is_second_awaken = true});
    auto* active = dynamic_cast<BeASkillBase*>(&skill);
    // Only the type is handed over, so where a character has two passive skills of one type, the
    // clicked row doesn't decide which of them plays.
    if (!active) return source.EmitSKillBySkillType(row.skill_type);
    active->UpdateMainTargetChar(target);
    MSkillDesc* desc = active->Cast();
    // Whomever the skill chose by itself, the description ends up with this one target.
    if (desc) desc->m_l_target_bchar.assign({&target});
    return desc;
}

}  // namespace

void PrefabEdit::DrawSkillTab() {
    if (!IsMapLoaded()) return;
    DrawChangeTimeWidget();
    // Holds to the end of the method, so loading and skills are locked while a skill plays. The
    // speed row is drawn before it and stays usable.
    const Gui::EnabledIf enabled(m_b_skill_buttons_enable);
    if (DrawPlacement("Player", m_player)) TotalEdit::inst()->Attempt([this] { LoadPlayer(); });
    if (DrawPlacement("ENEMY", m_enemy)) TotalEdit::inst()->Attempt([this] { Place(m_enemy, ENEMY, true); });
    Gui::Gap(10);
    // The skill buttons use both characters without null tests, so they may appear only once both
    // are there.
    if (AreBothPlaced()) DrawSkillWidget();
}

void PrefabEdit::DrawChangeTimeWidget() {
    Gui::Label(Text::Fill("Speed : {0}", Clock::TimeScale()));
    const Gui::Row row;
    for (const float speed : SPEEDS) {
        if (Gui::Button(Text::Format(speed), {.width = 50})) GlobalApp::inst()->ChangeTimeScale(speed);
    }
}

// Whether "Load" was clicked.
bool PrefabEdit::DrawPlacement(const std::string& title, PreviewChar& character) {
    // Both placements draw a button called "Load", and the id keeps the two apart.
    const Gui::Id id(character.m_inst_id);
    Gui::Label(title, Gui::YELLOW);
    const Gui::Row row;
    character.DrawIds();
    character.DrawPoint();
    return Gui::Button("Load");
}

void PrefabEdit::LoadPlayer() {
    // The figure may stay only while the entered id is the one whose skills were listed last.
    // ListSkills then stores the new id, so the next click with the same id can take the moving
    // path.
    Place(m_player, PLAYER, m_player_db_id == m_player.m_char_id);
    ListSkills();
}

// Not at every draw: the engine takes unused skills back only between two steps, and this battle takes none.
void PrefabEdit::ListSkills() {
    m_player_db_id = m_player.m_char_id;
    // Read without a test, so the id must be in the ally table. Both callers load the character
    // under this id first.
    const GameData::JoCharAllyMasterRow& player = *Tables().GetCharAllyData(m_player_db_id);
    // A line with an id becomes a button in DrawSkillWidget, and one without, as tell makes it, a
    // plain label.
    const auto offer = [this](const JoSkillDataRow& row) { m_skill_lines.push_back({CaptionOf(row), row.id}); };
    const auto tell = [this](std::string_view text, int id) { m_skill_lines.push_back({Text::Fill(text, id)}); };
    m_skill_lines.clear();

    const JoSkillDataRow* attack = Tables().GetSkillData(NORMAL_ATTACK_ID);
    attack ? offer(*attack) : tell("스킬데이터가 없습니다!!, SKill Id : ", NORMAL_ATTACK_ID);
    for (const int id : player.arr_skill_ids) {
        if (id == 0) continue;
        if (const JoSkillDataRow* row = Tables().GetSkillData(id); !row) {
            tell("스킬데이터가 없습니다!!, SKill Id : {0}", id);
        } else if (std::ranges::count(UNLISTED, row->skill_type) == 0) {
            NewSkill<BePSkillBase>(*row) ? offer(*row) : tell("로직스크립트가 없습니다 : {0}", id);
        }
    }
    const int active_id = player.active_skill_id();
    if (active_id == 0) return;
    const JoSkillDataRow* active = Tables().GetSkillData(active_id);
    if (!active) return tell("스킬데이터가 없습니다!, SKill Id : {0}", active_id);
    NewSkill<BeASkillBase>(*active) ? offer(*active) : tell("로직 스크립트가 없습니다!, SKill Id : {0}", active_id);
}

void PrefabEdit::DrawSkillWidget() {
    // After a reset a motion would find the old figures, until those are gone.
    const auto is_found = [](const PreviewChar& one) { return ViewOf(one.Character()) == one.m_view; };
    // Covers the reset button as well, so a second reset has to wait until the figures of the
    // first are found.
    const Gui::EnabledIf enabled(is_found(m_player) && is_found(m_enemy));
    for (const SkillLine& line : m_skill_lines) {
        if (!line.skill_id) {
            Gui::Label(line.caption);
        } else if (Gui::Button(line.caption, {.width = Gui::WIDE})) {
            // PlaySkill leaves the list of lines alone, so the loop over it stays valid. The reset
            // rebuilds that list and is therefore drawn after the loop.
            TotalEdit::inst()->Attempt([&] { PlaySkill(*line.skill_id); });
        }
    }
    Gui::Gap(10);
    if (Gui::Button("리셋", {.width = Gui::WIDE, .is_red = true})) TotalEdit::inst()->Attempt([this] { ResetSkill(); });
}

void PrefabEdit::PlaySkill(int skill_id) {
    if (m_enemy.Character()->isCompletelyDead()) {
        if (!Tables().GetCharAllyData(m_enemy.m_char_id)) return Log::Error("Not Exist Char ID!");
        // A dead enemy still has the same id and prefab, so if it were allowed to stay, Place
        // would only move it.
        Place(m_enemy, ENEMY_AFTER_DEATH, false);
    }
    BeChar& source = *m_player.Character();
    // Must follow the replacement above, which changes the enemy's character. Cast hands no target
    // to a passive skill, so this is where the source learns of it.
    source.m_last_target = m_enemy.Character();

    const JoSkillDataRow& row = *Tables().GetSkillData(skill_id);
    BattleEngine::BeSkillBase* skill = NewSkill<BeASkillBase>(row);
    // The row's type decides which kind counts: for any other type than ACTIVE the first result is
    // dropped, even if it isn't null.
    if (row.skill_type != BE_SKILL_TYPE::ACTIVE) skill = NewSkill<BePSkillBase>(row);
    if (!skill) return Log::Error("LogicScript is NULL");
    MSkillDesc* desc = Cast(*skill, row, source, *source.m_last_target);
    if (!desc) return Log::Info("Skill Emit Fail, ID : {0}", skill_id);
    desc->m_skill_db_id = skill_id;
    // Reached only with a description in hand, so a skill that fails to start leaves the buttons
    // usable.
    m_b_skill_buttons_enable = false;
    Caster().ReportSkill(*desc);
}

void PrefabEdit::ResetSkill() {
    const BCharOpenParam player = m_player.GenerateBCharOpenParam(PLAYER_AFTER_RESET);
    const BCharOpenParam enemy = m_enemy.GenerateBCharOpenParam(ENEMY_AFTER_RESET);
    // Both records are made and compared before anything is changed, so a refusal leaves the two
    // figures as they were.
    if (player.m_pos == enemy.m_pos) throw Refusal("Both would stand at " + player.m_pos.ToString());
    m_enemy.m_prf_name = m_enemy.TemplateOfTables();
    m_player.m_prf_name = m_player.TemplateOfTables();
    m_player.m_size = 1;

    // Gathered before the loads below, which give both previews new characters.
    BeChar* const leaving[] = {m_player.Character(), m_enemy.Character()};
    Caster().Report().OnDisAppear(leaving);
    m_player.LoadCharacter(player);
    m_enemy.LoadCharacter(enemy);
    ListSkills();
}
