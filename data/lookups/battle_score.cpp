// The number that stands for a character's strength, and the names of stats and skill slots.
#include "base/locale_ruler.h"
#include "base/log.h"
#include "base/numbers.h"
#include "data/local_game_data.h"

namespace GameData {

namespace {

// Widens the stat to float before multiplying, and rounds the product up once. A stat of 101 with
// weight 0.5 gives 50.5, which counts as 51.
int Weighted(int stat, float weight) {
    return RoundUp(static_cast<float>(stat) * weight);
}

// The division comes first: the other order differs in the last bit, which rounding up shows.
int WeightedPercent(int stat, int weight) {
    // The cast before the division keeps the fraction: 155 / 100 is 1.55 here, where whole numbers
    // would give 1. With weight 3 that makes 4.65, rounded up to 5.
    return RoundUp(static_cast<float>(stat) / 100 * static_cast<float>(weight));
}

// There is no default case, so a compiler can warn when a new Stat lacks one. MAX and any value
// outside the enum leave the switch, are logged, and get key 1.
int LocaleKeyOf(Stat stat) {
    switch (stat) {
        case Stat::AP: return 1652;
        case Stat::HP: return 1196;
        case Stat::DP: return 1653;
        case Stat::CRI: return 1654;
        case Stat::CRI_DMG: return 1655;
        case Stat::DP_P: return 1656;
        case Stat::CRI_R: return 1212;
        case Stat::DMG_INC: return 1213;
        case Stat::DMG_DEC: return 1214;
        case Stat::FIRST_ATTACK_POINT: return 1642;
        case Stat::MAX: break;
    }
    Log::Error("{0} 타입의 Locale ID가 없습니다.", stat);
    return 1;
}

// Both ordinary skill slots share one label. A slot without a case gets key 0 and, unlike the Stat
// overload, leaves nothing in the log.
int LocaleKeyOf(SkillIndex slot) {
    switch (slot) {
        case SkillIndex::ACTIVE: return 1916;
        case SkillIndex::SKILL_0:
        case SkillIndex::SKILL_1: return 1317;
        case SkillIndex::AWAKEN: return 2412;
    }
    return 0;
}

}  // namespace

// Each term is a whole number before the sum is taken, so rounding happens per stat and not on the
// total. Two terms of 0.5 add 2 to the sum, not 1.
int LocalGameData::CharBattleScore(const BattleScoreInput& character) const {
    const JoConstDataRow& weights = ConstData();
    // This is the divisor of the last step, so zero has to leave before the division.
    if (weights.power_const == 0) return 0;
    const int terms[] = {
        Weighted(character.ap, weights.power_const_ap),
        Weighted(character.hp, weights.power_const_hp),
        WrapMul(character.dp, weights.power_const_dp),
        WeightedPercent(character.cri, weights.power_const_cri),
        WeightedPercent(character.cri_dmg, weights.power_const_cri_dmg),
        WeightedPercent(character.dmg_inc, weights.power_const_dmg_inc),
        WeightedPercent(character.dmg_dec, weights.power_const_dmg_dec),
        WrapMul(character.awaken, weights.power_const_awaken),
        WrapMul(character.weapon_matches, weights.power_const_arti_match),
        WrapMul(character.weapon_mismatches, weights.power_const_arti_miss_match),
    };
    int sum = 0;
    for (int term : terms) sum = WrapAdd(sum, term);
    // In 64 bits even the lowest int divided by -1 has a result. The fraction is dropped towards
    // zero, so 1999 over 1000 scores 1.
    return static_cast<int>(int64_t{sum} / weights.power_const);
}

// The positions are fixed, so whoever fills the list must keep this layout. Entries 16 and 17 are
// passed over, and at() throws for a list with fewer than 20 entries.
int LocalGameData::CalcCharBattleScoreForStatList(const std::vector<int>& l_stat) const {
    return CharBattleScore({
        .ap = l_stat.at(11),
        .hp = l_stat.at(12),
        .dp = l_stat.at(13),
        .cri = l_stat.at(14),
        .cri_dmg = l_stat.at(15),
        .dmg_inc = l_stat.at(18),
        .dmg_dec = l_stat.at(19),
        .awaken = l_stat.at(5),
        .weapon_matches = l_stat.at(6),
        .weapon_mismatches = l_stat.at(7),
    });
}

// A stat without a key of its own still yields a look-up, under the fallback key 1.
std::string LocalGameData::GetStatLocale(Stat stat) {
    return LocaleText(LocaleSheet::UI_TEXT, LocaleKeyOf(stat));
}

std::string LocalGameData::GetLocaleBySkillType(SkillIndex skill_idx) {
    return LocaleText(LocaleSheet::UI_TEXT, LocaleKeyOf(skill_idx));
}

}  // namespace GameData
