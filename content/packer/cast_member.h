// A character as the packer draws it: a choice of parts, colours and moves. It is written in a file cast/NAME.figure:
//
//     figure id=1 roles=[character speaker] build=slim moves=[common slash]
//       wears person tunic bob eyes_round billhook
//       with hair=#b5532f cloth=moss_deep home=forest
//
// To wear "bob" is to have every part "bob.<bone>" on its bone, over those that were named before. A part is drawn
// about its bone's joint, and looks to the right. `with` tells what names stand for in all its drawings.
#pragma once

#include <map>
#include <string>
#include <vector>

#include "base/enum.h"
#include "content/packer/moves.h"
#include "content/packer/studio.h"

// Whom a .portraits file can draw all at once.
ENUM(Role, character, speaker, boss, host);

// What the first line of a character's file says.
struct Traits {
    RECORD(Traits);

    // In the names of its portraits: the character's number, and for a skin "_" and the skin's.
    std::string FIELD(id);
    // They decide which portraits it gets.
    std::vector<Role> FIELD(roles);
    std::string FIELD_DEFAULT(build, "slim");
    std::vector<std::string> FIELD(moves);
    // Its size in the world, and that of its face in portraits.
    float FIELD_DEFAULT(scale, 1);
    float FIELD_DEFAULT(zoom, 1);
    // Pixels of its pieces for each unit of the drawing.
    float FIELD_DEFAULT(sharpness, 1.25f);
    // Where its cut-in stands on the screen: a high, b in the middle, c low.
    std::string FIELD_DEFAULT(layout, "b");
    // What stirs it when it has stood still for long.
    std::string FIELD_DEFAULT(idler, "CharAniBehaviourIdle");
    // Whether its faces lie on a texture of their own.
    bool FIELD(face_sheet);
    // Whether it also gets sheets of whole frames.
    bool FIELD(imposter);
};

// Gives a character's pieces and poses as markup for the studio, with its feet at 0,0.
class CastMember {
public:
    // Raises a ContentError.
    CastMember(const Source& source, const OutlineLine& figure, Studio& studio);

    // The piece of a bone, about its joint. Empty if nothing is worn there.
    std::string Piece(const Bone& bone, std::string_view face) const;
    // All pieces, from back to front.
    std::string Posed(const Stance& pose) const;
    // Raises a ContentError.
    const Move& GetMove(const std::string& name) const;

    Traits traits;
    Rig rig;
    std::map<std::string, Move> moves;
    Meanings meanings;

private:
    void Wear(const Word& word);
    std::string PlacementOf(const Stance& pose, int bone) const;

    PartLibrary& m_parts;
    std::vector<std::string> m_worn;
};

// The least area of whole units that holds all that some markup shows.
Rect InkOf(Studio& studio, std::string_view markup, const Meanings& meanings);
