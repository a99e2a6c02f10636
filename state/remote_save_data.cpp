/*
 * Moves the player's state between memory and the cache file, and answers questions of amount that
 * span several areas. Load stamps the user and the device on the state, and Save adds the version;
 * these three are what the next Load compares. Of the changes made here, only StoreParty is
 * written to the file at once.
 */
#include "state/remote_save_data.h"

#include "base/record_graph.h"
#include "base/utility_time.h"
#include "core/settings/current_bundle_version.h"
#include "state/local_cacher.h"
#include "state/revision.h"

using GameData::ItemCategory;

RemoteSaveData::RemoteSaveData() = default;
RemoteSaveData& RemoteSaveData::operator=(RemoteSaveData&& other) = default;
RemoteSaveData::~RemoteSaveData() = default;

std::unique_ptr<RemoteSaveData> RemoteSaveData::Load(int64_t user_id) {
    auto state = std::make_unique<RemoteSaveData>();
    const auto read = [&](const std::string& plain, std::string* why) {
        return ReadGraph(TypeOf<RemoteSaveData>(), state.get(), plain, why);
    };
    const bool is_accepted = Kiln::LocalCacher::Load(FILE_NAME, read) && state->m_n_version == RSD_VERSION &&
                             state->m_user_info.userid == user_id && state->m_device_id == Device::Identifier();
    // A failed read may already have filled part of the state, so a refused one is replaced as a
    // whole.
    if (!is_accepted) state = std::make_unique<RemoteSaveData>();
    state->m_b_loaded = true;
    state->m_user_info.userid = user_id;
    state->m_device_id = Device::Identifier();
    return state;
}

void RemoteSaveData::Save() {
    if (!m_b_loaded) return;
    m_n_version = RSD_VERSION;
    m_client_version = CurrentBundleVersion::bundleVersion;
    Kiln::LocalCacher::Save(FILE_NAME, ToGraph(*this));
}

void RemoteSaveData::StoreParty(const PartyInfo& copy) {
    parties.GetPartyInfo(copy.m_type, copy.m_index).CopyFrom(copy);
    parties.AddRemoteSaveParty(copy.m_type, copy.m_index);
    Save();
}

void RemoteSaveData::NoteTables(const std::string& identity) {
    // The exchange stores the new identity and gives back the old one to compare. A fresh state
    // holds an empty identity, so its first real one also puts the revision in doubt.
    if (std::exchange(m_gamedata_version, identity) != identity) m_inven_revision = REVISION_IN_DOUBT;
}

int64_t RemoteSaveData::GetNonInvenItemAmount(std::string_view rcode) const {
    switch (const ItemCategory category = ItemInfo(rcode, 0).m_category) {
        case ItemCategory::STAMINA: return m_user_info.profile.stamina.value();
        case ItemCategory::ARENA_TICKET: return m_arena_ticket.value();
        case ItemCategory::P_GUILD:
        case ItemCategory::P_ARENA_SKIN: return 0;
        default: return m_user_info.wallet.Balance(category);
    }
}

int64_t RemoteSaveData::HeldAmount(std::string_view rcode) const {
    const ItemRef item = inventory.GetInvenItem(rcode);
    // A record in the inventory decides even at quantity 0; only without one is the code read as a
    // currency or counter.
    return item ? item->m_item_info.m_n_quantity : GetNonInvenItemAmount(rcode);
}

void RemoteSaveData::ReChargeAllTickets() {
    stamina().ReCharge(UtilityTime::Now());
    m_arena_ticket.ReCharge(UtilityTime::Now());
}
