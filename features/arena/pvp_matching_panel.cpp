/*
 * Shows two arena parties face to face and compares their strength. The panel hands each user to a
 * VersusSide, which draws the player and places the party on its tiles, then sums both parties and
 * highlights the larger totals. The function that UpdateView stores in m_on_replay decides the
 * rest: without one, showing the panel starts a timed routine that closes it; with one, the
 * buttons appear and the player leaves by them or by going back.
 */
#include "features/arena/pvp_matching_panel.h"

#include "features/common/char_partyedit_wdgt.h"
#include "features/common/player_plate.h"
#include "platform/tween/node_tween.h"
#include "platform/tween/tweens.h"
#include "protocol/proto_ex.h"
#include "ui/color_preset.h"
#include "ui/pictures.h"
#include "ui/screen.h"

REGISTER_COMPONENT(VersusSide);
REGISTER_COMPONENT(PvpMatchingPanel);

using BattleEngine::BCharOpenParam;

namespace {

constexpr int COLUMNS_PER_SIDE = GRID_COLUMNS / 2;
constexpr float MATCH_MOTION_SECONDS = 2.6f;
constexpr Vec3 SHAKE_STRENGTH(10, 10, 0);
constexpr float SHAKE_SECONDS = 0.2f;

// Covers the whole grid, both halves, since positions are folded onto one side only later.
bool IsOnGrid(NPoint point) {
    return point.X >= 0 && point.X < GRID_COLUMNS && point.Y >= 0 && point.Y < GRID_ROWS;
}

struct Totals {
    int64_t power = 0;
    int64_t speed = 0;
};

Totals TotalsOf(const Arena::ArenaUser& user) {
    Totals totals;
    // Each entry counts here, even one that VersusSide leaves out for its id or position.
    for (const BCharOpenParam& member : user.m_l_bchar_params) {
        totals.power += member.m_n_battle_power;
        totals.speed += member.GetIntStat(GameData::Stat::FIRST_ATTACK_POINT);
    }
    return totals;
}

// A tie goes to the left.
void Compare(Label& left, int64_t ally, Label& right, int64_t enemy) {
    SetText(&left, ally);
    SetText(&right, enemy);
    // Both lines test the same condition, so exactly one label is yellow: 500 against 500 marks
    // the left.
    left.SetColor(ally >= enemy ? ColorPreset::font_yellow : ColorPreset::white);
    right.SetColor(ally >= enemy ? ColorPreset::white : ColorPreset::font_yellow);
}

}  // namespace

void VersusSide::UpdateView(const Arena::ArenaUser& user) {
    m_plate->UpdateView(user);
    SetAtlasToSpriteForChar(*m_picture, GameData::SpriteType::CHAR_CUTSCENE, ProtoEx::GetAvatarCharNo(user.m_avatar),
                            user.m_avatar.skin_id);
    // No index is -1, so this clears the marks and figures of the party shown before.
    ShowOnly(m_tile_marks, -1);
    ShowOnly(m_figures, -1);
    for (int i = 0; i < std::ssize(user.m_l_bchar_params) && i < std::ssize(m_figures); ++i) {
        const BCharOpenParam& member = user.m_l_bchar_params[i];
        // An entry without a character is skipped, and so is one off the grid, whose tile index
        // could run past m_tiles. The index i still advances, so later members keep their attack
        // order.
        if (member.m_n_db_id == 0 || !IsOnGrid(member.m_pos)) continue;
        // The remainder folds the right half onto the same columns as the left. Were there 3
        // columns a side, X 4 and Y 1 would give 1 * 3 + 4 % 3 = tile 4.
        const int tile = member.m_pos.Y * COLUMNS_PER_SIDE + member.m_pos.X % COLUMNS_PER_SIDE;
        SetShown(m_tile_marks[tile], true);
        m_figures[i]->GetNode().SetLocalPosition(m_tiles[tile]->LocalPosition());
        m_figures[i]->UpdateView({.char_no = member.m_n_db_id,
                                  .skin_id = member.m_n_applied_skin_id,
                                  .rarity = Tables().GetCharRarity(member.m_n_db_id),
                                  .class_type = Tables().GetClassType(member.m_n_db_id),
                                  .attack_order = i,
                                  .row = member.m_pos.Y});
    }
}

void PvpMatchingPanel::Init() {
    m_b_use_fade_motion = false;
    m_stamp->on_finished.Add([this] { Tweens::Shake(m_stage, SHAKE_STRENGTH, SHAKE_SECONDS); });
}

void PvpMatchingPanel::UpdateView(const Arena::Replay& sides, std::function<void()> on_replay) {
    m_on_replay = std::move(on_replay);
    m_left->UpdateView(sides.mine);
    m_right->UpdateView(sides.enemy);
    const Totals allies = TotalsOf(sides.mine);
    const Totals enemies = TotalsOf(sides.enemy);
    Compare(*m_ally_power, allies.power, *m_enemy_power, enemies.power);
    Compare(*m_ally_speed, allies.speed, *m_enemy_speed, enemies.speed);
    SetShown(m_buttons, static_cast<bool>(m_on_replay));
}

void PvpMatchingPanel::OnEnableProcess() {
    // Puts the stage back at its origin, wherever the last shake left it.
    m_stage->SetLocalPosition({});
    if (m_on_replay) return m_buttons->Replay();
    Start(*this, CoMatchMotion());
}

Routine PvpMatchingPanel::CoMatchMotion() {
    co_await Wait::Seconds(MATCH_MOTION_SECONDS);
    Close();
}

void PvpMatchingPanel::OnClickBack() {
    // Without a replay, going back does nothing and the timer alone closes the panel.
    if (m_on_replay) Close();
}

Routine PvpMatchingPanel::OnClick_btn_replay() {
    m_buttons->Replay(false);
    // Lets the buttons' motion run its length before the replay starts. The call below needs a
    // function, and UpdateView shows the buttons only when there is one.
    co_await Wait::RealSeconds(m_buttons->duration);
    m_on_replay();
}
