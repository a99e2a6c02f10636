// From the editor into the battle, with the whole client.
#include <gmock/gmock.h>

#include "battle/view/battle_mgr.h"
#include "battle/view/map/m_map_mgr.h"
#include "features/common/char_partyedit_wdgt.h"
#include "features/party/party_edit/party_draft.h"
#include "features/party/party_edit/party_edit_panel.h"
#include "state/game_states.h"
#include "tests/drive/driver.h"
#include "ui/panels.h"

namespace {

class HandOverTest : public testing::Test {
protected:
    // The panel is looked up only after the easy set, so each test begins with five seated
    // characters and holds the editor whose draft it reads.
    HandOverTest() {
        player.Play("account forder \n tap btn_image_adventure \n tap btn_entrance \n tap btn_confirm");
        player.Play("tap btn_easy_set");
        editor = FindPanel<PartyEditPanel>();
    }
    void TearDown() override { player.CheckSoFar(); }

    Driver player;
    Ref<PartyEditPanel> editor;
};

TEST_F(HandOverTest, TheBattleHasTheSeedTheOrderAndThePreviewedTargets) {
    player.Play("tap rdb_change_order \n tap btn_auto_order");
    const PartyDraft& draft = *editor->Draft();
    // The order is copied, and the previews worked out, before the start is tapped: the battle is
    // held against what the editor promised.
    const auto order = draft.mine.m_arr_attack_order;
    // Keyed by m_n_db_id, which the source of a battle skill carries too; the attack order goes by
    // instance ids instead.
    std::map<int, NPoint> previewed;
    for (const CharRef& member : draft.mine.Members()) {
        previewed[member->m_n_db_id] = PreviewSkill(draft, member, *draft.CellOf(member)).front().target.point;
    }

    player.Play("hastily tap btn_type_0");
    ASSERT_TRUE(player.RunUntil([] { return BattleMgr::inst()->IsLoadComplete(); }, 10));
    EXPECT_EQ(Caster().RandomSeed(), GameStates::Get().world.m_n_random_seed);
    ASSERT_EQ(Caster().m_l_ally_param().size(), 5u);
    // The allies must be listed in attack order, so place 0 of the list is whoever acts first in
    // the draft.
    for (int place = 0; place < 5; ++place) EXPECT_EQ(Caster().m_l_ally_param()[place].m_n_inst_id, order[place]);

    ASSERT_TRUE(player.RunUntil([] { return Caster().m_l_ally_active_skills().size() == 5; }, 10));
    for (const auto& skill : Caster().m_l_ally_active_skills()) {
        // A skill whose source was not previewed makes at() throw, which fails the test as well.
        EXPECT_EQ(Caster().Rule().FindMainTargetForActiveSkill(*skill)->position(),
                  previewed.at(skill->m_src->m_n_db_id));
    }

    // Every card gives way to its figure.
    const auto figures = MMapMgr::inst()->m_map_parent;
    // A card has to be seen first, or the next wait would succeed at once in a battle that never
    // showed one.
    ASSERT_TRUE(player.RunUntil([&] { return figures->GetBelow<CharPartyeditWdgt>(Among::Active) != nullptr; }, 10));
    EXPECT_TRUE(player.RunUntil([&] { return !figures->GetBelow<CharPartyeditWdgt>(Among::Active); }, 20));
}

TEST_F(HandOverTest, ARefusedStartEndsTheChain) {
    player.Play("fail api/dungeon/enter DUNGEON_NOT_ENOUGH_STAMINA");
    // Set by hand, so that the last check can tell that the refused start clears it.
    BattleMgr::inst()->chainBattle.active = true;
    player.Play("tap btn_type_0 \n tap \"OK\"");
    EXPECT_FALSE(BattleMgr::inst()->chainBattle.active);
}

}  // namespace
