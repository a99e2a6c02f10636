/*
 * Draws one content as a row with heading, marks and tickets, and leads there on a tap. UpdateView
 * keeps the content and whether it is still to come; the tap and both ticket methods rely on
 * these, so it has to run first. UpdateTicket can then be called alone to renew the count.
 */
#include "features/lobby/dormant/si_contents_select_wdgt.h"

#include "data/local_game_data.h"
#include "features/lobby/door.h"
#include "state/progress/content_open.h"
#include "state/remote_save_data.h"
#include "ui/screen.h"

REGISTER_COMPONENT(SiContentsSelectWdgt);

using GameData::ContentsType;
using enum ContentsType;

namespace {

constexpr UiText OPENS_AFTER{2496};

struct Heading {
    std::string_view icon;
    // A heading that gives only an icon keeps text 0 as its name, and the default case has
    // neither.
    UiText name{0};
};

Heading HeadingOf(ContentsType content) {
    switch (content) {
        case ARENA: return {"simbol_arena", UiText{1177}};
        case CHAPTER: return {"simbol_nomal_dungeon", UiText{1403}};
        case CRUSADE: return {"simbol_crusade", UiText{1160}};
        case EVENT_DUNGEON: return {"simbol_event_dungeon", UiText{2806}};
        case GACHA_ARTI_ARM: return {"lobby_gacha", UiText{2264}};
        case GACHA_ARTI_WPN: return {"lobby_gacha"};
        case GACHA_CHAR: return {"lobby_gacha", UiText{2263}};
        case INVENTORY:
        case INVENTORY_ARTI:
        case INVENTORY_RUNE: return {"lobby_inventory"};
        case LIMIT_SHOP: return {"lobby_limit", UiText{2765}};
        case RUNE_DUNGEON: return {"simbol_rune_dungeon", UiText{1408}};
        case SHOP: return {"lobby_shop", UiText{3046}};
        case SOLO_RAID: return {"simbol_raid", UiText{3045}};
        case STRONGEST: return {"", UiText{3041}};
        default: return {};
    }
}

// A row has fewer reasons for its dot than the lobby's buttons.
bool HasRedDot(ContentsType content, Lobby::ContentsCondition condition) {
    // The arena's general dot also lights for tickets, which this row leaves out. Asking for the
    // week directly bypasses the condition, so the lock has to be tested here.
    if (content == ARENA) return !condition.is_locked && Lobby::IsArenaWeekUnseen();
    return (content == GACHA_CHAR || content == EVENT_DUNGEON) && condition.has_red_dot;
}

}  // namespace

void SiContentsSelectWdgt::UpdateView(ContentsType content) {
    m_contents_type = content;
    // A content still to come overrides the other states: it hides the new mark and the lock, and
    // the tap gives a notice instead of a route.
    m_b_comming_soon = content == STRONGEST || (content == EVENT_DUNGEON && CheckEventDungeonEmpty());
    const Lobby::ContentsCondition condition = Lobby::ConditionOf(content);
    const bool is_new = condition.is_new && !m_b_comming_soon;
    const Heading heading = HeadingOf(content);

    m_icon->SetSpriteName(heading.icon);
    SetText(m_name, heading.name);
    SetShown(m_count_group, activeTicket());
    SetShown(m_coming_soon, m_b_comming_soon);
    SetShown(m_new, is_new);
    // The new mark wins over the dot, so the two never show together.
    SetShown(m_dot, HasRedDot(content, condition) && !is_new);
    SetShown(m_lock, condition.is_locked && !m_b_comming_soon);
    SetText(m_lock_text, OPENS_AFTER(Lobby::OpeningStageOf(content)));
    UpdateTicket();
}

bool SiContentsSelectWdgt::activeTicket() const {
    return (m_contents_type == ARENA || m_contents_type == SOLO_RAID) && CheckContentOpen(m_contents_type);
}

void SiContentsSelectWdgt::UpdateTicket() const {
    // The same test hides the count group, so a call for a content without tickets, or for a
    // locked one, does nothing.
    if (!activeTicket()) return;
    if (m_contents_type == ARENA) {
        m_tickets->Show(Player().m_arena_ticket.m_n_last_value, Player().m_arena_ticket.m_n_soft_limit);
    } else {
        m_tickets->Show(Player().m_solo_raid.m_n_ticket, Tables().ConstData().solo_max_enter);
    }
}

void SiContentsSelectWdgt::OnClick_btn_basic() {
    if (m_b_comming_soon) {
        Dialog::TellNotReady();
    } else {
        // A locked row can be tapped as well; GoToContents then answers with the dialog about its
        // stage.
        Lobby::GoToContents(m_contents_type);
    }
}
