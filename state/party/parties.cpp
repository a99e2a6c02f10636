/*
 * Keeps the live parties and their saved forms in step. A live party is created when first asked
 * for, while a saved form is written by AddRemoteSaveParty and turned back into a party by
 * ApplyRemoteParties.
 */
#include "state/party/parties.h"

#include <set>

PartyInfo& Parties::GetPartyInfo(PartyType type, int index) {
    for (PartyInfo& party : m_l_partyinfos) {
        if (party.m_type == type && party.m_index == index) return party;
    }
    // A std::list doesn't move its elements as it grows, so references handed out earlier stay
    // valid.
    return m_l_partyinfos.emplace_back(type, index);
}

PartyInfo Parties::GetClonePartyInfo(PartyType type, int index) {
    PartyInfo clone(type, index);
    clone.CopyFrom(GetPartyInfo(type, index));
    return clone;
}

void Parties::AddRemoteSaveParty(PartyType type, int index) {
    std::erase_if(m_l_remote_party,
                  [&](const RemotePartyInfo& stored) { return stored.m_type == type && stored.m_index == index; });
    PartyInfo& party = GetPartyInfo(type, index);
    party.SaveParty();
    m_l_remote_party.push_back(party.GetRemotePartyInfo());
}

void Parties::ApplyRemoteParties() {
    for (const RemotePartyInfo& stored : m_l_remote_party) {
        // This ends in SaveParty, which leaves m_l_remote_party alone, so the loop can go on.
        GetPartyInfo(stored.m_type, stored.m_index).ApplyRemotePartyInfo(stored);
    }
}

void Parties::CheckPartyCharacter() {
    for (PartyInfo& party : m_l_partyinfos) {
        std::set<int> seen;
        for (const CharRef& member : party.Members()) {
            if (!seen.insert(member->m_n_db_id).second) party.OutParty(*member);
        }
        party.SaveParty();
    }
}

void Parties::Dismiss(const CharInfo& character) {
    for (PartyInfo& party : m_l_partyinfos) {
        if (!party.IsinParty(character)) continue;
        party.OutParty(character);
        // The rebuild below looks members up in the player's roster, where opponents needn't be.
        if (party.m_type == PartyType::ENEMY) continue;
        // The way through the saved form closes the empty slot.
        party.ApplyRemotePartyInfo(party.GetRemotePartyInfo());
        AddRemoteSaveParty(party.m_type, party.m_index);
    }
}
