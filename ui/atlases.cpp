/*
 * Loads atlases by name, at once or over frames, and works out which names belong to a kind of
 * sprite. Both ways of loading first look for an atlas that is in memory already, and both pass
 * their result through Checked, which logs a failure. GetAtlasName gives a name or the beginning
 * of one, and AtlasNamesOf turns that into full names.
 */
#include "ui/atlases.h"

#include "base/log.h"
#include "core/assets/asset_mgr.h"
#include "core/assets/pool_mgr.h"
#include "data/local_game_data.h"
#include "platform/content/bundle.h"
#include "platform/draw/atlas.h"
#include "state/present.h"

using GameData::SpriteType;

namespace {

// The result is null for a missing asset as well as for one that is no atlas, and both are logged.
AssetRef<Atlas> Checked(const AssetRef<Asset>& asset, std::string_view name) {
    const AssetRef<Atlas> atlas = asset.As<Atlas>();
    if (!atlas) Log::Error("The atlas {0} can't be loaded.", name);
    return atlas;
}

}  // namespace

// These go past the pool's cache, which would hold every atlas for ever.
AssetRef<Atlas> LoadAtlas(std::string_view name) {
    // An empty name means no atlas is wanted, so nothing is logged.
    if (name.empty()) return nullptr;
    const AssetRef<Asset> at_hand = Bundle::FindAnywhere(name);
    return Checked(at_hand ? at_hand : Kiln::AssetMgr::inst()->GetAsset(name, name), name);
}

Job<AssetRef<Atlas>> LoadAtlasLater(std::string name) {
    // Copies of a job share one state: finishing the copy in the callback ends the job that the
    // caller holds.
    const Job<AssetRef<Atlas>> job;
    const auto finish = [job, name](const AssetRef<Asset>& asset) { job.Finish(Checked(asset, name)); };
    if (name.empty()) {
        job.Finish();
    } else if (const AssetRef<Asset> at_hand = Bundle::FindAnywhere(name)) {
        // Here the job has ended before it is returned, so callers can't count on a frame passing.
        finish(at_hand);
    } else {
        Kiln::PoolMgr::inst()->CreateAssetAsync(name).Then(finish);
    }
    return job;
}

void UnLoadUnusedAtlases() {
    Bundle::ReleaseUnused();
}

// An underscore at the end is a rule, not just style: it tells AtlasNamesOf that numbers follow.
// "atl_rune" is a single atlas, and so is "atl_story_thumb_1", whose number is part of the name.
std::string_view GetAtlasName(SpriteType type) {
    switch (type) {
        case SpriteType::ITEM: return "atl_item_";
        case SpriteType::CHAR_THUMB: return "atl_char_thumb_";
        case SpriteType::CHAR_ILLUST: return "atl_char_illust_";
        case SpriteType::CHAR_ILLUST_S: return "atl_char_illust_s_";
        case SpriteType::ARTIFACT_WEAPON:
        case SpriteType::ARTIFACT_ARMOR: return "atl_arti_";
        case SpriteType::SKILL_THUMB: return "atl_skill_thumb_";
        case SpriteType::CHAR_CUTSCENE: return "atl_char_cutin_";
        case SpriteType::SKIN_THUMB: return "atl_skin_thumb_";
        case SpriteType::QUEST: return "atl_quest_thumb";
        case SpriteType::SHOP_GOODS: return "atl_goods_thumb_";
        case SpriteType::STAGE_BOSS: return "atl_char_stage_";
        case SpriteType::TUTORIAL: return "atl_tutorial_screen_shot_";
        case SpriteType::STORY_THUMB: return "atl_story_thumb_1";
        case SpriteType::STORY_BG: return "atl_story_bg_";
        case SpriteType::GUIDE: return "atl_guide_";
        case SpriteType::RUNE: return "atl_rune";
        case SpriteType::GACHA: return "atl_gacha_banner_";
        case SpriteType::CHAR_ACTIVE_CUTIN: return "atl_char_skill_cutin_";
        case SpriteType::LOADING: return "atl_loading_bg_";
        case SpriteType::EVENT_DUNGEON: return "atl_ed_";
        case SpriteType::BOSS_ACTIVE_CUTIN: return "atl_boss_skill_cutin_";
        case SpriteType::BOSS_OBJ: return "atl_boss_";
        case SpriteType::BOSS_ILLUST: return "atl_boss_illust_";
        default: return {};
    }
}

std::vector<std::string> AtlasNamesOf(SpriteType type) {
    const std::string name(GetAtlasName(type));
    if (name.empty()) return {};
    if (!name.ends_with('_')) return {name};

    const std::vector<int>& counts = Tables().ConstData().arr_max_atlas_count;
    // A kind beyond the end of the table counts as having no atlases, which gives an empty list
    // instead of a read out of range.
    const int count = NumberOf(type) < std::ssize(counts) ? counts[NumberOf(type)] : 0;
    std::vector<std::string> names;
    // Numbers start at 1: a count of 3 for ITEM gives "atl_item_1", "atl_item_2" and "atl_item_3".
    for (int number = 1; number <= count; ++number) names.push_back(name + std::to_string(number));
    return names;
}
