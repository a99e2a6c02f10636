// The colours that code gives to labels, sprites and tiles, by what they mean. Templates take theirs from the palette.
#pragma once

#include <string>

#include "platform/math/color.h"

namespace ColorPreset {

// Plain colours
inline constexpr Color red = Color::FromBytes(255, 60, 60);
// In hex the channels are 72, C7 and 1E (114 = 7 * 16 + 2), which ConvertRGBToHex joins.
// potential_b_color has the same value but is written out on its own.
inline constexpr Color green = Color::FromBytes(114, 199, 30);
// Not full black: at 24 per channel it stays a very dark grey, while the overlays below start from
// 0, 0, 0.
inline constexpr Color black = Color::FromBytes(24, 24, 24);
// The fallback in two places: ConvertRGBToHex takes it for any number but GREEN, and ColorOf for a
// currency without a colour of its own.
inline constexpr Color white = Color::FromBytes(255, 255, 255);
// CountChooser tints the icons on a button with it when the button can't be used.
inline constexpr Color gray = Color::FromBytes(148, 148, 148);
inline constexpr Color blue = Color::FromBytes(10, 96, 252);
inline constexpr Color purple = Color::FromBytes(203, 0, 237);
// Equal to potential_s_color and guild_manager_color, but not tied to them: each is a literal, so
// a new shade here leaves those as they are.
inline constexpr Color yellow = Color::FromBytes(251, 170, 13);
// Has no blue at all, where font_orange has 39, so the two oranges are not interchangeable.
inline constexpr Color orange = Color::FromBytes(255, 150, 0);

// Label colours
inline constexpr Color font_red = Color::FromBytes(255, 60, 60);
// The same light grey serves as mark_none, arti_miss_match_gray and solo_raid_deactive_mark. It is
// much brighter than gray, 208 against 148.
inline constexpr Color font_gray = Color::FromBytes(208, 208, 208);
// This orange comes back under many names further down, such as chapter_orange, quest_icon_pact
// and arti_match_orange. Nothing derives them from this one, so a new shade has to be entered at
// each.
inline constexpr Color font_orange = Color::FromBytes(255, 151, 39);
// The fourth number is the alpha: font_orange at 160 of 255, about 63% opaque.
inline constexpr Color frame_orange = Color::FromBytes(255, 151, 39, 160);
// Repeated as rarity_sr, quest_complete and arena_rank_third. active_reward comes close but has 17
// in blue, not 14.
inline constexpr Color font_yellow = Color::FromBytes(255, 207, 14);
inline constexpr Color font_brown = Color::FromBytes(85, 56, 12);
inline constexpr Color font_white = Color::FromBytes(255, 255, 255);
inline constexpr Color font_dark_gray = Color::FromBytes(71, 71, 71);
inline constexpr Color font_green = Color::FromBytes(201, 255, 116);

// Selection backgrounds
inline constexpr Color statActiveBgColor = Color::FromBytes(255, 147, 45);
inline constexpr Color ownCharSelectedColor = Color::FromBytes(88, 88, 88);

// Arena rank places 1 to 3
inline constexpr Color arena_rank_fist = Color::FromBytes(255, 60, 60);
inline constexpr Color arena_rank_second = Color::FromBytes(255, 151, 39);
// The three places repeat font_red, font_orange and font_yellow, in that order.
inline constexpr Color arena_rank_third = Color::FromBytes(255, 207, 14);

// Chapter map
inline constexpr Color chapter_orange = Color::FromBytes(255, 151, 39);
// Black at 200 of 255 hides about 78% of what is drawn beneath it.
inline constexpr Color chapter_frame_no_select = Color::FromBytes(0, 0, 0, 200);
// White at 60 of 255, a thin veil of about 24% over what lies below.
inline constexpr Color chapter_boss_no_select = Color::FromBytes(255, 255, 255, 60);
inline constexpr Color chapter_normal_select = Color::FromBytes(255, 151, 39);
inline constexpr Color chapter_boss_select = Color::FromBytes(255, 38, 38);
// Equal to chapter_hell_frame; both are chapter_hell_select at 87 of 255, about 34%.
inline constexpr Color chapter_boss_frame = Color::FromBytes(196, 16, 16, 87);
inline constexpr Color chapter_no_boss_frame = Color::FromBytes(0, 0, 0, 150);
// chapter_normal_select with its alpha lowered to 70 of 255, about 27%.
inline constexpr Color chapter_normal_boss = Color::FromBytes(255, 151, 39, 70);
inline constexpr Color chapter_hell_frame = Color::FromBytes(196, 16, 16, 87);
inline constexpr Color chapter_hell_select = Color::FromBytes(196, 16, 16);
inline constexpr Color chapter_hell_boss = Color::FromBytes(1, 68, 68, 70);

// Teams, buttons, marks and inventory tabs
inline constexpr Color team_upgrade = Color::FromBytes(96, 255, 34);
inline constexpr Color team_basic = Color::FromBytes(133, 133, 133);
inline constexpr Color team_active_fate = Color::FromBytes(0, 255, 33);
inline constexpr Color button_basic = Color::FromBytes(85, 56, 12);
inline constexpr Color mark_none = Color::FromBytes(208, 208, 208);
// font_orange at 190 of 255, about 75%, so it is denser than frame_orange at 63%.
inline constexpr Color mark_exist = Color::FromBytes(255, 151, 39, 190);
inline constexpr Color inven_tab_gray = Color::FromBytes(184, 184, 184);

// Area-of-effect preview
inline constexpr Color aoe_enemy_dmg_high = Color::FromBytes(246, 63, 63);
inline constexpr Color aoe_enemy_dmg_mid = Color::FromBytes(255, 146, 47);
// The low ends of the two scales share their green and nearly their red. Blue, 75 here and 144 for
// allies, is what tells them apart.
inline constexpr Color aoe_enemy_dmg_low = Color::FromBytes(255, 213, 75);
inline constexpr Color aoe_ally_dmg_high = Color::FromBytes(69, 236, 3);
inline constexpr Color aoe_ally_dmg_mid = Color::FromBytes(183, 244, 11);
inline constexpr Color aoe_ally_dmg_low = Color::FromBytes(253, 213, 144);
inline constexpr Color aoe_disabled = Color::FromBytes(60, 60, 60);

// Grades
inline constexpr Color grade_white = Color::FromBytes(223, 220, 207);
inline constexpr Color grade_green = Color::FromBytes(25, 214, 0);
inline constexpr Color grade_blue = Color::FromBytes(26, 122, 255);
inline constexpr Color grade_purple = Color::FromBytes(203, 19, 255);
inline constexpr Color grade_yellow = Color::FromBytes(255, 182, 24);

// Character classes
inline constexpr Color class_dealer = Color::FromBytes(236, 16, 16);
inline constexpr Color class_tanker = Color::FromBytes(14, 147, 240);
// Each class has a colour in three sets, here, in partyedit_class_icon_ and in cut_in_, with
// different values. A change to the look of a class has to be made in all three.
inline constexpr Color class_supporter = Color::FromBytes(249, 233, 9);

// Rarities
inline constexpr Color rarity_n = Color::FromBytes(188, 109, 48);
inline constexpr Color rarity_r = Color::FromBytes(168, 181, 195);
inline constexpr Color rarity_sr = Color::FromBytes(255, 207, 14);
inline constexpr Color rarity_ssr = Color::FromBytes(255, 51, 51);

// Costs
inline constexpr Color cost_gold = Color::FromBytes(242, 199, 0);
inline constexpr Color cost_dia = Color::FromBytes(118, 238, 255);
inline constexpr Color cost_stamina = Color::FromBytes(164, 255, 120);
inline constexpr Color cost_gacha_char = Color::FromBytes(255, 107, 107);
// ColorOf gives it to two currencies, P_CHAR and P_STAR_UP.
inline constexpr Color cost_char_point = Color::FromBytes(141, 255, 227);

// Disabled stars and story characters
inline constexpr Color daily_star_disable = Color::FromBytes(0, 0, 0, 150);
// Opaque, where daily_star_disable is black at 150 of 255 and lets about 41% show through.
inline constexpr Color story_char_disable = Color::FromBytes(140, 140, 140);

// Party editor
inline constexpr Color partyedit_class_icon_dealer = Color::FromBytes(255, 60, 60);
inline constexpr Color partyedit_class_icon_tanker = Color::FromBytes(68, 177, 255);
inline constexpr Color partyedit_class_icon_supporter = Color::FromBytes(255, 236, 8);
inline constexpr Color partyedit_tile_focus_ally = Color::FromBytes(0, 255, 2, 60);
// Both focus tints have alpha 60, about 24%, so the tile stays visible under them.
inline constexpr Color partyedit_tile_focus_enemy = Color::FromBytes(255, 0, 0, 60);
// 85 of 255 is exactly a third.
inline constexpr Color partyedit_tile_non_batchable = Color::FromBytes(0, 0, 0, 85);
inline constexpr Color partyedit_tile_selected = Color::FromBytes(255, 151, 39, 100);
// The same orange as partyedit_tile_selected, told apart by alpha alone: 40 of 255, about 16%,
// against 100, about 39%.
inline constexpr Color partyedit_tile_batched = Color::FromBytes(255, 151, 39, 40);
inline constexpr Color partyedit_tile_raid_boss = Color::FromBytes(255, 151, 39);

// Quests
inline constexpr Color quest_complete = Color::FromBytes(255, 207, 14);
inline constexpr Color quest_icon_daily = Color::FromBytes(96, 90, 255);
inline constexpr Color quest_icon_main = Color::FromBytes(255, 90, 90);
inline constexpr Color quest_icon_pact = Color::FromBytes(255, 151, 39);
inline constexpr Color quest_icon_guild = Color::FromBytes(84, 189, 70);
inline constexpr Color quest_icon_event = Color::FromBytes(234, 39, 255);
inline constexpr Color quest_icon_guide = Color::FromBytes(255, 217, 0);

// Character tiles
inline constexpr Color active_char_tile = Color::FromBytes(255, 151, 39, 130);
// Black at 90 of 255, about 35%, darkens the tile, while active_char_tile lays an orange of about
// 51% over it.
inline constexpr Color deactive_char_tile = Color::FromBytes(0, 0, 0, 90);

// Skill cut-ins
inline constexpr Color cut_in_dealer = Color::FromBytes(229, 30, 30);
inline constexpr Color cut_in_tanker = Color::FromBytes(43, 116, 234);
inline constexpr Color cut_in_supporter = Color::FromBytes(253, 229, 34);

// Main-target guide
inline constexpr Color maintarget_guide_ally = Color::FromBytes(0, 255, 33);
inline constexpr Color maintarget_guide_enemy = Color::FromBytes(251, 26, 26);

// Rank change
inline constexpr Color rank_up = Color::FromBytes(0, 255, 33);
inline constexpr Color rank_down = Color::FromBytes(236, 16, 16);

// Character modal
inline constexpr Color modal_char = Color::FromBytes(107, 107, 107);
inline constexpr Color modal_char_name = Color::FromBytes(142, 147, 147);

// Festival points
inline constexpr Color open_festival_point = Color::FromBytes(255, 154, 227);
inline constexpr Color event_festival_point = Color::FromBytes(45, 255, 246);

// Rewards
inline constexpr Color inactive_star = Color::FromBytes(0, 0, 0).WithAlpha(1.7f);
inline constexpr Color inactive_reward = Color::FromBytes(129, 129, 129);
inline constexpr Color active_reward = Color::FromBytes(255, 207, 17);
inline constexpr Color active_guild_reward = Color::FromBytes(219, 95, 0, 120);
inline constexpr Color inactive_guild_reward = Color::FromBytes(0, 0, 0, 9);

// Artifact matching
inline constexpr Color arti_match_blue = Color::FromBytes(45, 167, 255);
inline constexpr Color arti_miss_match_orange = Color::FromBytes(255, 150, 0);
inline constexpr Color arti_miss_match_white = Color::FromBytes(255, 255, 255);
inline constexpr Color arti_match_yellow = Color::FromBytes(255, 207, 14);
inline constexpr Color arti_match_orange = Color::FromBytes(255, 151, 39);
inline constexpr Color arti_match_red = Color::FromBytes(255, 60, 60);
inline constexpr Color arti_miss_match_gray = Color::FromBytes(208, 208, 208);
inline constexpr Color arti_not_equip_color = Color::FromBytes(84, 84, 84);

// Awakening
inline constexpr Color char_awaken_red = Color::FromBytes(255, 60, 60);
inline constexpr Color awake_stat_color = Color::FromBytes(26, 210, 255);

// Potential grades C, B, A, S
inline constexpr Color potential_c_color = Color::FromBytes(255, 255, 255);
inline constexpr Color potential_b_color = Color::FromBytes(114, 199, 30);
inline constexpr Color potential_a_color = Color::FromBytes(203, 0, 237);
// B, A and S repeat green, purple and yellow, and C is white. The values are copies, so these
// grades don't follow when those change.
inline constexpr Color potential_s_color = Color::FromBytes(251, 170, 13);

// Runes, rankings, boxes and equipped marks
inline constexpr Color deactive_main_rune_color = Color::FromBytes(255, 255, 255, 80);
inline constexpr Color ranker = Color::FromBytes(31, 184, 51);
inline constexpr Color not_ranker = Color::FromBytes(167, 167, 167);
// Close to red but not equal: green and blue are 62 here and 60 there.
inline constexpr Color special_box_color = Color::FromBytes(255, 62, 62);
inline constexpr Color inven_equip = Color::FromBytes(104, 255, 0);

// Solo raid
inline constexpr Color solo_raid_active_mark = Color::FromBytes(0, 255, 21);
inline constexpr Color solo_raid_deactive_mark = Color::FromBytes(208, 208, 208);

// Lobby
inline constexpr Color lobby_inactive_content_icon = Color::FromBytes(129, 129, 129);
inline constexpr Color lobby_active_content_icon = Color::FromBytes(255, 217, 0);
inline constexpr Color lobby_inactive_content_btn = Color::FromBytes(60, 60, 60);
inline constexpr Color lobby_active_explore_lbl = Color::FromBytes(255, 207, 14);

// Guild members
inline constexpr Color guild_manager_color = Color::FromBytes(251, 170, 13);
inline constexpr Color guild_member_color = Color::FromBytes(0, 255, 33);

// The colours that markup asks for by number. Any other number means white.
enum class ColorList { GREEN };
// Six digits, without the alpha: "72C71E" for green.
std::string ConvertRGBToHex(ColorList color);

}  // namespace ColorPreset
