#include "base/record.h"

#include <bit>
#include <map>
#include <random>

#include <gmock/gmock.h>

#include "base/poly.h"
#include "base/record_graph.h"
#include "base/record_json.h"
#include "base/record_tools.h"

namespace {

using namespace std::string_literals;
using testing::HasSubstr;

ENUM(Metal, Tin, Iron = 5, Gold, Rust = -1, Star = 0x10, );

struct Gem {
    RECORD(Gem);
    int FIELD_DEFAULT(carat, 3);
};

struct Trap {
    virtual ~Trap() = default;

    RECORD(Trap);
    int FIELD(damage);
};

struct Needle : Trap {
    RECORD(Needle, Trap);
    std::string FIELD(poison);
};
REGISTER_RECORD(Trap, Needle);

struct Curse : Trap {
    RECORD(Curse, Trap);
};

struct Box {
    RECORD(Box);
    std::string FIELD(label, 7);
};

struct Chest : Box {
    RECORD(Chest, Box);
    bool FIELD(locked);
    Metal FIELD(metal);
    float FIELD(weight);
    int64_t FIELD_DEFAULT(gold, 100);
    int times_opened = 0;
    std::string FIELD(code, SECRET);
    Bytes FIELD(seal);
    std::vector<Flag> FIELD(hinges);
    std::vector<Gem> FIELD_DEFAULT(gems, std::vector<Gem>(1));
    Optional<Gem> FIELD(crown);
    std::map<std::string, int> FIELD(coins);
    std::vector<Poly<Trap>> FIELD(traps);
};

struct Doll {
    RECORD(Doll);
    Optional<Doll> FIELD(inner);
};

Chest FullChest() {
    Needle needle;
    needle.damage = 9;
    needle.poison = "yew";

    Chest chest;
    chest.label = "상자 \"A\"";
    chest.locked = true;
    chest.metal = Metal::Gold;
    chest.weight = 0.1f;
    chest.gold = -9007199254740993;
    chest.code = "sesame";
    chest.seal = {0, 255};
    chest.hinges = {true, false};
    chest.gems = {{1}, {2}};
    chest.crown = Gem{8};
    chest.coins = {{"copper", 4}};
    chest.traps = {needle, {}};
    return chest;
}

TEST(Enum, KnowsItsNamesAndValues) {
    EXPECT_THAT(ValuesOf<Metal>(),
                testing::ElementsAre(Metal::Tin, Metal::Iron, Metal::Gold, Metal::Rust, Metal::Star));
    EXPECT_EQ(NameOf(Metal::Gold), "Gold");
    EXPECT_EQ(NameOf(Metal{2}), "");
    EXPECT_EQ(ParseEnum<Metal>("Rust"), Metal::Rust);
    EXPECT_EQ(ParseEnum<Metal>("rust"), std::nullopt);
}

TEST(Record, CopiesAreDeep) {
    const Chest chest = FullChest();
    Chest copy = chest;
    EXPECT_TRUE(SameRecord(chest, copy));

    copy.crown->carat = 1;
    EXPECT_FALSE(SameRecord(chest, copy));

    copy = chest;
    dynamic_cast<Needle&>(*copy.traps[0]).poison = "none";
    EXPECT_FALSE(SameRecord(chest, copy));
}

TEST(Record, DumpHidesSecretsAndDefaults) {
    Chest chest;
    chest.metal = Metal::Iron;
    chest.code = "sesame";
    chest.gems = {{3}, {4}};
    EXPECT_EQ(Dump(chest), "Chest{metal: Iron, code: <hidden>, gems: [Gem{}, Gem{carat: 4}]}");
}

TEST(RecordJson, WritesFieldsInOrderWithoutMaps) {
    EXPECT_EQ(ToJson(FullChest()),
              R"({"label":"상자 \"A\"","locked":true,"metal":6,"weight":0.1,"gold":-9007199254740993,"code":"sesame",)"
              R"("seal":[0,255],"hinges":[true,false],"gems":[{"carat":1},{"carat":2}],"crown":{"carat":8}})");
    EXPECT_THAT(ToJson(Chest()), HasSubstr(R"("crown":{"carat":3})"));
    EXPECT_EQ(ToJson(Doll()), R"({"inner":{"inner":null}})");
}

TEST(RecordJson, ReadsBackWhatItWrote) {
    Chest chest = FullChest();
    const std::optional<Chest> read = FromJson<Chest>(ToJson(chest) + "\0\0\0"s);
    chest.coins.clear();
    chest.traps.clear();
    ASSERT_TRUE(read);
    EXPECT_TRUE(SameRecord(*read, chest)) << Dump(*read);
}

TEST(RecordJson, SkipsUnknownKeysAndKeepsDefaults) {
    const auto read = FromJson<Chest>(R"({"old":{"gold":[1,{"gold":2}]},"coins":{"a":1},"gems":[{}],"label":"x"})");
    ASSERT_TRUE(read);
    EXPECT_EQ(Dump(*read), R"(Chest{label: "x"})");
}

TEST(RecordJson, RealsComeBackBitForBit) {
    // The first is the one value that goes wrong when it is read as a double and then narrowed.
    std::vector<float> reals = {7.038531e-26f, -0.0f, 1e-45f, 3.4028235e38f, -std::numeric_limits<float>::infinity()};
    for (std::mt19937 random(1); reals.size() < 2000;) {
        const float real = std::bit_cast<float>(static_cast<uint32_t>(random()));
        if (real == real) reals.push_back(real);
    }
    for (Chest chest; const float real : reals) {
        chest.weight = real;
        const std::optional<Chest> read = FromJson<Chest>(ToJson(chest));
        ASSERT_TRUE(read) << real;
        EXPECT_EQ(std::bit_cast<uint32_t>(read->weight), std::bit_cast<uint32_t>(real));
    }
}

TEST(RecordJson, DamagedTextGivesNoRecord) {
    for (const std::string& text : {""s, "null"s, "[]"s, R"({"label":"x")"s, R"({"label":1})"s, R"({"gold":"1"})"s,
                                    R"({"metal":4294967296})"s, R"({"gems":{}})"s, R"({"seal":[256]})"s,
                                    R"({"seal":["a"]})"s, "{}\0x"s, "{\"x\":" + std::string(99999, '[')}) {
        std::string why;
        EXPECT_FALSE(FromJson<Chest>(text, &why)) << text.substr(0, 40);
        EXPECT_NE(why, "");
    }
}

TEST(RecordGraph, ReadsBackEverything) {
    for (const Chest& chest : {FullChest(), Chest()}) {
        const std::optional<Chest> read = FromGraph<Chest>(ToGraph(chest) + "\0\0"s);
        ASSERT_TRUE(read);
        EXPECT_TRUE(SameRecord(*read, chest)) << Dump(*read);
    }
}

namespace Later {
struct Chest {
    RECORD(Chest);
    int FIELD_DEFAULT(handles, 2);
    int64_t FIELD(gold);
};
}  // namespace Later

TEST(RecordGraph, OutlivesChangesToItsRecord) {
    const auto read = FromGraph<Later::Chest>(ToGraph(FullChest()));
    ASSERT_TRUE(read);
    EXPECT_EQ(read->handles, 2);
    EXPECT_EQ(read->gold, FullChest().gold);
}

TEST(RecordGraph, RefusesOtherRootsUnlistedClassesAndEndlessNesting) {
    EXPECT_FALSE(FromGraph<Box>(ToGraph(FullChest())));

    Chest cursed;
    cursed.traps = {Curse()};
    EXPECT_FALSE(FromGraph<Chest>(ToGraph(cursed)));

    Doll doll;
    Doll* innermost = &doll;
    for (int i = 0; i < 200; ++i) innermost = &innermost->inner.emplace();
    EXPECT_FALSE(FromGraph<Doll>(ToGraph(doll)));
}

TEST(RecordGraph, DamageAtAnyByteGivesNoRecord) {
    const std::string bytes = ToGraph(FullChest());
    for (size_t at = 0; at < bytes.size(); ++at) {
        EXPECT_FALSE(FromGraph<Chest>(bytes.substr(0, at))) << at;
        for (const char flip : {'\x01', '\x80'}) {
            std::string damaged = bytes;
            damaged[at] ^= flip;
            EXPECT_FALSE(FromGraph<Chest>(damaged)) << at;
        }
    }
}

}  // namespace
