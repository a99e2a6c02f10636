// A row of the inventory's lists of what is worn.
#pragma once

#include <optional>
#include <vector>

#include "state/characters/char_info.h"
#include "ui/assistant_widget.h"

class RuneSocket;
class ThumbBasicWdgt;

// A slot of an artifact, with its piece or empty.
class ArtifactSlotCell : public AssistantWidget {
public:
    COMPONENT(ArtifactSlotCell, AssistantWidget);

    // A piece is named by the number of its character; 0 is none.
    void UpdateView(GameData::ArtifactType type, int piece, int wearer_no);

private:
    Ref<Node> NODE(m_filled, "grp_filled");
    Ref<Node> NODE(m_empty, "grp_vacant");
    Ref<Sprite> NODE(m_frame, "spr_frame");
    Ref<Sprite> NODE(m_picture, "spr_thumb");
    Ref<Label> NODE(m_name, "lbl_name");
};

// A character and its six runes, or the six pieces of one of its artifacts. A cell opens the pop-up that changes them,
// and the character leads to its details.
class SiInvenEquipWdgt : public AssistantWidget {
public:
    COMPONENT(SiInvenEquipWdgt, AssistantWidget);

    // Without an artifact it shows the runes.
    void UpdateView(CharRef character, std::optional<GameData::ArtifactType> artifact);

private:
    void ShowRunes();
    void ShowPieces();

    HANDLER(OnClick_btn_char)();
    HANDLER(OnClick_btn_cell_)(int cell);

    Ref<ThumbBasicWdgt> NODE(m_thumb, "btn_char/dummy_thumb");
    Ref<Label> NODE(m_name, "lbl_char_name");
    std::vector<Ref<RuneSocket>> NODE(m_runes, "btn_cell_*/grp_thumb_rune");
    std::vector<Ref<ArtifactSlotCell>> NODE(m_pieces, "btn_cell_*/grp_piece");

    CharRef m_character;
    std::optional<GameData::ArtifactType> m_artifact;
};
