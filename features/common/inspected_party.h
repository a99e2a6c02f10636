// Another player's party, for looking at. The styles :party_thumbs and :worn_runes bring its two parts.
#pragma once

#include <functional>
#include <vector>

#include "state/characters/char_info.h"
#include "state/characters/rune.h"
#include "ui/assistant_widget.h"

class RuneCard;
class RuneSetRow;
class RuneSocket;
class ThumbBasicWdgt;
struct CharLook;

// Up to seven members.
class PartyThumbs : public AssistantWidget {
public:
    COMPONENT(PartyThumbs, AssistantWidget);

    // With a function one member at a time is chosen, and the first at once.
    void UpdateView(const std::vector<CharLook>& members, std::function<void(int index)> on_chosen = {});

private:
    void Choose(int index);

    std::vector<Ref<Node>> NODE(m_slots, "thumb_char_*");
    std::vector<Ref<ThumbBasicWdgt>> NODE(m_thumbs, "thumb_char_*/dummy_char");
    std::vector<Ref<Node>> NODE(m_marks, "thumb_char_*/spr_chosen");

    std::function<void(int)> m_on_chosen;
};

// One member's six sockets, what their sets give, and all about the rune in the chosen socket.
class WornRunes : public AssistantWidget {
public:
    COMPONENT(WornRunes, AssistantWidget);

    void UpdateView(const std::vector<protos::Rune>& runes);

private:
    const Own::Rune* RuneIn(int socket) const;
    std::vector<SetInfo> Sets() const;

    HANDLER(OnClick_btn_rune_)(int socket);
    HANDLER(OnHoldPress_hdb_rune_set_)(int row);
    HANDLER(OnHoldRelease_hdb_rune_set_)(int row);

    std::vector<Ref<RuneSocket>> NODE(m_sockets, "grp_rune_*");
    std::vector<Ref<Node>> NODE(m_marks, "btn_rune_*/spr_chosen");
    std::vector<Ref<Node>> NODE(m_set_buttons, "hdb_rune_set_*");
    std::vector<Ref<RuneSetRow>> NODE(m_set_rows, "grp_rune_set_*");
    Ref<RuneCard> NODE(m_card, "grp_card");

    std::vector<Own::Rune> m_runes;
    std::vector<SetInfo> m_effects;
};
