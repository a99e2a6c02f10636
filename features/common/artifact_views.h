// How artifacts and their pieces look on every screen.
#pragma once

#include <string>
#include <vector>

#include "data/enums.h"
#include "ui/assistant_widget.h"

struct CharInfo;

inline constexpr int MAX_ARTIFACT_STAR = 6;

// The items that go into an artifact's slots.
GameData::ItemCategory PieceCategory(GameData::ArtifactType type);
// The colour that tells whether a piece matches its wearer. Both are named by a character's number.
Color MatchColor(int piece, int wearer_no);

// The pieces in a character's artifact, in the order in which screens show its slots; 0 is an empty one.
std::vector<int> PiecesAsShown(const CharInfo& character, GameData::ArtifactType type);

// Whether a character has an artifact of its own, as most do.
bool HasArtifact(int char_no, GameData::ArtifactType type);
// Shows the picture and the name of a character's artifact. Hides both, and says false, when it has none of its own.
bool ShowArtifact(Sprite& picture, Label& name, int char_no, GameData::ArtifactType type);
// The stat that an artifact's levels and stars raise, and by how much they do; empty when the tables don't tell.
std::string ArtifactStatName(GameData::ArtifactType type);
std::string ArtifactStatText(GameData::Rarity rarity, GameData::ArtifactType type, int star, int level);

// One slot of an artifact: a piece, with an edge that tells whether it matches, or a plus. The style :piece_slot
// brings it.
class PieceSlot : public AssistantWidget {
public:
    COMPONENT(PieceSlot, AssistantWidget);

    // The piece 0 is none.
    void UpdateView(GameData::ArtifactType type, int piece, int wearer_no);

private:
    Ref<Node> NODE(m_plus, "spr_plus");
    Ref<Sprite> NODE(m_picture, "spr_piece");
    Ref<Sprite> NODE(m_edge, "spr_edge");
};
