// What the crusade's screen sounds like.
#pragma once

#include <string_view>

#include "core/sound_mgr.h"

namespace CrusadeSounds {

// Played through the manager's calls for background music, not through Play, which is for effects.
inline constexpr std::string_view MUSIC = "snd_bgm_crusade_main";
inline constexpr std::string_view WALK = "snd_efx_content_cru_walk";
inline constexpr std::string_view BATTLE = "snd_efx_content_cru_battle";
inline constexpr std::string_view RECOVERY = "snd_efx_content_cru_recovery";
inline constexpr std::string_view POINT = "snd_efx_content_cru_point";
inline constexpr std::string_view CARD = "snd_efx_content_cru_card";
inline constexpr std::string_view POTION = "snd_efx_content_cru_potion";
inline constexpr std::string_view DOOR = "snd_efx_content_cru_door";
inline constexpr std::string_view FIEND = "snd_efx_hit_holylight3";

inline void Play(std::string_view sound) {
    Kiln::SoundMgr::inst()->PlayEfx(sound);
}

// Called when the panel is left for the lobby. The effects are listed by hand, so a new constant
// must be added here too, or it is not unloaded with the others.
inline void Unload() {
    for (const std::string_view sound : {WALK, BATTLE, RECOVERY, POINT, CARD, POTION, DOOR, FIEND})
        Kiln::SoundMgr::inst()->UnloadEfx(sound);
}

}  // namespace CrusadeSounds
