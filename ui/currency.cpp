/*
 * Gives a price its icon and its label colour, each picked by a switch over the currency. The icon
 * comes from the main atlas, unless the chosen event supplies its own through its schedule row.
 */
#include "ui/currency.h"

#include "data/local_game_data.h"
#include "platform/widgets/label.h"
#include "platform/widgets/sprite.h"
#include "state/game_states.h"
#include "state/present.h"
#include "ui/atlases.h"
#include "ui/color_preset.h"
#include "ui/nodes.h"
#include "ui/pictures.h"

using GameData::COST_TYPE;

namespace {

// The names are literals, so the returned view stays valid. A type that isn't listed comes out as
// gold, CASH included, which is why SetCurrencyIcon has to hide CASH itself.
std::string_view IconOf(COST_TYPE type) {
    switch (type) {
        case COST_TYPE::DIA: return "dia";
        case COST_TYPE::P_ARENA: return "point_arena";
        case COST_TYPE::P_CRUSADE: return "point_crusade";
        case COST_TYPE::P_ARTI: return "point_arti";
        case COST_TYPE::P_ARENA_SKIN: return "point_arena_skin";
        case COST_TYPE::P_GUILD: return "point_guild";
        case COST_TYPE::P_EVENT_1:
        case COST_TYPE::P_EVENT_2:
        case COST_TYPE::P_EVENT_3: return "point_event";
        case COST_TYPE::P_CHAR:
        case COST_TYPE::P_STAR_UP: return "point_char";
        case COST_TYPE::P_RUNE: return "point_rune";
        case COST_TYPE::ARENA_TICKET: return "arena_ticket";
        case COST_TYPE::RAID_TICKET: return "solo_raid_ticket";
        case COST_TYPE::STAMINA: return "stamina";
        case COST_TYPE::GACHA_CHAR: return "gacha_char";
        default: return "gold";
    }
}

// Null if the selected id has no row; the icon is then the general point_event.
const GameData::JoChapterScheduleRow* ChosenEvent() {
    return Tables().GetChapterScheduleInfo(GameStates::Get().event.m_n_select_schedule_id);
}

// Separate from IconOf: a currency added to one switch still gets the default of the other.
Color ColorOf(COST_TYPE type) {
    switch (type) {
        case COST_TYPE::GOLD: return ColorPreset::cost_gold;
        case COST_TYPE::DIA: return ColorPreset::cost_dia;
        case COST_TYPE::STAMINA: return ColorPreset::cost_stamina;
        case COST_TYPE::GACHA_CHAR: return ColorPreset::cost_gacha_char;
        case COST_TYPE::P_CHAR:
        case COST_TYPE::P_STAR_UP: return ColorPreset::cost_char_point;
        default: return ColorPreset::white;
    }
}

}  // namespace

void SetCurrencyIcon(Sprite& sprite, COST_TYPE cost_type, bool active) {
    const bool is_shown = active && cost_type != COST_TYPE::CASH;
    SetShown(&sprite, is_shown);
    const GameData::JoChapterScheduleRow* event = cost_type == COST_TYPE::P_EVENT_1 ? ChosenEvent() : nullptr;
    if (event) return SetCurrencyIconEvent(sprite, event->m_atlas_name);
    // Set anew on each call, since the sprite may have drawn from another atlas before, and the
    // icon names belong to this one.
    sprite.SetAtlas(LoadAtlas("atl_ui_main"));
    sprite.SetSpriteName(is_shown ? IconOf(cost_type) : "");
}

void SetCurrenyLabelColor(Label& label, COST_TYPE cost_type) {
    label.SetColor(ColorOf(cost_type));
}
