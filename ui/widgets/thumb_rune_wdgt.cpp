/*
 * Draws a rune from a small description that either of two rune types can fill. UpdateView takes
 * off lock and cover, so callers set those afterwards. It also keeps the description, which the
 * tooltip needs when the thumbnail is held.
 */
#include "ui/widgets/thumb_rune_wdgt.h"

#include "state/characters/rune.h"
#include "ui/game_texts.h"
#include "ui/pictures.h"
#include "ui/screen.h"
#include "ui/tooltip.h"

REGISTER_COMPONENT(ThumbRuneWdgt);

RuneLook RuneLook::Of(const Own::Rune& rune) {
    return {.rune_no = rune.m_n_db_no,
            .socket = rune.m_socket_position,
            .enchant = rune.m_n_enchant_value,
            .awaken = rune.m_n_awake_value};
}

RuneLook RuneLook::Of(const protos::Rune& rune) {
    return {.rune_no = rune.no, .socket = rune.sock, .enchant = rune.enchant, .awaken = rune.awaken};
}

void ThumbRuneWdgt::UpdateView(const RuneLook& rune) {
    m_rune = rune;
    const GameData::JoRuneRow* row = Tables().GetRuneInfo(rune.rune_no);
    // Sockets count from 1 and frames from 0, so socket 3 shows frame 2. For a rune that the
    // tables don't know, -1 matches no frame.
    ShowOnly(m_sockets, row ? rune.socket - 1 : -1);
    SetShown(m_sign, row != nullptr);
    UpdateLockState(false);
    SetModal(false);
    SetText(m_level, rune.quantity != 0 ? QuantityText(rune.quantity) : LevelText(rune.enchant));
    SetShown(m_awaken->GetNode().Parent(), rune.quantity == 0);
    SetText(m_awaken, rune.awaken);
    if (!row) return;
    SetAtlasToSpriteForRune(*m_sign, row->rune_category);
    // Colours the hidden frames too, and every sprite within each, as a frame may consist of
    // several.
    for (const Ref<Node> socket : m_sockets) {
        for (const Ref<Sprite> part : socket->GetAllBelow<Sprite>()) UpdateRarity(*part, row->rarity);
    }
}

void ThumbRuneWdgt::UpdateLockState(bool on) {
    SetShown(m_lock, on);
}

void ThumbRuneWdgt::SetModal(bool on) {
    SetShown(m_modal, on);
}

void ThumbRuneWdgt::EnableHoldButton(bool on) {
    SetShown(m_hold_button, on);
}

void ThumbRuneWdgt::OnHoldPress_hdb_basic() {
    ShowTooltipRune(GetNode(), m_rune);
}

void ThumbRuneWdgt::OnHoldRelease_hdb_basic() {
    HideTooltip();
}
