/*
 * Derives the parts of a character's record that no single column gives, and answers questions
 * about stats, awakenings and pictures from the finished record. A skill tree arrives as a list of
 * entries, each packed into a bit history and a period; the awakening queries fetch that pair back
 * through BranchOf. Picture queries look for the skin first and fall back on the character's own
 * look. The queries change nothing, but they rely on Complete having run.
 */
#include "data/tables/character_tables.h"

#include <algorithm>

#include "base/numbers.h"
#include "data/lookups/query.h"
#include "data/row_reader.h"
#include "data/tables/const_table.h"

namespace GameData {

namespace {

// ReadBranch reads the columns s1 to s9, so a history uses bits 1 to 9 and its bit 0 stays clear.
constexpr int LAST_AWAKENING_IN_TREE = 9;

// One slot of a skill tree.
struct Branch {
    int history = 0;
    int period = 0;
};

// "O" marks an awakening that reinforces the slot, "P" one that also upgrades it.
Branch ReadBranch(const Cells& entry) {
    // The -1 survives when no awakening is marked "P", and IsInAwakenPeriod takes it as never.
    Branch branch{.period = -1};
    for (int awaken = 1; awaken <= LAST_AWAKENING_IN_TREE; ++awaken) {
        const std::string mark = entry.At(Text::Fill("s{0}", awaken)).Text();
        // With "O" in s1 and "P" in s3 the history is 2 + 8 = 10 and the period 3. If several are
        // marked "P", the last one sets the period.
        if (mark == "O" || mark == "P") branch.history |= 1 << awaken;
        if (mark == "P") branch.period = awaken;
    }
    return branch;
}

// The names are shifted by one: SKILL_0 reads the skill_1 fields and SKILL_1 the skill_2 fields.
// AWAKEN has no branch and gets zeros, so callers that need more for it must handle it first.
Branch BranchOf(const SkillTree& tree, SkillIndex slot) {
    switch (slot) {
        case SkillIndex::ACTIVE: return {tree.active_awaken_history, tree.active_awaken_period};
        case SkillIndex::SKILL_0: return {tree.skill_1_awaken_history, tree.skill_1_awaken_period};
        case SkillIndex::SKILL_1: return {tree.skill_2_awaken_history, tree.skill_2_awaken_period};
        default: return {};
    }
}

std::vector<int> ReadAreas(const Cells& cells, const char* column) {
    const Cells cell = cells.At(column);
    std::vector<int> ids = cell.As<std::vector<int>>();
    // An empty list is accepted as no area. A single id is refused because the area before the
    // extension and the one after it are both needed.
    if (ids.size() == 1) cell.Fail(Text::Fill("{0}의 리스트에는 최소 2개이상의 값이 있어야 합니다.", column));
    return ids;
}

// The sum is in single precision and the power in double, so 200 at 10% and three stars is 243, not 242.
int Grown(int base, int per_level, int level, int star, const JoConstDataRow& constants) {
    // Level 1 and star 1 add nothing: base 100 with 10 per level gives 140 at level 5 and star 1.
    const int at_level = WrapAdd(base, WrapMul(per_level, WrapSub(level, 1)));
    return RoundUp(at_level * Power(constants.star_up_stat + 1.0f, WrapSub(star, 1)));
}

// A character's row and its skins call their pictures' atlases alike.
std::string_view AtlasOf(const auto& look, SpriteType type) {
    // The result is a view into the record passed in and must not outlive it. Empty means that
    // there is no such picture.
    switch (type) {
        case SpriteType::CHAR_THUMB: return look.thumb_atlas_name;
        case SpriteType::CHAR_ILLUST: return look.illust_atlas_name;
        case SpriteType::CHAR_ILLUST_S: return look.illust_s_atlas_name;
        case SpriteType::CHAR_CUTSCENE: return look.cutscene_atlas_name;
        case SpriteType::SKIN_THUMB: return look.skin_thumb_atlas_name;
        case SpriteType::STAGE_BOSS: return look.boss_atlas_name;
        case SpriteType::CHAR_ACTIVE_CUTIN: return look.active_cutin_atlas_name;
        default: return {};
    }
}

}  // namespace

void SkillTree::Complete(const Cells& cells) {
    for (const Cells& entry : cells.Items()) {
        const std::string slot = entry.At("skill_type").Text();
        const Branch branch = ReadBranch(entry);
        const auto keep = [&](int& history, int& period) {
            history = branch.history;
            period = branch.period;
        };
        if (slot == "ACTIVE_SKILL") keep(active_awaken_history, active_awaken_period);
        if (slot == "SKILL_1") keep(skill_1_awaken_history, skill_1_awaken_period);
        if (slot == "SKILL_2") keep(skill_2_awaken_history, skill_2_awaken_period);
        // Only the period is kept here, since the areas are switched once and not reinforced.
        if (slot == "AOE_EXTEND") aoe_awaken_period = branch.period;
    }
}

int SkillTree::GetTotalReinforcementCount(SkillIndex slot, int awaken) const {
    if (slot == SkillIndex::AWAKEN) return awaken;
    int count = 0;
    // The cap at 31 matches the mask in IsReinforcementAwaken; without it step 33 would test bit 1
    // again and count the first awakening twice.
    for (int step = 1; step <= std::min(awaken, 31); ++step) count += IsReinforcementAwaken(slot, step);
    return count;
}

bool SkillTree::IsReinforcementAwaken(SkillIndex slot, int awaken) const {
    if (slot == SkillIndex::AWAKEN) return true;
    const int history = BranchOf(*this, slot).history;
    return history > 0 && (history >> (awaken & 31) & 1) != 0;
}

bool SkillTree::IsInAwakenPeriod(SkillIndex slot, int awaken) const {
    if (slot == SkillIndex::AWAKEN) return awaken > 2;
    const int period = GetAwakenPriod(slot);
    // The test for a positive period keeps both 0 and -1 from counting as reached.
    return period > 0 && awaken >= period;
}

int SkillTree::GetAwakenPriod(SkillIndex slot) const {
    return BranchOf(*this, slot).period;
}

// The awakening skill of an SSR character gives 0 up to awakening 2, 1 from 3 to 5 and 2 from 6
// on. For the other slots the rarity plays no part.
int SkillTree::GetUpgradeCount(SkillIndex slot, int awaken, Rarity rarity) const {
    if (!IsInAwakenPeriod(slot, awaken)) return 0;
    if (slot != SkillIndex::AWAKEN || rarity == Rarity::SR) return 1;
    if (rarity == Rarity::SSR) return awaken > 5 ? 2 : 1;
    return 0;
}

void JoCharAllyMasterRow::Complete(const Cells& cells) {
    aoe_to_ally_ids = ReadAreas(cells, "aoe_ally_id:AOE");
    aoe_to_enemy_ids = ReadAreas(cells, "aoe_enemy_id:AOE");
    use_ally_aoe_on_gui = !aoe_to_ally_ids.empty();

    const auto battle_types = cells.At("battle_type").As<std::vector<CharBattleType>>();
    // The first and the last value are kept, so any between them are dropped. With one value
    // battle_type2 keeps its default.
    if (!battle_types.empty()) battle_type1 = battle_types.front();
    if (battle_types.size() > 1) battle_type2 = battle_types.back();

    // A stable sort leaves skins of the same type in the order of the sheet.
    std::ranges::stable_sort(l_skin, {}, &CharSkin::type);
}

int JoCharAllyMasterRow::GetAtk(int level, int star, const JoConstDataRow& constants) const {
    return Grown(base_ap, lv_up_ap_delta, level, star, constants);
}

int JoCharAllyMasterRow::GetHp(int level, int star, const JoConstDataRow& constants) const {
    return Grown(base_hp, lv_up_hp_delta, level, star, constants);
}

bool JoCharAllyMasterRow::HasBattleType(CharBattleType type) const {
    return type != CharBattleType::NONE && (type == battle_type1 || type == battle_type2);
}

const CharSkin* JoCharAllyMasterRow::FindSkin(int skin_id) const {
    return skin_id == 0 ? nullptr : FirstIn(l_skin, Is(&CharSkin::skin_id, skin_id));
}

bool JoCharAllyMasterRow::ExistSkinAtlas(SpriteType type, int skin_id) const {
    const CharSkin* skin = FindSkin(skin_id);
    return skin && !AtlasOf(*skin, type).empty();
}

std::string JoCharAllyMasterRow::GetAtlasName(SpriteType type, int skin_id) const {
    if (type == SpriteType::ARTIFACT_WEAPON) return arti_wpn_atlas_name;
    if (type == SpriteType::ARTIFACT_ARMOR) return arti_arm_atlas_name;
    // FindSkin cannot return null here, because ExistSkinAtlas has already found the skin.
    return std::string(ExistSkinAtlas(type, skin_id) ? AtlasOf(*FindSkin(skin_id), type) : AtlasOf(*this, type));
}

std::string JoCharAllyMasterRow::GetSpriteName(SpriteType type, int skin_id) const {
    // Uses the same test as GetAtlasName, so that the sprite and its atlas come from the same
    // look.
    return GameData::GetSpriteName(type, id, ExistSkinAtlas(type, skin_id) ? skin_id : 0);
}

const MotionInfo* JoCharPrfMotionRow::GetMotionInfo(BattleEngine::BE_SKILL_TYPE skill_type) const {
    return FirstIn(l_motioninfo_by_skilltype, Is(&MotionInfo::m_skill_type, skill_type));
}

}  // namespace GameData
