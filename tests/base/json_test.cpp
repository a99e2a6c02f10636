#include "base/json.h"

#include <gtest/gtest.h>

namespace {

TEST(Json, KeepsKeyOrderAndNumbersAsWritten) {
    const std::string text =
        R"({"z":[1.50,1e3,-0,12345678901234567890123],"a":{"t":"a\"\n\u0001:","n":null},"f":[[],{},true]})";
    const std::optional<Json> json = Json::Parse(text);
    ASSERT_TRUE(json);
    EXPECT_EQ(json->ToString(), text);

    const Json::Array& numbers = (*json)["z"].Items();
    EXPECT_EQ(numbers[0].AsText(), "1.50");
    EXPECT_EQ(numbers[0].AsNumber<float>(), 1.5f);
    EXPECT_EQ(numbers[3].AsNumber<int64_t>(), std::nullopt);
    EXPECT_TRUE((*json)["a"]["missing"]["deeper"].IsNull());
}

TEST(Json, SetReplacesInPlace) {
    Json json;
    json.Set("os", "linux");
    json.Set("tries", 1);
    json.Set("os", Json::Array{false, 0.25});
    EXPECT_EQ(json.ToString(), R"({"os":[false,0.25],"tries":1})");
}

TEST(Json, RefusesDamagedText) {
    for (const std::string& text : std::vector<std::string>{"", "{", "[1,]", "{} {}", "\"a", std::string(99999, '[')}) {
        std::string why;
        EXPECT_FALSE(Json::Parse(text, &why)) << text.substr(0, 20);
        EXPECT_NE(why, "");
    }
}

}  // namespace
