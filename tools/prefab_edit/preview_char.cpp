/*
 * Turns what was typed for a character into a record for the engine and a figure on the field.
 * GenerateBCharOpenParam checks the input and builds the record; LoadCharacter then puts it into
 * the engine and sets a figure on the tile where it landed. MoveView and Move shift them later.
 * The checks throw before anything changes, so refused input leaves the character as it stood.
 * m_inst_id names both the engine's character and the figure, and also decides the side.
 */
#include "tools/prefab_edit/preview_char.h"

#include "base/log.h"
#include "base/text.h"
#include "battle/view/battle_mgr.h"
#include "battle/view/figure/m_char_mgr.h"
#include "battle/view/map/grid_mgr.h"
#include "data/local_game_data.h"
#include "state/present.h"
#include "tools/common/number_field.h"
#include "tools/common/refusal.h"
#include "tools/common/running_battle.h"

using BattleEngine::CHAR_DIR;
using BattleEngine::Stat;

namespace {

constexpr int PLAYER_ID = 0;
constexpr int ENEMY_ID = 100;
constexpr int ALL_MATCHES = 6;
constexpr NumberRule ID{.width = 60};
constexpr NumberRule DIGIT{.width = 21, .most_digits = 1};

std::vector<BattleEngine::StatParam> PreviewStats() {
    return {{Stat::AP, 100},       {Stat::HP, 10000},
            {Stat::DP, 1},         {Stat::CRI, 0.1f},
            {Stat::CRI_DMG, 0.1f}, {Stat::CRI_R, 0.1f},
            {Stat::DP_P, 0},       {Stat::DMG_INC, 0.1f},
            {Stat::DMG_DEC, 0.1f}, {Stat::FIRST_ATTACK_POINT, 100}};
}

BE_CHAR_SIDE HalfOf(NPoint point) {
    return point.X < BattleEngine::BeWorld::SPAWN_AREA_X ? BE_CHAR_SIDE::ALLY : BE_CHAR_SIDE::ENEMY;
}

PreviewChar Standing(int inst_id, int char_id, int column) {
    PreviewChar character;
    character.m_inst_id = inst_id;
    character.m_char_id = char_id;
    character.m_x = column;
    return character;
}

}  // namespace

PreviewChar PreviewChar::Player() {
    // With the default row of 2 the player starts at (5, 2) and the enemy at (8, 2).
    return Standing(PLAYER_ID, 0, 5);
}

PreviewChar PreviewChar::Enemy() {
    return Standing(ENEMY_ID, 1, 8);
}

BE_CHAR_SIDE PreviewChar::Side() const {
    // Goes by the id and not by the place, so a player moved to the other half stays an ally.
    return m_inst_id == PLAYER_ID ? BE_CHAR_SIDE::ALLY : BE_CHAR_SIDE::ENEMY;
}

void PreviewChar::DrawIds() {
    NumberField("ID:", m_char_id, ID);
    NumberField("SKIN:", m_skin_id, ID);
}

void PreviewChar::DrawPoint() {
    NumberField("X:", m_x, DIGIT);
    NumberField("Y:", m_y, DIGIT);
}

BCharOpenParam PreviewChar::GenerateBCharOpenParam(Growth growth) const {
    // Must pass first, since the row is dereferenced right below.
    RunningBattle::CheckCharacter(m_char_id, m_skin_id);
    const GameData::JoCharAllyMasterRow& row = *Tables().GetCharAllyData(m_char_id);
    // The same artifact fills both slots, with either all 6 matches or none.
    const BattleEngine::ArtiParam artifact{.m_n_match = growth.has_max_artifacts ? ALL_MATCHES : 0};
    BCharOpenParam record(m_char_id, Point(), growth.level, growth.star, growth.awaken, {artifact, artifact},
                          PreviewStats());
    record.m_n_applied_skin_id = m_skin_id;
    record.m_l_skill_id = row.arr_skill_ids;
    record.m_ally_aoe_id = row.aoe_to_ally_ids;
    record.m_enemy_aoe_id = row.aoe_to_enemy_ids;
    // The check goes by the half in which the point lies, not by Side(): a player typed onto the
    // enemy's half is checked as an enemy there.
    RunningBattle::CheckRecord(m_inst_id, record, HalfOf(Point()));
    return record;
}

BeChar* PreviewChar::Character() const {
    return Caster().GetBeCharInBattle(m_inst_id);
}

std::string PreviewChar::TemplateOfTables() const {
    const GameData::JoCharPrfMotionRow* motions = Tables().GetPrfMotionData(m_char_id, m_skin_id);
    if (!motions) throw Refusal(Text::Fill("ID {0} has no motions", m_char_id));
    return motions->prf_name;
}

bool PreviewChar::Shows(const std::string& name) const {
    // Relies on the figure's node bearing the template's name. A figure that has disappeared
    // doesn't count, so the caller builds a new one.
    return m_view && m_view->GetNode().Name() == name && !m_view->isDisappeared();
}

void PreviewChar::LoadCharacter(const BCharOpenParam& record) {
    // The engine comes first: the character it returns tells the tile on which the figure is to
    // stand.
    const Ref<Tile> tile = TileOf(RunningBattle::PutUnseen(m_inst_id, record, Side()));
    m_view = MCharMgr::inst()->CreateCharacter(m_inst_id, m_prf_name, tile->GetNode().WorldPosition(), {}, m_size);
    // The view stays null, which the editor takes as no figure being there.
    if (!m_view) return Log::Error("Can't Load Chatacter!");
    m_view->SetLastTile(tile);
    // Unturned, a paper figure is seen edge-on.
    m_view->RotationMCharByDirection(Side() == BE_CHAR_SIDE::ALLY ? CHAR_DIR::EAST : CHAR_DIR::WEST, true);
}

void PreviewChar::DestroyView() {
    // m_view is emptied before the figure is destroyed, so this record no longer points to it.
    MCharMgr::inst()->DestroyCharacter(std::exchange(m_view, nullptr));
}

void PreviewChar::MoveView() const {
    // A point that doesn't fit throws here, before its tile is looked up.
    RunningBattle::CheckPoint(Point());
    m_view->GetNode().SetWorldPosition(GridMgr::inst()->GetTile(Point())->GetNode().WorldPosition());
}

void PreviewChar::Move() const {
    // Goes first because it checks the point. If it throws, neither the last tile nor the engine's
    // position has changed.
    MoveView();
    m_view->SetLastTile(GridMgr::inst()->GetTile(Point()));
    Character()->RePosition(Point());
}
