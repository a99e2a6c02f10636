// The arena's replays and its wording, on the whole client.
#include <gtest/gtest.h>

#include "battle/skills/all_skills.h"
#include "battle/view/battle_mgr.h"
#include "features/arena/arena_texts.h"
#include "tests/battle/support/event_log.h"
#include "tests/drive/driver.h"

namespace {

// All that happens in the battle on show.
std::string EventsOfShownBattle() {
    BattleEngine::BattleOpenParam battle = BattleMgr::inst()->m_last_battle_param;
    BattleEngine::BattleCaster caster(BattleEngine::AllSkills());
    BattleEngine::EventLog log(caster);
    battle.handle = &log;
    caster.m_b_is_auto_battle() = true;
    caster.GetOnlyResult(battle);
    return log.Text();
}

// Nightjar's first member wears a set of four runes, and Scarecrow is the bot.
TEST(Arena, AReplayIsTheBattleThatWasFought) {
    Driver player;
    player.Play("account veteran \n tap btn_image_arena \n tap btn_defence_party_edit \n back");
    for (const std::string opponent : {"Nightjar", "Scarecrow"}) {
        SCOPED_TRACE(opponent);
        player.Play("server arena-opponent " + opponent + " \n tap btn_matching \n expect panel PARTY_EDIT within 30");
        if (opponent == "Nightjar") player.Play("tap btn_easy_set");
        player.Play("tap btn_type_1 \n expect node grp_auto_enemy within 60");
        const std::string fought = EventsOfShownBattle();
        ASSERT_NE(fought.find("hit("), std::string::npos);

        player.Play(R"(expect panel BATTLE_RESULT within 600
                       back
                       tap "Attacks" within 30
                       tap btn_replay
                       tap pnl_pvp_matching/*/btn_replay
                       expect node grp_auto_enemy within 60)");
        EXPECT_EQ(BattleMgr::inst()->m_last_battle_param.battle_type, BattleEngine::BATTLE_TYPE::ARENA_REPLAY);
        EXPECT_EQ(EventsOfShownBattle(), fought);
        player.Play("expect panel ARENA within 600 \n expect on rdb_tab_1");
    }
    player.Finish();
}

TEST(Arena, TimesAndSharesAreCutOff) {
    Driver player;
    player.Enter("veteran");
    const std::pair<int, const char*> AGES[] = {
        {30, "1 min ago"}, {3599, "59 min ago"}, {3600, "1 h ago"}, {86399, "23 h ago"}, {26 * 3600, "1 d ago"}};
    for (const auto& [seconds, text] : AGES) EXPECT_EQ(TimeAgoText(seconds), text);
    EXPECT_EQ(RecordText({.m_n_total_battle_count = 3, .m_n_win_count = 2}), "2 won, 1 lost (66%)");
    EXPECT_EQ(RecordText({}), "0 won, 0 lost (0%)");
    EXPECT_EQ(QualificationText({.scores = {-1, 1099}}), "0 points or more");
}

}  // namespace
