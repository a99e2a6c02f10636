/*
 * Builds sprite names in up to three parts: a prefix that depends on the kind, the id, and the
 * skin id. A private lookup supplies the prefix, and an empty one tells GetSpriteName to leave out
 * the id as well. For CHAR_THUMB with id 12 and skin 3 the name grows from "char_thumb_" to
 * "char_thumb_12" and then "char_thumb_12_3".
 */
#include "data/sprite_type.h"

#include <string_view>

namespace GameData {

namespace {

// The views point at string literals, so they stay valid after the return. The underscore at the
// end belongs to the prefix, as the id follows directly.
std::string_view PrefixOf(SpriteType type) {
    switch (type) {
        case SpriteType::CHAR_THUMB: return "char_thumb_";
        case SpriteType::CHAR_ILLUST: return "char_illust_";
        case SpriteType::CHAR_ILLUST_S: return "char_illust_s_";
        case SpriteType::ARTIFACT_WEAPON: return "arti_wpn_";
        case SpriteType::ARTIFACT_ARMOR: return "arti_arm_";
        case SpriteType::SKILL_THUMB: return "skill_thumb_";
        case SpriteType::CHAR_CUTSCENE: return "char_cutin_";
        case SpriteType::SKIN_THUMB: return "skin_thumb_";
        case SpriteType::STAGE_BOSS: return "char_stage_";
        case SpriteType::STORY_THUMB: return "story_thumb_";
        case SpriteType::STORY_BG: return "story_bg_";
        case SpriteType::RUNE: return "rune_";
        case SpriteType::CHAR_ACTIVE_CUTIN: return "char_skill_cutin_";
        case SpriteType::BOSS_ACTIVE_CUTIN: return "boss_skill_cutin_";
        case SpriteType::BOSS_FOOTHOLD: return "boss_foothold_";
        case SpriteType::BOSS_OBJ: return "boss_obj_";
        case SpriteType::BOSS_STAND: return "boss_stand_";
        case SpriteType::BOSS_THUMB: return "boss_thumb_";
        case SpriteType::BOSS_ILLUST: return "boss_illust_";
        // Kinds such as ITEM and QUEST land here, and so does a new kind until it gets a case.
        default: return {};
    }
}

}  // namespace

std::string GetSpriteName(SpriteType type, int id, int skin_id) {
    std::string name(PrefixOf(type));
    if (!name.empty()) name += std::to_string(id);
    if (skin_id > 0) name += "_" + std::to_string(skin_id);
    return name;
}

}  // namespace GameData
