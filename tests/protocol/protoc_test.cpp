// Every message, both ways, against a real Protocol Buffers implementation.

#include <cstdlib>
#include <limits>
#include <random>

#include <gtest/gtest.h>

#include "base/files.h"
#include "base/record_tools.h"
#include "base/text.h"
#include "protocol/programs/schema.h"
#include "protocol/wire/wire.h"
#include "tests/support/temp_dir.h"

namespace protos {
namespace {

// Fills messages with values that are not the default, and writes down the same values as protoc prints them.
class Sampler {
public:
    // Sets every field, or about half of them.
    std::string Fields(const ValueType& type, void* message, bool is_full, const std::string& indent) {
        // The text is later compared byte for byte with protoc's output, so type.fields() has to
        // give the fields in the order in which protoc prints them.
        std::string text;
        for (const Field& field : type.fields()) {
            // Zero is no valid field number in Protocol Buffers, so such a field can't go into the
            // text, not even when is_full is set.
            if (field.number == 0 || (!is_full && Below(2) == 0)) continue;
            const ValueType& holder = *field.type;
            // A list gets one to three elements, never none, since an empty list would leave no
            // trace in the text. Anything else takes a single pass.
            for (size_t left = holder.kind == ValueKind::List ? 1 + Below(3) : 1; left > 0; --left) {
                // For a list, add makes room for one more element and gives its address. It is
                // filled before the next add, which may move the elements.
                void* value = holder.element ? holder.add(field.In(message)) : field.In(message);
                text += indent + std::string(WireName(field));
                // protoc prints a list as one line or block per element and repeats the name, so
                // an element looks just like a lone field.
                text += Value(holder.element ? *holder.element : holder, value, is_full, indent) + "\n";
            }
        }
        return text;
    }

private:
    template <class T>
    struct Choice {
        T value;
        const char* text;
    };

    // The result starts with its own separator, a colon for plain values and a brace for records,
    // so Fields can put it right after the name. With is_full set, a record that held its own type
    // would recurse without end.
    std::string Value(const ValueType& type, void* value, bool is_full, const std::string& indent) {
        switch (type.kind) {
            case ValueKind::Record: return " {\n" + Fields(type, value, is_full, indent + "  ") + indent + "}";
            case ValueKind::Int32: return Integer<int32_t>(value);
            case ValueKind::Int64: return Integer<int64_t>(value);
            case ValueKind::Enum: return Member(type.members(), value);
            case ValueKind::Bool: return OneOf<bool>(value, {{true, "true"}});
            case ValueKind::Double: return OneOf<double>(value, {{0.25, "0.25"}, {-1e300, "-1e+300"}});
            case ValueKind::Text: return OneOf<std::string>(value, {{"GOLD:1", "\"GOLD:1\""}, {"é", R"("\303\251")"}});
            // An empty block differs from a missing one and is still written, so it may be drawn
            // here. The other bytes are printed in octal: 0 as \000 and 255 as \377.
            default: return OneOf<Bytes>(value, {{{}, "\"\""}, {{0, 255, 'a'}, R"("\000\377a")"}});
        }
    }

    // Of either sign and of every length.
    template <class Number>
    std::string Integer(void* value) {
        const Number bits = static_cast<Number>(m_random());
        // Shifting keeps the sign and shortens the number. An int32 moves by 0 to 30 bits, so what
        // is left may be as small as -2 to 1.
        const Number drawn = bits >> Below(std::numeric_limits<Number>::digits);
        // Zero is the default and would be left out of the bytes, so the lowest number takes its
        // place.
        const Number number = drawn != 0 ? drawn : std::numeric_limits<Number>::min();
        StoreNumber(value, number);
        return ": " + std::to_string(number);
    }

    std::string Member(const EnumTable& table, void* value) {
        // Skips the first member, which is taken to be the default. The table must have at least
        // two members, or Below would divide by zero.
        const EnumTable::Member& member = table.Members()[1 + Below(table.Members().size() - 1)];
        StoreNumber(value, member.value);
        return ": " + std::string(member.name);
    }

    template <class T>
    std::string OneOf(void* value, const std::vector<Choice<T>>& choices) {
        const Choice<T>& choice = choices[Below(choices.size())];
        ValueAs<T>(value) = choice.value;
        return std::string(": ") + choice.text;
    }

    size_t Below(size_t limit) { return m_random() % limit; }

    // Seeded with the fixed default, so a failing sample comes back on the next run.
    std::mt19937_64 m_random;
};

// One message whose fields are samples of all the others, so that protoc is started only twice.
class Everything {
public:
    struct Sample {
        SchemaEntry entry;
        std::shared_ptr<void> message;
        std::string text;
    };

    Everything() {
        for (const auto& [name, entry] : Schema()) {
            if (entry.type->kind != ValueKind::Record) continue;
            // One sample has its fields all set, and two have a random half, which shows whether
            // absent fields are handled.
            for (const bool is_full : {true, false, false}) Add(name, entry, is_full);
        }
        schema += "}\n";
    }

    std::string schema = ProtoText("protos") + "message Everything {\n";
    std::vector<Sample> samples;

private:
    void Add(const std::string& name, const SchemaEntry& entry, bool is_full) {
        // Counts from 1 across all samples. The test counts the same way to work out each tag, so
        // samples must stay in this order.
        const size_t number = samples.size() + 1;
        const std::string field = Text::Fill("{0}_{1}", entry.type->name, number);
        schema += Text::Fill("  optional {0} {1} = {2};\n", name, field, number);
        const std::shared_ptr<void> message = entry.make();
        const std::string fields = m_sampler.Fields(*entry.type, message.get(), is_full, "  ");
        samples.push_back({entry, message, field + " {\n" + fields + "}\n"});
    }

    Sampler m_sampler;
};

// Seven bits to a byte, the lowest first, with the high bit set on all but the last: 300 becomes
// AC 02, as 300 is 2 * 128 + 44.
std::string Varint(size_t value) {
    const char low = static_cast<char>(value % 128);
    return value < 128 ? std::string(1, low) : static_cast<char>(low | 0x80) + Varint(value / 128);
}

std::string RunProtoc(const std::string& schema, std::string_view action, const std::string& input) {
    const TempDir folder;
    EXPECT_FALSE(Files::Write(folder / "all.proto", schema));
    EXPECT_FALSE(Files::Write(folder / "in", input));
    const std::string command =
        Text::Fill("cd '{0}' && protoc --{1}=protos.Everything all.proto <in >out", folder.Path().string(), action);
    // Not an ASSERT, since those need a function that returns void. After a failure the output is
    // likely empty, and the comparisons in the test fail too.
    EXPECT_EQ(std::system(command.c_str()), 0) << command;
    return Files::Read(folder / "out").value_or("");
}

// Takes as many bytes off the front as the expected text has.
std::string_view TakeLike(std::string_view& rest, std::string_view expected) {
    // substr stops at the end of rest, so output that is too short gives a mismatch. Hence the
    // next line removes taken.size() and not expected.size().
    const std::string_view taken = rest.substr(0, expected.size());
    rest.remove_prefix(taken.size());
    return taken;
}

TEST(Protoc, AgreesOnEveryMessageBothWays) {
    const Everything everything;
    std::string text;
    for (const Everything::Sample& sample : everything.samples) text += sample.text;
    const std::string encoded = RunProtoc(everything.schema, "encode", text);

    std::string ours;
    std::string_view theirs = encoded;
    size_t number = 0;
    for (const auto& [entry, message, sample_text] : everything.samples) {
        const std::string body = WriteMessage(*entry.type, message.get());
        // A tag is the field number times 8 plus the wire type, 2 for anything with a length.
        // Sample 16 gives 130, which is 82 01.
        const std::string head = Varint(++number * 8 + 2) + Varint(body.size());
        ours += head + body;
        // Comparing piece by piece names the sample that differs. The test stops there, because
        // later pieces would no longer line up.
        ASSERT_EQ(TakeLike(theirs, head), head) << sample_text;
        const std::string_view their_body = TakeLike(theirs, body);
        ASSERT_EQ(their_body, body) << sample_text;

        const std::shared_ptr<void> read = entry.make();
        ASSERT_EQ(ReadMessage(*entry.type, read.get(), their_body), std::nullopt) << sample_text;
        ASSERT_TRUE(SameValue(*entry.type, read.get(), message.get())) << sample_text;
    }

    const std::string decoded = RunProtoc(everything.schema, "decode", ours);
    std::string_view printed = decoded;
    for (const Everything::Sample& sample : everything.samples) ASSERT_EQ(TakeLike(printed, sample.text), sample.text);
}

TEST(Schema, ListsEveryDeclaration) {
    // A lower bound, so that adding messages doesn't break the test.
    EXPECT_GE(Schema().size(), 526u);
    // No field holds these two.
    EXPECT_TRUE(Schema().contains("LoginGlobalRequest.device"));
    EXPECT_TRUE(Schema().contains("ChatMessageType"));
}

}  // namespace
}  // namespace protos
