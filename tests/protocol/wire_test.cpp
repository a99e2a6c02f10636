// The rules of the wire form, against bytes that were worked out by hand.
#include "protocol/wire/wire.h"

#include <cmath>
#include <sstream>

#include <gmock/gmock.h>

#include "base/record_tools.h"
#include "base/text.h"
#include "protocol/crusade.h"
#include "protocol/guild.h"
#include "protocol/lobby.h"
#include "protocol/programs/schema.h"
#include "protocol/result_codes.h"
#include "protocol/save_points.h"
#include "tests/support/allocations.h"

namespace protos {

// No real message holds its own type.
struct Chain {
    MESSAGE(Chain);
    // A Chain can't contain another Chain directly, so Optional has to keep its value elsewhere.
    // That also keeps a link in place while deeper ones are added.
    Optional<Chain> FIELD(next, 1);
};

namespace {

// Bytes must be set apart by spaces: "0102" would be read as the single number 258 and cut down to
// 02. Reading stops at the first thing that isn't a hex number.
std::string FromHex(const std::string& hex) {
    std::istringstream digits(hex);
    std::string bytes;
    for (int byte = 0; digits >> std::hex >> byte;) bytes += static_cast<char>(byte);
    return bytes;
}

std::string Repeat(const std::string& text, int times) {
    return Text::Join(std::vector(times, text), "");
}

// A varint holds seven bits per byte, so the 64 set bits take nine full bytes and a tenth with the
// last bit. The spaces at both ends let it be joined to other digits. 32-bit fields use it too, as
// their sign is extended to 64 bits.
const std::string MINUS_ONE = " FF FF FF FF FF FF FF FF FF 01 ";

struct Reading {
    const char* rule;
    const char* message;
    std::string input;
    // The dump of what is read, without the message's name.
    const char* fields;
    // What is written from that, where it is not the input.
    std::optional<std::string> output = std::nullopt;
};

// To read a row, split each tag into field number and wire type: 20 is 32, or 4 * 8 + 0, so field
// 4 as a varint. In the mixed list, 18 00 is one element of field 3, 1A 02 02 14 is a packed run
// of 2 and 20, and 1A 00 is an empty run. The output gives fields in the order of their numbers
// and each element its own tag.
const Reading READINGS[] = {
    {"no bytes", "LobbyResponse", "", "{}"},
    {"a negative number", "CrusadeState.Step", "20" + MINUS_ONE, "{selected_card: -1}"},
    {"... without its sign extended", "Timestamp", "08 FF FF FF FF 0F", "{seconds: -1}", "08" + MINUS_ONE},
    {"64 bits", "LobbyResponse", "40 80 E4 97 D0 12", "{inven_rev: 5000000000}"},
    {"a real", "CrusadeState.CharHealth", "19 00 00 00 00 00 00 F0 3F", "{health: 1}"},
    {"defaults that were sent", "Rune", "08 00 20 00 3A 00 40 00", "{}", ""},
    {"an empty record", "GuildProcessJoinRequest", "0A 00", "{process: Process{}}"},
    {"an empty block", "LobbyResponse.Story", "12 00", "{flags: <0 bytes>}"},
    {"defaults in lists", "CheatCheatCheatRequest", "0A 00 12 00 20 00",
     "{empty_me: [\"\"], give_me: [Item{}], char_lost_exp: [0]}"},
    {"packed, unpacked and mixed", "CrusadeState.Step", "18 00 1A 02 02 14 08 03 18 1E 1A 00",
     "{nth: 3, cards: [Hidden, EncounterUser, Clear, LootWatchNormalBox]}", "08 03 18 00 18 02 18 14 18 1E"},
    {"a list in two runs", "GuildSearchResponse", "12 02 08 01 12 02 08 02 08 64 12 02 08 03",
     "{result: TEMPORARY_ERROR, guilds: [Guild{id: 1}, Guild{id: 2}, Guild{id: 3}]}",
     "08 64 12 02 08 01 12 02 08 02 12 02 08 03"},
    {"the last one wins", "Item", "0A 02 61 62 10 01 0A 01 63 10 02", "{item_id: \"c\", quantity: 2}",
     "0A 01 63 10 02"},
    {"records merge", "DungeonExitResponse", "4A 04 08 05 18 01 4A 02 18 02",
     "{dungeon_quest: DungeonQuestDelta{schedule_id: 5, cleared: [1, 2]}}", "4A 06 08 05 18 01 18 02"},
    {"blocks join", "LobbyResponse.Tutorial", "0A 02 AA BB 0A 01 CC", "{flags: <3 bytes>}", "0A 03 AA BB CC"},
    {"fixed forms", "Rune", "0D FF FF FF FF 11 07 00 00 00 00 00 00 00 25 02 00 00 00 45 01 00 00 00",
     "{id: -1, no: 7, stat: AP_PER, locked: true}", "08" + MINUS_ONE + "10 07 20 02 40 01"},
    {"fixed forms in a list", "Character.Artifact", "25 01 00 00 00 25 02 00 00 00 20 03", "{slots: [1, 2, 3]}",
     "20 01 20 02 20 03"},
    {"an unlisted result code", "ExploreCancelResponse", "08 BF 50", "{result: 10303}"},
    {"unknown fields go last", "LobbyResponse.Story", "08 81 00 12 01 02 1A 01 FF 25 01 02 03 04",
     "{unknown_fields: <11 bytes>, flags: <1 bytes>}", "12 01 02 08 81 00 1A 01 FF 25 01 02 03 04"},
    {"... each in its own record", "DailyOccur", "0A 04 10 09 08 01 10 02",
     "{last: Timestamp{unknown_fields: <2 bytes>, seconds: 1}, daily: 2}", "0A 04 08 01 10 09 10 02"},
    {"unknown groups", "Timestamp", "13 08 07 1B 1C 14 08 01", "{unknown_fields: <6 bytes>, seconds: 1}",
     "08 01 13 08 07 1B 1C 14"},
};

TEST(Wire, ReadsAndWritesByTheRules) {
    for (const Reading& reading : READINGS) {
        SCOPED_TRACE(reading.rule);
        // The dotted name must be a key of the schema, as at throws for any other.
        const SchemaEntry& entry = Schema().at(reading.message);
        const std::shared_ptr<void> message = entry.make();
        EXPECT_EQ(ReadMessage(*entry.type, message.get(), FromHex(reading.input)), std::nullopt);
        // The dump starts with the type's own name, which the table leaves out.
        EXPECT_EQ(DumpValue(*entry.type, message.get()), std::string(entry.type->name) + reading.fields);
        EXPECT_EQ(WriteMessage(*entry.type, message.get()), FromHex(reading.output.value_or(reading.input)));
    }
}

TEST(Wire, TellsEachKindOfDamageApart) {
    using enum WireError;
    // Some rows sit right at a limit. The tag 88 80 80 80 10 is 2^32 + 8, which would pass for
    // field 1 if cut to 32 bits. A tenth byte of 02 would be bit 64 of a number. 13 opens a group
    // for field 2, and 1C closes one for field 3, so they don't match. The last row must fail on
    // depth before the reader notices that no group is closed.
    const std::tuple<const char*, std::string, WireError> cases[] = {
        {"Timestamp", "08", CutOff},
        {"Timestamp", "08 80", CutOff},
        {"Timestamp", "0D 01 02 03", CutOff},
        {"Timestamp", "13 08 01", CutOff},
        {"Item", "0A 02 61", CutOff},
        {"Item", "0A" + MINUS_ONE, CutOff},
        {"DailyOccur", "0A 01 08 10 01", CutOff},
        {"Character", "4A 01 80 08 01", CutOff},
        {"Timestamp", "00 00", BadFieldNumber},
        {"Timestamp", "88 80 80 80 10 01", BadFieldNumber},
        {"Timestamp", "0A 00", WrongWireType},
        {"Timestamp", "0B 0C", WrongWireType},
        {"Timestamp", "16", WrongWireType},
        {"Item", "08 01", WrongWireType},
        {"DailyOccur", "08 01", WrongWireType},
        {"Character", "40 01", WrongWireType},
        {"CrusadeState.CharHealth", "1D 00 00 80 3F", WrongWireType},
        {"Timestamp", "0C", StrayGroupEnd},
        {"Timestamp", "13 1C", StrayGroupEnd},
        {"Stamina", "08 FF FF FF FF FF FF FF FF FF 02", NumberTooLarge},
        {"ExploreCancelResponse", "08 80 80 80 80 10", NumberTooLarge},
        {"Rune", "40 02", BadFlag},
        {"DungeonInfoResponse.Chapter", "1A 02 01 02", BadFlag},
        {"Rune", "20 10", BadEnumValue},
        {"Rune", "20" + MINUS_ONE, BadEnumValue},
        {"CrusadeState.Step", "1A 01 08", BadEnumValue},
        {"MatchUser", "30 02", BadEnumValue},
        {"Timestamp", Repeat("13 ", 100'000), NestedTooDeep},
    };
    for (const auto& [name, hex, error] : cases) {
        const SchemaEntry& entry = Schema().at(name);
        // The message lives until the end of the whole expression, so the bare pointer holds
        // during the read. The hex is shortened because the nesting case has 300,000 characters.
        EXPECT_EQ(ReadMessage(*entry.type, entry.make().get(), FromHex(hex)), error)
            << name << ": " << hex.substr(0, 40);
    }
}

TEST(Wire, LimitsNesting) {
    Chain chain;
    Chain* last = &chain;
    // last moves on to the newest link, so the chain ends with exactly MAX_WIRE_DEPTH records
    // inside the outer one, the deepest that may be read.
    for (int depth = 0; depth < MAX_WIRE_DEPTH; ++depth) last = &last->next.emplace();
    EXPECT_TRUE(FromWire<Chain>(ToWire(chain)));

    // One link more is too many. The limit shows on reading; ToWire still writes this chain.
    last->next.emplace();
    WireError why{};
    EXPECT_FALSE(FromWire<Chain>(ToWire(chain), &why));
    EXPECT_EQ(why, WireError::NestedTooDeep);
}

TEST(Wire, GrowsListsAndBlocksThatArriveInManyRunsOnlyAFewTimes) {
    // Three fields take turns: 3A is field 7, 50 is field 10, and 9A 01 is 154, or field 19 with a
    // length. No run tells how many more will follow.
    const std::string bytes = Repeat(FromHex("3A 00 50 01 9A 01 03 0A 01 FF"), 10'000);
    // Reading once beforehand makes the tables of the type, so that they don't count as
    // allocations below.
    ASSERT_TRUE(FromWire<LobbyResponse>(""));
    const size_t before = AllocationCount();
    EXPECT_EQ(FromWire<LobbyResponse>(bytes)->inventory.size(), 10'000u);
    // Doubling reaches 10,000 elements in about 14 steps, whereas growing anew for each run would
    // take thousands of allocations.
    EXPECT_LT(AllocationCount() - before, 100u);
}

TEST(Wire, WritesNestedLengthsOfEverySize) {
    // The sizes at which a length needs one more byte: 2^7, 2^14 and 2^21.
    for (const int edge : {128, 16'384, 2'097'152}) {
        // The outer records reach the edge before the string does, as each adds a few bytes. With
        // 126 letters the Item is already 128 bytes long, because its tag and length take two.
        for (int size = edge - 12; size <= edge; ++size) {
            InventoryDelta delta;
            delta.tl_addremoved.push_back({.item = Item{.item_id = std::string(size, 'x')}, .after = 7});
            const std::optional<InventoryDelta> back = FromWire<InventoryDelta>(ToWire(delta));
            EXPECT_TRUE(back && SameRecord(*back, delta)) << size;
        }
    }
}

TEST(Wire, LeavesOutMinusZeroButNotNaN) {
    using Health = CrusadeState::CharHealth;
    // Minus zero equals zero, so it counts as the default and its sign is lost. NaN equals
    // nothing, not even the default, so it is written.
    EXPECT_EQ(ToWire(Health{.health = -0.0}), "");
    EXPECT_TRUE(std::isnan(FromWire<Health>(ToWire(Health{.health = NAN}))->health));
}

TEST(Wire, RefusesToWriteAValueOutsideItsEnumeration) {
    // Reading reports such a value as BadEnumValue, but writing throws. The next line shows that
    // list elements are checked as well.
    EXPECT_THROW(ToWire(GuildConfigRequest{.terms = GuildJoinTerms{5}}), std::logic_error);
    EXPECT_THROW(ToWire(CrusadeState::Step{.cards = {CrusadeState::Card{8}}}), std::logic_error);
}

TEST(Messages, DumpsHideCredentials) {
    const std::pair<const char*, const char*> cases[] = {
        {"GuestAuthRequest", "0A"}, {"AuthResponse", "12"}, {"CheatCheatCheatRequest", "1A"}};
    for (const auto& [name, key] : cases) {
        const SchemaEntry& entry = Schema().at(name);
        const std::shared_ptr<void> message = entry.make();
        // The key is the tag, \x06 the length, and sesame the six letters. The escape ends before
        // the s only because s is no hex digit.
        ReadMessage(*entry.type, message.get(), FromHex(key) + "\x06sesame");
        EXPECT_THAT(DumpValue(*entry.type, message.get()), testing::EndsWith(": <hidden>}")) << name;
    }
}

TEST(Messages, NoTokenOrPasswordIsLeftUnmarked) {
    for (const auto& [name, entry] : Schema()) {
        // Enumerations are in the schema too, and have no fields.
        if (!entry.type->fields) continue;
        for (const Field& field : entry.type->fields()) {
            const bool looks_secret = field.name.ends_with("token") || field.name.ends_with("password");
            // Works one way only: a field with another name may be marked as well.
            EXPECT_TRUE(field.is_secret || !looks_secret) << name << "." << field.name;
        }
    }
}

TEST(SavePoints, CountFromTheLastByte) {
    std::vector<int> passed;
    for (int point = -9; point < 40; ++point) {
        // The last byte, 03, holds bits 0 to 7 and the one before it, 81, bits 8 to 15. Bits 0, 1,
        // 8 and 15 are set, yet 0 isn't a point. Points below it or past the last bit count as not
        // passed.
        if (HasSavePoint(Bytes{0x81, 0x03}, point)) passed.push_back(point);
    }
    EXPECT_THAT(passed, testing::ElementsAre(1, 8, 15));
    EXPECT_FALSE(HasSavePoint({}, 1));
    EXPECT_FALSE(HasSavePoint(Bytes{}, 1));
}

}  // namespace
}  // namespace protos
