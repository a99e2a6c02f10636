// Parties: editing, saving, and their ways into a battle and to other players.
#include "protocol/party.h"

#include "base/record_json.h"
#include "battle/engine/battle_caster.h"
#include "battle/skills/all_skills.h"
#include "protocol/deltas.h"
#include "state/dormant/records.h"
#include "state/party/arena_party.h"
#include "tests/state/player_test.h"

namespace {

using namespace BattleEngine;
using testing::ElementsAre;
using testing::SizeIs;

// All that the engine reads of a record, but for the instance id.
std::string Describe(const BCharOpenParam& one) {
    // The fields are written in a fixed order, so two records can be compared as strings, and a
    // failed comparison prints both in readable form.
    std::string text =
        Text::Fill("{0} {1} {2} {3} {4} {5} {6} {7} {8} {9} {10}", one.m_n_db_id, one.m_pos.ToString(), one.m_n_lv,
                   one.m_n_star, one.m_n_awaken, one.m_n_skill_order, one.m_n_applied_skin_id, one.m_n_battle_power,
                   one.m_n_extra_skill_id, one.m_rune_category, NumberOf(one.m_battle_type));
    for (const StatParam& stat : one.m_l_stat_param) text += Text::Fill(" {0}/{1}", stat.m_n_value, stat.m_f_value);
    for (const ArtiParam& arti : one.m_l_arti_param) text += Text::Fill(" {0}/{1}", arti.m_n_match, arti.m_n_mis_match);
    return text + testing::PrintToString(std::tuple(one.m_l_skill_id, one.m_ally_aoe_id, one.m_enemy_aoe_id));
}

// Four characters stand ready with the instance ids 1 to 4 for a, b, c and d. Their character
// numbers differ from those ids: b is number 3 with id 2.
class Party : public PlayerTest {
protected:
    // A party of the first three, who act in that order.
    PartyInfo& Three(PartyType type, int index = 0) {
        // This is the player's own party, not a copy, so the tests edit what the player holds.
        PartyInfo& party = Player().parties.GetPartyInfo(type, index);
        // The count is read before the member joins, so a, b and c land on the cells (4,0), (4,1)
        // and (4,2).
        for (const CharRef& member : {a, b, c}) party.JoinParty(member, {4, party.GetPartyCharCount()});
        party.Validation();
        return party;
    }
    // The attack order, a digit for each instance id.
    static std::string Order(const PartyInfo& party) {
        std::string order;
        // The ids used here have one digit, so a character's place in the text is its place in the
        // order. An empty place shows as a dash: three members give "123----".
        for (int64_t id : party.m_arr_attack_order) order += id == PartyInfo::NONE ? "-" : std::to_string(id);
        return order;
    }
    // Gives the first a set of four runes, artifact pieces and awakenings.
    static void Equip() {
        // The runes come first, so that the ids 1 to 4 in the delta below name runes the player
        // holds. A zero there is an empty slot.
        for (int id = 1; id <= 4; ++id) {
            Player().runes.AddInvenRune({.id = id, .no = 11, .stat = protos::Rune::Stat::CRI_PER});
        }
        Player().roster.ApplyCharDelta({.id = 1,
                                        .level = 30,
                                        .star = 3,
                                        .awaken = 4,
                                        .artifacts = {{.id = 1, .lv = 2, .star = 1, .slots = {1, 3, 3, 0, 0, 0}}},
                                        .runes = {1, 2, 3, 4, 0, 0}});
    }

    // The base fixture has opened the session and the tables before these initialisers run. They
    // run in the order a, b, c, d.
    CharRef a = Gain(1, 1), b = Gain(3, 2), c = Gain(20, 3), d = Gain(7, 4);
};

TEST_F(Party, EditsKeepTheAttackOrder) {
    // ChangeAttackOrder takes a place counted from 0 and an instance id. (0, 3) lets 3 and 1 trade
    // places, (3, 3) moves 3 into the empty fourth place and leaves a gap, and (0, 4) changes
    // nothing because 4 is no member. Removing by index keeps "123----" until Validation runs:
    // with index 0 gone, the last id then moves up to give "32-----".
    const std::pair<std::function<void(PartyInfo&)>, const char*> cases[] = {
        {[&](PartyInfo& party) { party.JoinParty(d, {0, 0}, 1); }, "143----"},
        {[&](PartyInfo& party) { party.OutParty(*b); }, "13-----"},
        {[&](PartyInfo& party) { party.OutParty(1); }, "123----"},
        {[&](PartyInfo& party) { party.OutParty(0), party.Validation(); }, "32-----"},
        {[&](PartyInfo& party) { party.ChangeAttackOrder(0, 3); }, "321----"},
        {[&](PartyInfo& party) { party.ChangeAttackOrder(3, 3); }, "12-3---"},
        {[&](PartyInfo& party) { party.ChangeAttackOrder(0, 4); }, "123----"},
    };
    const PartyInfo& original = Three(PartyType::PVP);
    for (const auto& [edit, expected] : cases) {
        // A fresh copy for every case, so that edits don't add up and each expected order starts
        // from "123----".
        PartyInfo party = original;
        edit(party);
        EXPECT_EQ(Order(party), expected);
    }
}

TEST_F(Party, MembersTradeCellsAndACopyClosesUp) {
    PartyInfo& party = Three(PartyType::PVP);
    // The cell (4,2) belongs to c, so c has to take over (4,0), which a leaves.
    party.ChangeFormationPos({4, 2}, 0);
    // Now a sits in slot 5 and slot 0 is empty. The copy closes the gaps, so b, c and a fill its
    // slots 0, 1 and 2, while the attack order stays as it was.
    ChangeSlot(party, *a, 5);
    EXPECT_EQ(party.GetPosition(1), NPoint(4, 2));
    EXPECT_EQ(party.GetPosition(3), NPoint(4, 0));
    const PartyInfo copy = Player().parties.GetClonePartyInfo(PartyType::PVP);
    EXPECT_EQ(copy.GetInSlotChar(2), a);
    EXPECT_EQ(Order(copy), "123----");
}

TEST_F(Party, SavingSetsAndClearsTheMembersFlags) {
    PartyInfo& party = Three(PartyType::ARENA_DEF);
    // Instance 9 has the same character number as a. The member list has to stay 1, 2, 3, so a
    // party doesn't keep two of one character.
    party.JoinParty(Gain(1, 9), {0, 0});
    Player().parties.CheckPartyCharacter();
    EXPECT_THAT(party.MemberIds(), ElementsAre(1, 2, 3));
    EXPECT_TRUE(b->CheckCharBusy(false));
    party.OutParty(*b);
    // Leaving the party doesn't touch the character's flag yet; that waits for SaveParty, so an
    // edit that isn't saved leaves the flag alone.
    EXPECT_TRUE(b->IsInParty());
    party.SaveParty();
    EXPECT_FALSE(b->IsInParty() || party.m_b_is_changed);

    // The reference is used again after another preset is fetched, so GetPartyInfo must not move
    // the parties it has handed out.
    PartyInfo& preset = Three(PartyType::PRESET, 1);
    for (PartyInfo* one : {&Three(PartyType::PRESET, 2), &preset}) one->SaveParty();
    preset.OutParty(*b);
    preset.SaveParty();
    // Preset 2 still holds b, so saving preset 1 without it must not clear the flag.
    EXPECT_TRUE(b->IsInParty());
}

TEST_F(Party, ARecycledCharacterLeavesEveryPartyButNotAnEditorsCopy) {
    const std::pair<PartyType, int> kinds[] = {
        {PartyType::NORMAL_DUNGEON, 0}, {PartyType::EVENT_DUNGEON, 0}, {PartyType::PRESET, 5}};
    for (const auto& [type, index] : kinds) Three(type, index);
    const PartyInfo copy = Player().parties.GetClonePartyInfo(PartyType::PRESET, 5);
    // The test drops its own reference, so that it isn't what keeps the character alive after the
    // removal.
    b = nullptr;
    protos::InventoryDelta delta{.char_removed = {2}};
    Player().ApplyInvenDelta(delta);
    for (const auto& [type, index] : kinds) {
        const PartyInfo& party = Player().parties.GetPartyInfo(type, index);
        EXPECT_EQ(party.GetInSlotChar(1), c);
        EXPECT_EQ(Order(party), "13-----");
    }
    // One stored form for each of the three kinds above.
    EXPECT_THAT(Player().parties.m_l_remote_party, SizeIs(3));
    // 3 is the character number of b, not the id of c: the copy still holds the removed character
    // and can go on reading it.
    EXPECT_EQ(copy.GetInSlotChar(1)->m_n_db_id, 3);
}

TEST_F(Party, AStoredFormSkipsWhoeverDoesntFit) {
    // In turn: 99 is not owned; the second 1 is a duplicate and 3 wants the cell that 1 has taken;
    // X 10 and Y -1 lie off the field; the second member has no cell; and 1 comes eighth, behind
    // the seven slots, while the six unknown ids before 2 do no harm.
    const std::pair<const char*, std::vector<int64_t>> cases[] = {
        {R"([1,99,3],"m_l_formation":[{"X":0},{"X":1},{"X":2}])", {1, 3}},
        {R"([1,1,3],"m_l_formation":[{"X":0},{"X":1},{"X":0}])", {1}},
        {R"([1,2,3],"m_l_formation":[{"X":10},{"Y":-1},{"X":0}])", {3}},
        {R"([1,2],"m_l_formation":[{"X":0}])", {1}},
        {R"([9,9,9,9,9,9,2,1],"m_l_formation":[{},{},{},{},{},{},{},{"X":1}])", {2}},
    };
    PartyInfo& party = Three(PartyType::PRESET);
    for (const auto& [json, expected] : cases) {
        // The stored order is spoiled as well, with 1 given twice and 2 in an eighth place.
        // Whoever is accepted must still get a battle record, which the size check below proves.
        const std::string head =
            R"({"m_party_name":"Mine","m_arr_attack_order":[3,1,1,0,0,0,0,2],"m_arr_char_inst_ids":)";
        party.ApplyRemotePartyInfo(FromJson<RemotePartyInfo>(head + json + "}").value());
        EXPECT_EQ(party.MemberIds(), expected) << json;
        EXPECT_THAT(party.GetPartyBCharOpemParams(), SizeIs(expected.size()));
    }
    // An empty form clears the members, but a missing name leaves the old one.
    party.ApplyRemotePartyInfo(FromJson<RemotePartyInfo>("{}").value());
    EXPECT_TRUE(party.GetPartyCharCount() == 0 && party.m_name == "Mine");
}

TEST_F(Party, ADefencePartyComesBackAsTheSameBattleRecords) {
    Equip();
    PartyInfo& party = Three(PartyType::ARENA_DEF);
    // From "123----" this makes "-23--1-", and the next line "32---1-". The gaps are there to show
    // that what is sent holds ranks, not places.
    party.ChangeAttackOrder(5, 1);
    party.ChangeAttackOrder(0, 3);
    const protos::ArenaParty sent = GetArenaPartyFromPartyInfo(PartyType::ARENA_DEF).value();
    const std::vector<BCharOpenParam> live = party.GetPartyBCharOpemParams();
    // With false the cells stay as the owner set them, so they can be compared with the live
    // records.
    const std::vector<BCharOpenParam> read = GetBCharOpenParamsFromArenaParty(sent, false);
    ASSERT_THAT(read, SizeIs(3));
    for (int i = 0; i < 3; ++i) EXPECT_EQ(Describe(read[i]), Describe(live[i]));
    EXPECT_EQ(read[2].m_l_skill_id.back(), 30001);
    EXPECT_FLOAT_EQ(read[0].GetFloatStat(GameData::Stat::CRI), 0.15f);
    // With true the party is turned to face its opponent: a goes from (4,0) to (5,2).
    EXPECT_EQ(GetBCharOpenParamsFromArenaParty(sent, true)[0].m_pos, NPoint(5, 2));
    EXPECT_EQ(Tables().CalcCharBattleScoreForStatList(sent.characters[0].stats), a->m_n_battle_score);

    // With 2 gone from the roster, its rank stays empty on the way back: 3 was first and 1 third,
    // which gives "3-1----". Loading doesn't count as an edit, so the party isn't marked as
    // changed.
    Player().roster.ApplyRemovedChar(2);
    party.ClearParty();
    SetArenaDefPartyFromArenaParty(sent);
    EXPECT_EQ(Order(party), "3-1----");
    EXPECT_FALSE(party.m_b_is_changed);
}

TEST_F(Party, AnotherPlayersPartyIsCheckedAtTheDoor) {
    using Sent = protos::ArenaParty;
    constexpr int ORDER = NumberOf(ArenaPartyStat::SKILL_ATTACK_ORDER);
    // Too few members and too many, a stat list that is too short, an unknown first value, and
    // attack orders that are zero, already held by the third member, or negative. One bad member
    // is enough to refuse the whole party.
    const std::function<void(Sent&)> faults[] = {
        [](Sent& sent) { sent.characters.clear(); },
        [](Sent& sent) { sent.characters.resize(8, sent.characters[0]); },
        [](Sent& sent) { sent.characters[1].stats.resize(23); },
        [](Sent& sent) { sent.characters[1].stats[0] = 9999; },
        [](Sent& sent) { sent.characters[1].stats[ORDER] = 0; },
        [](Sent& sent) { sent.characters[1].stats[ORDER] = 3; },
        [](Sent& sent) { sent.characters[1].stats[ORDER] = -1; },
    };
    Sent good = GetArenaPartyFromPartyInfo(Three(PartyType::ARENA_ATK));
    for (const auto& spoil : faults) {
        Sent sent = good;
        spoil(sent);
        EXPECT_TRUE(ReadArenaParty(sent).empty());
        // Taking the errors also empties the list, so every round counts its own single line.
        EXPECT_THAT(TakeErrors(), SizeIs(1));
    }
    // A list that lacks just its last value is still accepted, and the rune category falls back to
    // NONE.
    good.characters[0].stats.pop_back();
    EXPECT_EQ(ReadArenaParty(good).at(0).character->m_rune_category, GameData::RuneCategory::NONE);
    EXPECT_TRUE(BotMembers(99).empty());
    EXPECT_THAT(TakeErrors(), SizeIs(1));
}

TEST_F(Party, TheEngineFightsWithItsRecordsAgainstABot) {
    Equip();
    std::vector<BCharOpenParam> bot = GetBCharOpenParamsFromBot(1);
    EXPECT_EQ(bot.at(0).m_n_star, Tables().GetCharAllyData(bot[0].m_n_db_id)->star);
    // Bots come with cells of the allies' side and have to be mirrored before they can stand as
    // enemies.
    for (BCharOpenParam& member : bot) member.m_pos = member.m_pos.Mirrored();
    BattleOpenParam battle;
    battle.rule = BattleRule::LANE;
    battle.battle_type = BATTLE_TYPE::ARENA;
    // The battle gets a plain pointer, so the tables must outlive it.
    battle.game_data = &Tables();
    battle.l_allies_param = Share(Three(PartyType::ARENA_ATK).GetPartyBCharOpemParams());
    // The bot list is moved from here and must not be read afterwards.
    battle.l_enemies_param = Share(std::move(bot));
    BattleCaster caster(AllSkills());
    EXPECT_NE(caster.GetOnlyResult(battle), BATTLE_RESULT::NONE);

    // A crusade carries these over: everybody is still listed, and one side has fallen whole.
    const auto ours = Crusade::HealthAfter(caster, BE_CHAR_SIDE::ALLY);
    const auto theirs = Crusade::HealthAfter(caster, BE_CHAR_SIDE::ENEMY);
    const auto has_fallen = [](const Crusade::CharHealth& fighter) { return fighter.health == 0; };
    ASSERT_EQ(ours.size(), 3u);
    for (const auto& fighter : ours) EXPECT_TRUE(Player().roster.Find(fighter.char_id) && fighter.health <= 1);
    // Exactly one side may have fallen. Were both down or both standing, the two values would be
    // equal. The size check above matters, since all_of is true for an empty list.
    EXPECT_NE(std::ranges::all_of(ours, has_fallen), std::ranges::all_of(theirs, has_fallen));
    caster.Close();
}

}  // namespace
