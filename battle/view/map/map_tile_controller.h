// Touches on the figures of a battle.
#pragma once

#include "data/battle_enums.h"
#include "platform/input/input_listener.h"

namespace BattleEngine {
class BeChar;
}

// Stands on the touch area of a character's cell, and tells the battle screen what the player does there: a press asks
// about the character, and a drag off an ally's cell fires its active skill.
class MapTileController : public Component, public InputListener {
public:
    COMPONENT(MapTileController, Component);

    // Ties it to a character. Its area stays off until the battle starts.
    void Open(const BattleEngine::BeChar& targetBChar);
    // Switches its area off, and forgets the character.
    void Close();
    void SetActive(bool is_on) const;

private:
    static constexpr int NOBODY = -1;

    void OnPress() override;
    void OnRelease() override;
    void OnDragEnd() override;

    // The character's place in the list of its side.
    int m_n_skill_owner_index = NOBODY;
    BattleEngine::BE_CHAR_SIDE m_side{};
};
