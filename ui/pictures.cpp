/*
 * Turns game data (items, skills, characters, bosses, tiers and the like) into what a sprite
 * draws. One group of functions finds an atlas name and a sprite name and ends in SetAtlasToSprite
 * or its async form, which also show the sprite. The Update functions only set a name or a colour,
 * so they rely on the atlas that the sprite already has. The lookups at the end change nothing;
 * some give an empty name for "no picture", and the callers differ in whether they then clear the
 * sprite or leave it alone.
 */
#include "ui/pictures.h"

#include "platform/controls/button.h"
#include "platform/input/hit_area.h"
#include "platform/widgets/sprite.h"
#include "state/present.h"
#include "ui/assistant_panel.h"
#include "ui/atlases.h"
#include "ui/color_preset.h"
#include "ui/game_colors.h"

using namespace GameData;

void SetAtlasToSprite(Sprite& sprite, std::string_view atlas_name, std::string_view sprite_name) {
    // The atlas goes in first, and the name follows only when there is one, so a sprite without an
    // atlas keeps its former name. It is shown in either case, which makes a sprite that was
    // hidden before visible again.
    sprite.SetAtlas(LoadAtlas(atlas_name));
    if (sprite.GetAtlas()) sprite.SetSpriteName(sprite_name);
    SetShown(&sprite, true);
}

void SetAtlasToSpriteAsync(Sprite& sprite, std::string atlas_name, std::string sprite_name, AssistantPanel& panel) {
    // Unlike the synchronous form, this returns without changing the name or the visibility.
    if (atlas_name.empty()) return sprite.SetAtlas(nullptr);
    // The name is set before the load begins because it also marks the latest request. If "a" is
    // asked for and then "b", the sprite is called "b" when the atlas of "a" arrives, so that
    // answer is dropped. A failed load leaves atlas and visibility as they were.
    sprite.SetSpriteName(sprite_name);
    // The callback holds its own copy of the name, as the parameter is gone by the time the atlas
    // arrives.
    panel.LoadAtlasAsync(std::move(atlas_name)).Then(&sprite, [&sprite, sprite_name](const auto& atlas) {
        if (!atlas || sprite.SpriteName() != sprite_name) return;
        sprite.SetAtlas(atlas);
        SetShown(&sprite, true);
    });
}

void SetSpriteAutoDecide(Sprite& sprite, const JoItemInfoRow* item) {
    // Without a row both names are empty, and the call takes the path for a missing atlas instead
    // of keeping the picture of an earlier item.
    SetAtlasToSprite(sprite, item ? item->atlas_name : "", item ? item->sprite_name : "");
}

void SetSpriteAutoDecide(Sprite& sprite, const JoSkillDataRow* skill) {
    SetAtlasToSprite(sprite, skill ? skill->atlas_name : "", skill ? skill->spr_name : "");
}

void SetSpriteAutoDecide(Sprite& sprite, const JoAlteredStatusRow* status) {
    SetAtlasToSprite(sprite, status ? status->atlas_name : "", status ? status->spr_name : "");
}

void SetAtlasToSpriteForChar(Sprite& sprite, SpriteType type, int char_id, int skin_id) {
    const JoCharAllyMasterRow* row = Tables().GetCharAllyData(char_id);
    // An id without a row gives empty names, so the former character's picture goes but the sprite
    // is still shown.
    SetAtlasToSprite(sprite, row ? row->GetAtlasName(type, skin_id) : "", row ? row->GetSpriteName(type, skin_id) : "");
}

void SetAtlasToSpriteForCharAsync(Sprite& sprite, SpriteType type, int char_id, int skin_id, AssistantPanel& panel) {
    const JoCharAllyMasterRow* row = Tables().GetCharAllyData(char_id);
    // Here a missing row only removes the atlas; the visibility stays as it was, unlike in the
    // synchronous form.
    if (!row) return sprite.SetAtlas(nullptr);
    SetAtlasToSpriteAsync(sprite, row->GetAtlasName(type, skin_id), row->GetSpriteName(type, skin_id), panel);
}

void SetAtlasToSpriteForBoss(Sprite& sprite, SpriteType type, int boss_id) {
    // Cut-ins and illustrations have an atlas of their own for each boss, and the other types
    // share the BOSS_OBJ one. For boss 12, BOSS_ILLUST gives its own atlas name followed by 12,
    // another type the BOSS_OBJ name followed by 12. The sprite name is built from the real type
    // in both cases.
    const bool has_own_atlas = type == SpriteType::BOSS_ACTIVE_CUTIN || type == SpriteType::BOSS_ILLUST;
    SetAtlasToSprite(sprite, Text::Fill("{0}{1}", GetAtlasName(has_own_atlas ? type : SpriteType::BOSS_OBJ), boss_id),
                     GetSpriteName(type, boss_id));
}

void SetAtlasToSpriteForRune(Sprite& sprite, RuneCategory sign) {
    // All categories share one atlas, and the category's number picks the sprite in it.
    SetAtlasToSprite(sprite, GetAtlasName(SpriteType::RUNE), GetSpriteName(SpriteType::RUNE, NumberOf(sign)));
}

void SetAtlasToSpriteForQuest(Sprite& sprite, std::string_view clear_terms) {
    const std::string name = Tables().GetClearTermsSpriteName(clear_terms);
    // Terms that give no name leave the sprite untouched, with its old picture and visibility,
    // where the functions for rows would clear it.
    if (!name.empty()) SetAtlasToSprite(sprite, GetAtlasName(SpriteType::QUEST), name);
}

void SetCurrencyIconEvent(Sprite& sprite, std::string_view event_atlas_name) {
    // The tint is reset first, so that a colour from an earlier use doesn't stain the icon.
    sprite.SetColor(ColorPreset::white);
    SetAtlasToSprite(sprite, event_atlas_name, "ed_point");
}

void UpdateRarity(Sprite& frame, Rarity rarity) {
    frame.SetColor(GetRarityColorPreset(rarity));
}

void UpdateStarSprite(Sprite& sprite, Rarity rarity, int stars) {
    // A rarity other than these three gets the plain "n" tone. SSR with 5 stars gives
    // "star_ssr_5"; the number of stars goes in as it is given.
    const std::string_view tone = rarity == Rarity::R     ? "r"
                                  : rarity == Rarity::SR  ? "sr"
                                  : rarity == Rarity::SSR ? "ssr"
                                                          : "n";
    sprite.SetSpriteName(Text::Fill("star_{0}_{1}", tone, stars));
}

void UpdateFootholdSprite(Sprite& sprite, Rarity rarity) {
    // A rarity that isn't listed gets an empty name, so a reused sprite doesn't keep the foothold
    // of the one before.
    sprite.SetSpriteName(rarity == Rarity::R     ? "foothold_bronze"
                         : rarity == Rarity::SR  ? "foothold_silver"
                         : rarity == Rarity::SSR ? "foothold_gold"
                                                 : "");
}

void UpdateClassSprite(Sprite& sprite, ClassType class_type) {
    if (const std::string_view name = GetClassIconSpriteName(class_type); !name.empty()) sprite.SetSpriteName(name);
}

void UpdateClassForRender(Sprite& sprite, ClassType class_type) {
    const std::string_view icon = GetClassIconSpriteName(class_type);
    // A class without an icon clears the name here, where UpdateClassSprite would keep the old
    // one. DEALER gives "foothold_class_atk", so these names follow any change to the icon names.
    sprite.SetSpriteName(icon.empty() ? "" : Text::Fill("foothold_{0}", icon));
}

void UpdateSkillFrameByType(Sprite& frame, SkillIndex slot) {
    // Each slot other than ACTIVE and AWAKEN counts as passive.
    frame.SetSpriteName(slot == SkillIndex::ACTIVE   ? "frame_active"
                        : slot == SkillIndex::AWAKEN ? "frame_wpn"
                                                     : "frame_passive");
}

void UpdateBattleTypeSprite(Sprite& sprite, CharBattleType type, bool simple) {
    sprite.SetSpriteName(GetBattleTypeSpriteName(type, simple));
    // Visibility depends on the type alone, not on whether a name was found for it.
    SetShown(&sprite, type != CharBattleType::NONE);
}

void UpdateCharBattleTypeSprite(Sprite& first, Sprite& second, int char_id, bool simple) {
    const JoCharAllyMasterRow* row = Tables().GetCharAllyData(char_id);
    // A missing row counts as NONE for both, which hides the two sprites instead of leaving the
    // types of an earlier character.
    UpdateBattleTypeSprite(first, row ? row->battle_type1 : CharBattleType::NONE, simple);
    UpdateBattleTypeSprite(second, row ? row->battle_type2 : CharBattleType::NONE, simple);
}

void SetButtonState(Button& button, bool on) {
    // The hit area is optional. Where there is one it must follow the button's state, or a
    // disabled button would still catch the touches.
    if (const Ref<HitArea> area = button.GetNode().Get<HitArea>()) area->SetEnabled(on);
    button.SetEnabled(on);
}

std::string_view GetRaritySpriteName(Rarity rarity) {
    // There is no empty answer: whatever isn't N, R or SR is drawn as SSR.
    return rarity == Rarity::N    ? "rarity_n"
           : rarity == Rarity::R  ? "rarity_r"
           : rarity == Rarity::SR ? "rarity_sr"
                                  : "rarity_ssr";
}

std::string_view GetClassIconSpriteName(ClassType class_type) {
    switch (class_type) {
        case ClassType::DEALER: return "class_atk";
        case ClassType::TANKER: return "class_def";
        case ClassType::SUPPORTER: return "class_sup";
        // UpdateClassSprite and UpdateClassForRender both test for this empty name.
        default: return {};
    }
}

std::string_view GetClassBlurSpriteName(ClassType class_type) {
    // Unlike GetClassIconSpriteName this has no empty answer; a class that is neither DEALER nor
    // TANKER gets the supporter's blur.
    return class_type == ClassType::DEALER   ? "class_atk_blur"
           : class_type == ClassType::TANKER ? "class_def_blur"
                                             : "class_sup_blur";
}

std::string GetBattleTypeSpriteName(CharBattleType type, bool simple) {
    // The prefix is joined only to a known type, so NONE gives a truly empty name and not a bare
    // "ui_".
    const std::string prefix = simple ? "ui_" : "";
    switch (type) {
        case CharBattleType::JUMP_ATTACK: return prefix + "jump_attack";
        case CharBattleType::JUMP_ATTACK_DEFENCE: return prefix + "jump_attack_defence";
        case CharBattleType::BACK_ATTACK: return prefix + "back_attack";
        case CharBattleType::BACK_ATTACK_DEFENCE: return prefix + "back_attack_defence";
        default: return {};
    }
}

std::string_view GetRewardTierSpriteName(TierType tier) {
    // The order must match the numbers of TierType: 0 is the champion, 8 the last entry.
    constexpr std::string_view NAMES[] = {"tier_champion", "tier_challenger", "tier_master",
                                          "tier_diamond",  "tier_platinum",   "tier_gold",
                                          "tier_silver",   "tier_bronze",     "tier_beginer"};
    // Both bounds are tested before the array is read, so -1 or 9 gives "tier_dummy".
    return NumberOf(tier) >= 0 && NumberOf(tier) < std::ssize(NAMES) ? NAMES[NumberOf(tier)] : "tier_dummy";
}

bool CheckAnotherSkin(int skin_id) {
    // Id 0 is answered without a lookup. It and an id without a row both count as no recolouring.
    const JoCharSkinRow* skin = skin_id == 0 ? nullptr : Tables().GetSkinData(skin_id);
    return skin && skin->skin_type == SkinType::COLOR;
}
