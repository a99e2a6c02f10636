// The player's parties.
#pragma once

#include <list>
#include <vector>

#include "state/party/party_info.h"

// One party for each kind and number, and what was last saved of each. Only the saved forms reach the cache file.
struct Parties {
    RECORD(Parties);
    static constexpr int PRESET_COUNT = 10;

    // The party of that kind and number, which is empty at first. It stays at its address until the next login.
    PartyInfo& GetPartyInfo(PartyType type, int index = 0);
    // A working copy; PartyInfo::CopyFrom writes it back.
    PartyInfo GetClonePartyInfo(PartyType type, int index = 0);

    // Saves a party and replaces its saved form.
    void AddRemoteSaveParty(PartyType type, int index = 0);
    // Rebuilds every party that has a saved form.
    void ApplyRemoteParties();
    // Leaves only the first of each kind of character in every party, and saves them all.
    void CheckPartyCharacter();
    // Takes a character out of every party.
    void Dismiss(const CharInfo& character);

    std::vector<RemotePartyInfo> FIELD(m_l_remote_party);
    std::list<PartyInfo> m_l_partyinfos;
    // A battle has changed a party; its end saves them.
    bool m_b_need_save_party_after_battle = false;
    bool m_b_enter_team_edit_gate = false;
};
