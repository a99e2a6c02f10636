/*
 * Fills the cut-in of an active skill and keeps the atlases of a battle's characters loaded for
 * it. UpdateView finds an atlas by character, skin or raid boss, and a letter in its first
 * sprite's name picks one of six layouts, three for each side. Preloading goes through the same
 * naming function, so that what it holds matches what UpdateView asks for. Enabling the panel
 * restarts the typewriter and disabling it hides the layouts, so UpdateView has to run again
 * before the next show.
 */
#include "battle/view/overlay/cutin_panel.h"

#include <algorithm>

#include "base/log.h"
#include "battle/engine/battle_caster.h"
#include "data/local_game_data.h"
#include "data/sprite_type.h"
#include "platform/animation/clip_player.h"
#include "platform/draw/atlas.h"
#include "platform/widgets/typewriter.h"
#include "ui/atlases.h"
#include "ui/screen.h"

REGISTER_COMPONENT(CutinPanel);

using BattleEngine::BattleCaster, BattleEngine::BattleOpenParam, BattleEngine::BattleRule;
using BattleEngine::BCharOpenParam, BattleEngine::SharedList;
using Records = std::span<const BCharOpenParam>;

namespace {

constexpr std::string_view LAYOUT_LETTERS = "abc";

// A raid boss's atlas name is built from its number. For others a skin's atlas goes before the
// character's own, if the skin names one. A character without a table row gets an empty name.
std::string AtlasNameOf(int char_no, int skin_no, bool is_raid_boss) {
    if (is_raid_boss) return Text::Fill("{0}{1}", GetAtlasName(GameData::SpriteType::BOSS_ACTIVE_CUTIN), char_no);
    const auto* row = Tables().GetCharAllyData(char_no);
    if (!row) return {};
    const auto* skin = skin_no > 0 ? Tables().GetSkinData(char_no, skin_no) : nullptr;
    return skin && !skin->active_cutin_atlas_name.empty() ? skin->active_cutin_atlas_name
                                                          : row->active_cutin_atlas_name;
}

std::vector<std::string> AtlasNamesOf(Records allies, Records enemies, bool is_raid) {
    std::vector<std::string> names;
    for (const auto& ally : allies) names.push_back(AtlasNameOf(ally.m_n_db_id, ally.m_n_applied_skin_id, false));
    for (const auto& enemy : enemies) names.push_back(AtlasNameOf(enemy.m_n_db_id, enemy.m_n_applied_skin_id, is_raid));
    return names;
}

// A skin has its own line under the skin's number, while a raid boss's line depends on the skill
// and not on the character.
std::string LineOf(const CutinPanel::Cast& cast) {
    if (cast.skin_no > 0) return LocaleText(LocaleSheet::CUTSCENE_CHAR_VOICE, cast.skin_no);
    if (cast.is_raid_boss) return LocaleText(LocaleSheet::CUTSCENE_BOSS_VOICE, cast.skill_id);
    return LocaleText(LocaleSheet::CUTSCENE_CHAR_VOICE, cast.char_no);
}

}  // namespace

float CutinPanel::Duration() const {
    float longest = 0;
    for (const ClipPlayer* player : GetNode().GetAllBelow<ClipPlayer>()) longest = std::max(longest, player->Length());
    return longest;
}

void CutinPanel::UpdateView(const Cast& cast) {
    SetText(m_skill_name, LocaleText(LocaleSheet::SKILL_NAME, cast.skill_id));
    SetText(m_line, LineOf(cast));
    // Hidden first, so that the early returns below leave the words alone and no picture of the
    // last caster.
    ShowOnly(m_layouts, -1);

    const std::string atlas_name = AtlasNameOf(cast.char_no, cast.skin_no, cast.is_raid_boss);
    const AssetRef<Atlas> atlas = LoadAtlas(atlas_name);
    if (!atlas || atlas->Sprites().empty()) return;
    const std::string& picture = atlas->Sprites().front().name;
    // The character after the last underscore names the layout: a name ending in "_b" gives 1.
    // Without an underscore, npos + 1 wraps to 0 and the first character is read.
    const size_t letter = LAYOUT_LETTERS.find(picture[picture.rfind('_') + 1]);
    if (letter == LAYOUT_LETTERS.npos) {
        return Log::Error("잘못된 액티브 컷인 리소스 입니다. ATLAS_NAME : {0}, SPRITE_NAME : {1}", atlas_name, picture);
    }
    // The left layouts are 0 to 2 and the right ones 3 to 5, so b is 1 for an ally and 4 for an
    // enemy. Init must fill the list in this order.
    Node& layout = *m_layouts[letter + (cast.is_ally ? 0 : LAYOUT_LETTERS.size())];
    for (const std::string_view path : {"spr_skill_cutin", "spr_skill_cutin/spr_skill_cutin_2"}) {
        Sprite& sprite = *layout.Find(path)->Get<Sprite>();
        sprite.SetAtlas(atlas);
        sprite.SetSpriteName(picture);
    }
    layout.SetActive(true);
}

void CutinPanel::PreLoadCutinAtlas(const BattleCaster& battle) {
    for (const std::string& name : AtlasNamesOf(battle.m_l_ally_param(), battle.m_l_enemies_param(), battle.IsRaid())) {
        const AssetRef<Atlas> atlas = LoadAtlas(name);
        // Characters may share an atlas, and an earlier battle may have left it here; one
        // reference is enough.
        if (atlas && !std::ranges::count(m_l_preload_atlas, atlas)) m_l_preload_atlas.push_back(atlas);
    }
}

void CutinPanel::UnloadCutinAtlas(const BattleOpenParam& next) {
    // A list that is null counts as empty.
    const auto records = [](const SharedList<BCharOpenParam>& list) { return list ? Records(*list) : Records(); };
    const auto needed =
        AtlasNamesOf(records(next.l_allies_param), records(next.l_enemies_param), next.rule == BattleRule::RAID);
    // Atlases that both battles use stay loaded. The references go before the sweep below, so that
    // it can find the dropped ones unused.
    std::erase_if(m_l_preload_atlas,
                  [&](const auto& atlas) { return !atlas || !std::ranges::count(needed, atlas->Name()); });
    UnLoadUnusedAtlases();
}

void CutinPanel::Init() {
    m_b_need_reset_tweens_ondisable = false;
    m_b_use_fade_motion = false;
    m_b_dont_use_in_hideallpanels = true;
    for (const std::string_view side : {"left", "right"}) {
        for (const char letter : LAYOUT_LETTERS) {
            m_layouts.push_back(GetNode().FindBelow(Text::Fill("grp_cutin_type_{0}_", side) + letter));
        }
    }
}

void CutinPanel::OnEnableProcess() {
    m_typewriter->Restart();
}

void CutinPanel::OnDisableProcess() {
    ShowOnly(m_layouts, -1);
}
