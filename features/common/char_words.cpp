/*
 * Maps classes and rarities to numbered texts, which become strings as they are returned.
 */
#include "features/common/char_words.h"

#include "base/texts.h"

using GameData::ClassType;
using GameData::Rarity;

namespace {

constexpr UiText RARITY_R{1300};
constexpr UiText RARITY_SR{1301};
constexpr UiText RARITY_SSR{1302};
constexpr UiText TANKER{1626};
constexpr UiText DEALER{1627};
constexpr UiText SUPPORTER{1628};

}  // namespace

std::string GetClassName(ClassType class_type) {
    switch (class_type) {
        case ClassType::DEALER: return DEALER;
        case ClassType::TANKER: return TANKER;
        case ClassType::SUPPORTER: return SUPPORTER;
        // ClassType::NONE ends up here, so a caller can show the result without checking the class
        // first.
        default: return {};
    }
}

std::string GetRarityName(Rarity rarity) {
    switch (rarity) {
        case Rarity::R: return RARITY_R;
        case Rarity::SR: return RARITY_SR;
        case Rarity::SSR: return RARITY_SSR;
        // Rarity N has no text of its own and gives an empty string.
        default: return {};
    }
}
