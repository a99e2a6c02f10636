// The characters that the player owns.
#pragma once

#include <cstdint>
#include <map>
#include <vector>

#include "state/characters/char_info.h"

// The owned characters, strongest first as of the last gain, and how often each kind has ever been gained. Only
// characters of the album are listed.
struct Roster {
    RECORD(Roster);

    // The character with this instance id, and the first with this number; or none.
    CharRef Find(int64_t inst_id) const;
    CharRef FindByNumber(int char_no) const;
    int GetOwnCharCount() const { return static_cast<int>(m_l_own_char_info.size()); }
    // All of one number; and the others beside one of them.
    std::vector<CharRef> GetOwnCharInfoAll(int char_no) const;
    std::vector<CharRef> GetOwnCharInfoAllWithoutSelf(int char_no, int64_t inst_id, bool b_include_lock) const;
    std::vector<CharRef> GetCharInfos(GameData::CharType char_type) const;

    // Whether this kind was ever gained.
    bool FindCharGain(int char_no) const { return m_char_gains.contains(char_no); }
    // How many copies of it were gained in all.
    int CharGainAmount(int char_no) const { return FindCharGain(char_no) ? m_char_gains.at(char_no) : 0; }
    // Adds to its count, or replaces that. True when it had none.
    bool UpdateCharGain(int char_no, int amount, bool b_replace);

    // Makes and lists a character that the server describes; its runes must be there already. An unknown number is
    // logged and gives none.
    CharRef CreateCharInfo(const protos::Character& character);
    // The same for one that was just gained. It has the star of its table row.
    CharRef CreateCharInfo(int char_no, int64_t inst_id, bool b_lock, int level, int exp);
    // Takes the server's word on an owned character. An absent one changes nothing.
    void ApplyCharDelta(const protos::Character& character);
    void ApplyCharDelta(const Optional<protos::Character>& character) {
        if (character) ApplyCharDelta(*character);
    }
    void UpdateCharLock(const std::vector<int64_t>& inst_ids, bool b_locked);
    // Takes a character off the list and out of every party.
    void ApplyRemovedChar(int64_t inst_id);
    // By battle score, rarity, star, level and instance id, each from high to low.
    void SortOwnCharInfos();

    std::vector<CharRef> FIELD(m_l_own_char_info);
    // By character number. The server is asked for them once a session.
    std::map<int, int> m_char_gains;
    bool m_b_has_updated_chargains = false;
};
