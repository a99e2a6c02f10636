// The skills all together: in the sample tables, in stored battles, and thrown together by chance.
#include <algorithm>
#include <map>
#include <random>
#include <regex>
#include <set>

#include <gmock/gmock.h>

#include "base/files.h"
#include "battle/engine/be_a_skill_base.h"
#include "battle/skills/all_skills.h"
#include "tests/battle/support/event_log.h"
#include "tests/battle/support/skilled_battles.h"
#include "tests/battle/support/stored_log.h"
#include "tests/support/allocations.h"
#include "tests/support/log_capture.h"
#include "tests/support/paths.h"

namespace BattleEngine {
namespace {

using ArgumentKind = BeSkillBase::Kind;

// The kind of each argument that a script reads, by index.
std::map<int, ArgumentKind> ArgumentsOf(std::string_view script_name) {
    Pool pool;
    std::map<int, ArgumentKind> kinds;
    for (const auto& argument : AllSkills().Make(script_name, pool)->Arguments()) kinds[argument.index] = argument.kind;
    return kinds;
}

GameData::ArgType CellTypeOf(ArgumentKind kind) {
    if (kind == ArgumentKind::Number) return GameData::ArgType::INTEGER;
    return kind == ArgumentKind::Percentage ? GameData::ArgType::FLOAT : GameData::ArgType::LIST;
}

// Plays a battle to its end with automatic play, and gives its events.
std::string Play(BattleCaster& caster, BattleOpenParam param) {
    EventLog log(caster);
    param.handle = &log;
    caster.Open(param);
    caster.m_b_is_auto_battle() = true;
    while (caster.m_be_phase() != BE_PHASE::NONE) caster.TokenOver();
    caster.Close();
    return log.Text();
}

// Whoever adds a class may forget the table at the end of its file.
TEST(SkillRegistry, HoldsEveryClassOfTheFamilies) {
    const std::regex member(R"(\n(?:struct|using) (Be(?:Active|BefNor|AftNor|OnBirth|OnHit|OnDeath)_\w+))");
    for (const auto& file : std::filesystem::directory_iterator(SourceDir() / "battle/skills")) {
        const std::string text = file.is_regular_file() ? Files::Read(file.path()).value() : "";
        for (std::sregex_iterator found(text.begin(), text.end(), member), end; found != end; ++found) {
            EXPECT_TRUE(AllSkills().Contains((*found)[1].str())) << (*found)[1];
        }
    }
}

TEST(SkillRegistry, KnowsEveryScriptOfTheSampleTablesAndItsArguments) {
    const auto tables = GameData::LocalGameData::FromAsset(*Files::Read(BuildDir() / "generated/dat_game.bytes"));
    ASSERT_TRUE(tables);

    std::set<BE_SKILL_TYPE> families;
    for (const GameData::JoSkillDataRow& row : tables->m_skill_data.m_d_rows.m_rows) {
        if (row.logic_script_name.empty()) continue;
        SCOPED_TRACE(Text::Fill("skill {0}: {1}", row.id, row.logic_script_name));
        if (!AllSkills().Contains(row.logic_script_name)) {
            ADD_FAILURE() << "The registry lacks this script";
            continue;
        }
        families.insert(TriggerOf(row.logic_script_name));
        if (row.arr_args.empty()) continue;  // A row that only shows a lent skill.
        for (const auto& [index, kind] : ArgumentsOf(row.logic_script_name)) {
            EXPECT_TRUE(index < std::ssize(row.arr_args) && row.arr_args[index].arg_type == CellTypeOf(kind))
                << "argument " << index;
        }
    }
    EXPECT_EQ(families.size(), 7u);
}

TEST(SkilledBattles, GoAsStored) {
    for (const auto& [name, make] : {std::pair("lane", &SkilledLaneBattle), std::pair("raid", &SkilledRaidBattle)}) {
        TestTables tables;
        BattleCaster caster(AllSkills());
        const std::string events = Play(caster, make(tables));
        EXPECT_EQ(DifferenceFromStoredLog(Text::Fill("skills/logs/{0}.log", name), events), "");
    }
}

TEST(SkilledBattles, AllocateNothingOnceWarm) {
    TestTables tables;
    const BattleOpenParam param = SkilledLaneBattle(tables);
    BattleCaster caster(AllSkills());
    size_t allocations = 0;
    for (int run = 0; run < 3; ++run) {
        const size_t before = AllocationCount();
        caster.GetOnlyResult(param);
        caster.Close();
        allocations = AllocationCount() - before;
    }
    EXPECT_EQ(allocations, 0u);
}

uint32_t DigestOf(std::string_view text) {
    uint32_t digest = 0;
    for (const unsigned char letter : text) digest = digest * 31 + letter;
    return digest;
}

// Deals the game's skills out to the parties of one battle, with arguments left to chance. All come up in the course of
// some hundred battles.
class Dealer {
public:
    explicit Dealer(int battle) : m_battle(battle), m_random(battle) {
        for (const std::string_view name : AllSkills().Names()) {
            if (TriggerOf(name) == BE_SKILL_TYPE::NORMAL) continue;
            (TriggerOf(name) == BE_SKILL_TYPE::ACTIVE ? m_actives : m_passives).push_back(name);
        }
    }

    BattleOpenParam Deal(TestTables& tables, bool is_raid) {
        BattleOpenParam param = is_raid ? SkilledRaidBattle(tables) : SkilledLaneBattle(tables);
        for (int id = 1; id <= 7; ++id) Add(tables, id, Draw(m_actives));
        for (const auto& side : {param.l_allies_param, param.l_enemies_param}) {
            for (BCharOpenParam& record : *side) Equip(tables, record);
        }
        param.game_data = &tables.Data();
        param.randomSeed = 1 + Below(100000);
        return param;
    }

private:
    // The standard's distributions differ between libraries; the generator itself does not.
    int Below(int limit) { return static_cast<int>(m_random() % limit); }

    // Each place in each battle takes the skill whose digest is the greatest there. So a new skill comes into a few
    // battles, and all others stay as they were.
    std::string_view Draw(const std::vector<std::string_view>& deck) {
        const uint32_t place = DigestOf(Text::Fill("{0}:{1}", m_battle, m_next_place++));
        return *std::ranges::max_element(deck, {}, [place](std::string_view name) {
            uint32_t digest = DigestOf(name) ^ place * 0x9E3779B9;
            for (int round = 0; round < 2; ++round) digest = (digest ^ digest >> 16) * 0x45D9F3B;
            return digest ^ digest >> 16;
        });
    }

    // The third passive is an awakening skill, which alone can be awakened twice.
    void Equip(TestTables& tables, BCharOpenParam& record) {
        if (record.m_b_is_raid_boss) return;
        for (int slot = 1; slot <= 3; ++slot) {
            record.m_l_skill_id[slot] = (slot == 3 ? 10100 : 100) + m_next_place;
            Add(tables, record.m_l_skill_id[slot], Draw(m_passives));
        }
        record.m_l_arti_param[0].m_n_match = 1 + Below(6);
        record.m_b_is_world_boss = Below(5) == 0;
    }

    void Add(TestTables& tables, int id, std::string_view script_name) {
        GameData::JoSkillDataRow& row = tables.AddSkill(id, TriggerOf(script_name), script_name, {}, 2 + Below(4));
        row.target_order = static_cast<TargetOrder>(Below(3));
        for (const auto& [index, kind] : ArgumentsOf(script_name)) {
            row.arr_args.resize(index + 1);
            row.arr_args[index] = GameData::SkillArg::FromCells(Cell(kind), "0");
        }
    }

    std::string Cell(ArgumentKind kind) {
        if (kind == ArgumentKind::Number) return Text::Format(Below(7));
        if (kind == ArgumentKind::Percentage) return Text::Fill("{0}%", 1 + Below(60));
        const int place = 1 + Below(2);
        return Text::Fill("[{0},{1}]", place, place + 1);
    }

    const int m_battle;
    std::mt19937 m_random;
    std::vector<std::string_view> m_actives;
    std::vector<std::string_view> m_passives;
    int m_next_place = 0;
};

// One line for a whole battle: how many events it had, a digest of them, and the last that tells anything.
std::string Summary(const std::string& events) {
    const std::vector<std::string_view> lines = Text::Split(events, '\n');
    return Text::Fill("{0} events, digest {1:D10}, {2}\n", lines.size() - 1, DigestOf(events), lines[lines.size() - 3]);
}

TEST(SkilledBattles, AnySkillsFightTogetherAndLeaveNothingBehind) {
    const LogCapture log;
    BattleCaster veteran(AllSkills());
    std::string summaries;
    for (int number = 0; number < 120; ++number) {
        SCOPED_TRACE(Text::Fill("battle {0}", number));
        TestTables tables;
        const BattleOpenParam param = Dealer(number).Deal(tables, number % 4 == 3);
        const std::string events = Play(veteran, param);
        EXPECT_EQ(veteran.pool().LiveCount(), 0);

        BattleCaster novice(AllSkills());
        EXPECT_TRUE(Play(novice, param) == events);
        summaries += Summary(events);
    }
    EXPECT_THAT(log.errors, testing::IsEmpty());
    EXPECT_EQ(DifferenceFromStoredLog("skills/logs/dealt.log", summaries), "");
}

}  // namespace
}  // namespace BattleEngine
