#include "battle/view/target_preview.h"

#include <gtest/gtest.h>

namespace {

using enum GameData::CharBattleType;
using GameData::TargetOrder;

TEST(TargetPreview, ChoosesAsTheBattleDoes) {
    // All three stand in the front line. From (4, 1) the jumper passes (5, 1) and hits (6, 1),
    // while the flanker goes on to the last in the lane.
    const PreviewAim plain{{{4, 0}}}, jumper{{{4, 1}, JUMP_ATTACK}}, flanker{{{4, 1}, BACK_ATTACK}};
    const struct {
        const char* what;
        PreviewAim aim;
        // Some rows list the farther figure first, so the choice has to come from the cells and
        // not from the order of the list.
        std::vector<PreviewFigure> candidates;
        // The type is compared too: a hidden figure stops the flanker at (5, 1) and is reported as
        // UNKNOWN.
        PreviewedTarget target;
    } cases[] = {
        {"the own lane before a nearer one", plain, {{{5, 1}}, {{9, 0}}}, {{9, 0}}},
        {"from the lowest lane to the highest", plain, {{{5, 1}}, {{5, 2}}}, {{5, 2}}},
        {"a jump passes one", jumper, {{{7, 1}}, {{6, 1}}, {{5, 1}}}, {{6, 1}}},
        {"but stays in its lane", jumper, {{{5, 1}}, {{6, 0}}}, {{5, 1}}},
        {"and can be stopped", jumper, {{{5, 1}, JUMP_ATTACK_DEFENCE}, {{6, 1}}}, {{5, 1}, JUMP_ATTACK_DEFENCE}},
        {"a back attack passes all", flanker, {{{5, 1}, JUMP_ATTACK_DEFENCE}, {{6, 1}}, {{8, 1}}}, {{8, 1}}},
        {"up to a guard", flanker, {{{5, 1}}, {{6, 1}, BACK_ATTACK_DEFENCE}, {{8, 1}}}, {{6, 1}, BACK_ATTACK_DEFENCE}},
        {"a hidden one gives nothing away", flanker, {{{5, 1}, NONE, true}, {{6, 1}}}, {{5, 1}, UNKNOWN}},
        {"nobody jumps at a boss", {.caster = jumper.caster, .is_raid = true}, {{{5, 1}}, {{6, 1}}}, {{5, 1}}},
        {"help goes to the front", {{{2, 0}}, false, true}, {{{0, 0}}, {{4, 0}}}, {{4, 0}}},
        {"or to the back", {{{2, 0}}, false, true, TargetOrder::BACK}, {{{4, 0}}, {{0, 0}}}, {{0, 0}}},
        {"the enemy's front is its left", {{{7, 0}}, true, true}, {{{9, 0}}, {{5, 0}}}, {{5, 0}}},
        {"or to oneself", {{{2, 0}}, false, true, TargetOrder::SELF}, {{{4, 0}}}, {{2, 0}}},
    };
    for (const auto& one : cases) EXPECT_EQ(ChoosePreviewedTarget(one.aim, one.candidates), one.target) << one.what;
    // With no candidates there is no target at all.
    EXPECT_FALSE(ChoosePreviewedTarget(plain, {}));
}

}  // namespace
