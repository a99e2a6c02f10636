/*
 * Turns ids, enums and numbers into the localized strings that screens show. Plain names come from
 * a fixed text id or from a base id plus the enum's number. A skill's text is built by Describe,
 * which joins one locale sheet per upgrade, tidies the markup and fills in the values; both public
 * skill functions only choose its range of upgrades. The functions keep no state between calls, so
 * a label must be written again when its data changes.
 */
#include "ui/game_texts.h"

#include "base/log.h"
#include "state/characters/char_info.h"
#include "state/present.h"
#include "ui/nodes.h"

using namespace GameData;

namespace {

constexpr UiText NOTHING{0};
constexpr UiText WEARS_RUNES{1240};
constexpr UiText IN_ARENA{1365};
constexpr UiText CHAMPION{1873};
constexpr UiText CHALLENGER{1874};
constexpr UiText ALL_RUNES{2132};
constexpr UiText EXPLORING{2243};
constexpr UiText WEARS_ARTIFACTS{2317};
constexpr UiText SKILL_STILL_ASLEEP{2372};
// A category's number is added to this, so the rune names must stand among the texts in the order
// of the enum.
constexpr int BEFORE_RUNE_NAMES = 1267;
constexpr int BEFORE_TIER_NAMES = 1868;
constexpr int LEVELS_A_TIER = 3;

constexpr int LONGEST_COUNTED_TURNS = 50;
// From this id on a skill has one text, whatever its upgrades.
constexpr int FIRST_PLAIN_SKILL = 45001;

// The sheets of one style follow each other, one per upgrade: upgrade 2 of a simple text is two
// sheets after SKILL_TEXT_SIMPLE_AWAKEN_0. The sum isn't checked, so the caller must stay within
// the sheets that exist.
std::string SkillText(const SkillWording& skill, int upgrade) {
    const LocaleSheet first =
        skill.simple ? LocaleSheet::SKILL_TEXT_SIMPLE_AWAKEN_0 : LocaleSheet::SKILL_TEXT_DETAIL_AWAKEN_0;
    return LocaleText(static_cast<LocaleSheet>(NumberOf(first) + upgrade), skill.skill_id);
}

// A detailed text has paragraphs between bars, and an upgrade adds a row to each of them.
std::string WithUpgrade(std::string_view text, std::string_view upgrade) {
    // "a|b" with "x|y" becomes "a\nx|b\ny". The bars are kept, so that the next upgrade can be
    // merged into the result in the same way.
    const auto additions = Text::Split(upgrade, '|');
    std::string joined;
    size_t index = 0;
    for (const auto& paragraph : Text::Split(text, '|')) {
        (joined += index == 0 ? "" : "|") += paragraph;
        // With fewer additions than paragraphs, the paragraphs left over stay as they are.
        if (index < additions.size()) (joined += '\n') += additions[index];
        ++index;
    }
    return joined;
}

// Both ends of the range count. When they are equal the loop doesn't run, and the text of that
// single upgrade is the result.
std::string Describe(const SkillWording& skill, int first_upgrade, int last_upgrade) {
    if (skill.skill_id == 0) return "WRONG_SKILL_ID : 0";
    const JoSkillDataRow* row = Tables().GetSkillData(skill.skill_id);
    if (!row) return Text::Fill("CAN'T FIND DATA : {0}", skill.skill_id);
    if (skill.is_awaken_skill && skill.reinforcement_count <= 0 && skill.mismatch_count <= 0) return SKILL_STILL_ASLEEP;

    std::string text = SkillText(skill, first_upgrade);
    for (int upgrade = first_upgrade + 1; upgrade <= last_upgrade; ++upgrade) {
        text = skill.simple ? text + '\n' + SkillText(skill, upgrade) : WithUpgrade(text, SkillText(skill, upgrade));
    }
    // This has to wait until the last merge, because WithUpgrade finds the paragraphs by their
    // bars.
    if (!skill.simple) text = Text::Replace(text, "|", "\n\n");
    text = Text::Replace(text, "[c][/c] ", "");
    // A row without arguments leaves early, so braces in its text aren't taken for placeholders.
    if (row->arr_can_be_locale_arg_idx.empty()) return text;
    const std::vector<std::string> values = row->GetAllArgWithDeltaByAwakenString(
        skill.reinforcement_count, skill.is_awaken_skill, skill.mismatch_count, skill.show_type);
    return Text::FillFrom(text, std::vector<Text::Argument>(values.begin(), values.end()));
}

}  // namespace

std::string SetNumberAddComma(int64_t number) {
    return Text::Format(number, "N0");
}

std::string QuantityText(int64_t quantity) {
    return QUANTITY_PREFIX() + Text::Format(quantity);
}

std::string LevelText(int level) {
    return LEVEL_PREFIX() + Text::Format(level);
}

std::string TurnsText(int turns) {
    return turns > LONGEST_COUNTED_TURNS ? "∞" : Text::Format(turns);
}

std::string GetRuneStatString(bool is_percentage, float value) {
    if (!is_percentage) return Text::Format(Truncate(value));
    // Rounding to three decimals first removes the noise of the float, before the format cuts to
    // two: 0.125 gives 12.5 and so "12.5%".
    return Text::Fill("{0:0.##}%", std::round(static_cast<double>(value * 100) * 1000) / 1000);
}

// The names cover ARIES to HERCULES without a gap. A category outside that range is logged and
// gets the text NOTHING.
std::string GetRuneName(RuneCategory category) {
    if (category == RuneCategory::ALL) return ALL_RUNES;
    if (category >= RuneCategory::ARIES && category <= RuneCategory::HERCULES)
        return UiText{BEFORE_RUNE_NAMES + NumberOf(category)};
    Log::Error("The rune category {0} has no name.", category);
    return NOTHING;
}

std::string GetRewardTierName(TierType tier, int level) {
    if (tier == TierType::CHAMPION) return CHAMPION;
    // One more in the tier's number moves the id by three, one more level by one: number 0 at
    // level 2 would give 1868 + 0 + 2 = 1870. The two tiers with a text of their own ignore the
    // level.
    return tier == TierType::CHALLENGER ? CHALLENGER
                                        : UiText{BEFORE_TIER_NAMES + LEVELS_A_TIER * NumberOf(tier) + level};
}

std::string GetBattleTypeLocale(CharBattleType type, bool for_description) {
    switch (type) {
        case CharBattleType::JUMP_ATTACK: return UiText{for_description ? 2313 : 2288};
        case CharBattleType::JUMP_ATTACK_DEFENCE: return UiText{for_description ? 2314 : 2289};
        case CharBattleType::BACK_ATTACK: return UiText{for_description ? 2390 : 2290};
        case CharBattleType::BACK_ATTACK_DEFENCE: return UiText{for_description ? 2391 : 2291};
        case CharBattleType::UNKNOWN: return UiText{2690};
        default: return NOTHING;
    }
}

// Both labels are written even when the character has no row, so a reused label doesn't keep the
// names of the one before.
void UpdateCharBattleTypeLabel(Label& first, Label& second, int char_id) {
    const JoCharAllyMasterRow* row = Tables().GetCharAllyData(char_id);
    const auto name = [](CharBattleType type) {
        return type == CharBattleType::NONE ? "" : GetBattleTypeLocale(type, false);
    };
    SetText(&first, row ? name(row->battle_type1) : "");
    SetText(&second, row ? name(row->battle_type2) : "");
}

bool UpdateBusyLabel(const CharInfo& character, Node& group, Label& label) {
    const bool is_busy = character.CheckCharBusy(false);
    group.SetActive(is_busy);
    if (!is_busy) return false;
    // The first reason that holds wins. EXPLORING is whatever remains, so a new way of being busy
    // needs a branch of its own above it.
    SetText(&label, character.CheckEquipRune()                  ? WEARS_RUNES
                    : character.CheckEquipArtifact()            ? WEARS_ARTIFACTS
                    : character.IsInParty(PartyType::ARENA_DEF) ? IN_ARENA
                                                                : EXPLORING);
    return true;
}

std::string GetSkillDescription(const SkillWording& skill) {
    // Skill 45000 with three upgrades reads sheets 0 to 3, while skill 45001 reads sheet 0 alone.
    return Describe(skill, 0, skill.skill_id < FIRST_PLAIN_SKILL ? skill.upgrade_count : 0);
}

std::string GetSkillDescOnlyOnce(SkillWording skill) {
    // The skill is a copy, so the caller's stays unchanged. With the flag set, a skill without
    // reinforcements and mismatches is described as still asleep.
    skill.is_awaken_skill = true;
    return Describe(skill, skill.upgrade_count, skill.upgrade_count);
}
