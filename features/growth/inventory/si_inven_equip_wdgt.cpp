/*
 * Draws one row of what a character wears and turns taps on it into navigation. UpdateView stores
 * the character and the optional artifact type, and that optional then decides which set of cells
 * is visible, how it is filled and where a tap leads. Both tap handlers read the stored pair, so a
 * row needs its data before it can be tapped.
 */
#include "features/growth/inventory/si_inven_equip_wdgt.h"

#include "features/common/artifact_views.h"
#include "features/common/rune_views.h"
#include "features/growth/door.h"
#include "features/lobby/door.h"
#include "state/game_states.h"
#include "state/remote_save_data.h"
#include "ui/pictures.h"
#include "ui/screen.h"
#include "ui/widgets/ku_marquee_effect.h"
#include "ui/widgets/thumb_basic_wdgt.h"

REGISTER_COMPONENT(ArtifactSlotCell);
REGISTER_COMPONENT(SiInvenEquipWdgt);

using GameData::ArtifactType;
using GameData::ContentsType;

void ArtifactSlotCell::UpdateView(ArtifactType type, int piece, int wearer_no) {
    // Piece 0 skips the lookup, and a piece without a row in the table gives null too, so both are
    // drawn as an empty slot.
    const GameData::JoItemInfoRow* row = piece != 0 ? Tables().GetItemInfoRow(PieceCategory(type), piece) : nullptr;
    SetShown(m_empty, !row);
    SetShown(m_filled, row != nullptr);
    if (!row) return;
    SetSpriteAutoDecide(*m_picture, row);
    UpdateRarity(*m_frame, row->rarity);

    const Color color = MatchColor(piece, wearer_no);
    SetText(m_name, TextKey{LocaleSheet::ITEM_NAME, row->locale_id});
    m_name->SetColor(color);
    const Ref<KUMarqueeEffect> marquee = m_name->GetNode().Get<KUMarqueeEffect>();
    marquee->Init();
    marquee->ChangeSubLabelColor(color);
}

void SiInvenEquipWdgt::UpdateView(CharRef character, std::optional<ArtifactType> artifact) {
    m_character = std::move(character);
    m_artifact = artifact;
    m_thumb->UpdateViewForChar(*m_character);
    SetText(m_name, TextKey{LocaleSheet::CHAR_ALLY_NAME, m_character->m_n_db_id});
    // Rune and piece views sit under the same btn_cell_* nodes, so one set has to be hidden
    // whenever the other is shown.
    for (RuneSocket* cell : m_runes) SetShown(cell, !artifact);
    for (ArtifactSlotCell* cell : m_pieces) SetShown(cell, artifact.has_value());
    artifact ? ShowPieces() : ShowRunes();
}

void SiInvenEquipWdgt::ShowRunes() {
    // A cell's place is its socket number. at() throws if the character has fewer sockets than the
    // row has cells.
    for (size_t socket = 0; socket < m_runes.size(); ++socket)
        m_runes[socket]->UpdateView(Player().runes.Find(m_character->m_l_equip_rune.at(socket)).get());
}

void SiInvenEquipWdgt::ShowPieces() {
    const std::vector<int> pieces = PiecesAsShown(*m_character, *m_artifact);
    for (size_t place = 0; place < m_pieces.size(); ++place)
        m_pieces[place]->UpdateView(*m_artifact, pieces.at(place), m_character->m_n_db_id);
}

void SiInvenEquipWdgt::OnClick_btn_char() {
    // Set before the route is taken, and by instance id, not by the m_n_db_id that serves for
    // names.
    GameStates::Get().lobby.m_selected_char = m_character->m_n_inst_id;
    Lobby::Route(m_artifact ? ContentsType::CHAR_ARTIFACT : ContentsType::CHAR_RUNE);
}

void SiInvenEquipWdgt::OnClick_btn_cell_(int cell) {
    // The cell matters for runes alone: each cell of an artifact opens the same fusing of the
    // whole artifact.
    m_artifact ? Growth::FuseArtifact(m_character, *m_artifact) : Growth::EquipRune(m_character, cell);
}
