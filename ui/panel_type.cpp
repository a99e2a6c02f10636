#include "ui/panel_type.h"

#include <algorithm>

#include "base/text.h"
#include "platform/scene/component.h"

namespace {

using enum GAME_PANEL_TYPE;

constexpr std::string_view PANEL_PREFIX = "pnl_";
constexpr std::string_view WIDGET_PREFIX = "wdgt_";

constexpr GAME_PANEL_TYPE WITHOUT_TOP_BAR[] = {
    // clang-format off
    ATTEND_COMEBACK, ATTEND_EVENT, ATTEND_NORMAL, BOSS_INFO, CHAIN_SET, CHAR_CHOICE, CHAR_INFO, COMMON_TEXTINPUT,
    COMMON_WEB, ED_POPUP, EQUIP_POPUP_RUNE, EVENT, EVENT_DUNGEON_SELECT, EVENT_QUEST, EXPLORE_PARTY_EDIT,
    EXPLORE_REWARD, EXPLORE_STOP, FATE_INFO, FESTIVAL, FIRST_CLEAR, GACHA_ARTI_DIRECTOR, GACHA_CHAR_DIRECTOR,
    GACHA_PREVIEW_LIST, GACHA_PROBABILITY, GUEST_NOTICE, GUIDE, GUIDE_QUEST, GUILD_ATTEND_REWARD, GUILD_JOIN_REVISE,
    HOTTIME, ILLUST, LV_DLG, MAIL, MAIL_VIEW, MOST_CHAR, NOTICE, OPEN_CONTENTS, PARTY_PRESET, PATCH, POWERUP_ARTI,
    PREVIEW_ARTI_UP, PREVIEW_SKILL_UP, PVP_MATCHING, RAID_RANKING_INFO, RECEIVE_REWARD_1, RECEIVE_REWARD_2, RECYCLE,
    RECYCLE_LOADING, RECYCLE_REWARD, REVIEW, RUNE_REWARD_INFO, SELECTED_GACHA_DLG, SKILL_DLG, STAGE_BATTLE,
    STAGE_PAUSE, STAGE_REWARD_INFO, STATUS_INFO, STORY, TERMS, TITLE, TUTORIAL, USER_INFO, USER_RANKING_INFO,
    WINNING_CONDITION,
    // clang-format on
};

// "si_quest" gives "SiQuest".
std::string JoinCapitalised(std::string_view words) {
    std::string joined;
    for (const std::string_view word : Text::Split(words, '_')) {
        if (!word.empty()) joined.append(Text::Upper(word.substr(0, 1))).append(word.substr(1));
    }
    return joined;
}

std::string IfRegistered(std::string class_name) {
    return ComponentClass::Find(class_name) ? class_name : "";
}

}  // namespace

std::string TemplateOf(GAME_PANEL_TYPE kind) {
    return std::string(PANEL_PREFIX) + Text::Lower(NameOf(kind));
}

GAME_PANEL_TYPE KindOfTemplate(std::string_view name) {
    return ParseEnum<GAME_PANEL_TYPE>(Text::Upper(Text::Replace(name, PANEL_PREFIX, ""))).value_or(None);
}

GAME_PANEL_TYPE KindOfClass(std::string_view name) {
    for (const GAME_PANEL_TYPE kind : ValuesOf<GAME_PANEL_TYPE>()) {
        if (GetScriptName(TemplateOf(kind)) == name) return kind;
    }
    return None;
}

std::string GetScriptName(std::string_view template_name) {
    if (template_name.starts_with(PANEL_PREFIX)) {
        return IfRegistered(JoinCapitalised(Text::Replace(template_name, PANEL_PREFIX, "")) + "Panel");
    }
    const std::string words = Text::Replace(template_name, WIDGET_PREFIX, "");
    const std::string own = IfRegistered(JoinCapitalised(words) + "Wdgt");
    return own.empty() ? IfRegistered(JoinCapitalised(words.substr(0, words.rfind('_'))) + "Wdgt") : own;
}

bool HasTopBar(GAME_PANEL_TYPE kind) {
    return std::ranges::count(WITHOUT_TOP_BAR, kind) == 0;
}
