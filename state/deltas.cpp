// The changes that reach into several areas of the player's state.
#include "protocol/deltas.h"

#include "base/log.h"
#include "base/numbers.h"
#include "state/hooks.h"
#include "state/remote_save_data.h"
#include "state/revision.h"

using GameData::ItemCategory;
using protos::InventoryDelta;

namespace {

// Spreads the server's inventory and experience messages over the player's wallet, stamina, items,
// skins, runes and characters. Each item of a delta goes through ApplyInvenItem, which offers it
// to the wallet first and then chooses by category. The delta itself is changed on the way: an
// added item's quantity may be replaced by what the inventory's Add returns, and later readers see
// that figure.
void ApplySkinItem(Wardrobe& skins, const ItemInfo& item, bool b_added) {
    if (!b_added) return Log::Error("{0} can't be taken away", item.m_rcode);
    if (!skins.Add(Text::Parse<int>(item.m_id).value_or(0))) Log::Error("There is no skin {0}", item.m_rcode);
}

void ApplyAddedItems(RemoteSaveData& player, std::vector<protos::Item>& items) {
    for (auto item = items.rbegin(); item != items.rend(); ++item) player.ApplyInvenItem(*item, true);
    // Items left with a quantity of 0 drop out here, before the pacts are refreshed from the same
    // list.
    std::erase_if(items, [](const protos::Item& item) { return item.quantity == 0; });
}

void ApplyAddedChar(Roster& roster, const InventoryDelta::Summon& summon) {
    roster.UpdateCharGain(summon.char_no, 1, false);
    roster.CreateCharInfo(summon.char_no, summon.char_id, summon.locked, summon.level, summon.exp);
}

void ApplyTimeLimitResource(Own::Wallet& wallet, const InventoryDelta::TimeLimitResource& resource) {
    // The quantity of 0 is only a filler, as the entry is made just to learn the category of the
    // id.
    if (!resource.item || ItemInfo(resource.item->item_id, 0).m_category != ItemCategory::TL_SOUL) return;
    // The server sends the balance after the change, so it replaces the old one and isn't added to
    // it. Without an expiry the time is 0.
    wallet.m_soul_point = {.m_n_point = resource.after,
                           .m_n_expired_time = resource.expired_at ? resource.expired_at->seconds : 0};
}

}  // namespace

void RemoteSaveData::ApplyInvenDelta(InventoryDelta& delta, bool b_show_notice) {
    FollowRevision(m_inven_revision, delta.revision);
    // Additions go before removals, so a delta that adds 5 of an item and removes 2 takes the 2
    // from a stock that already holds the 5.
    if (!delta.item_added.empty()) {
        ApplyAddedItems(*this, delta.item_added);
        m_pacts.RefreshPactInfo(Pacts::NONE_SUMMONED, {}, delta.item_added, b_show_notice);
    }
    if (!delta.item_removed.empty()) {
        for (protos::Item& item : delta.item_removed) ApplyInvenItem(item, false);
        m_pacts.RefreshPactInfo(Pacts::NONE_SUMMONED, {}, delta.item_removed, true);
    }
    for (const protos::Rune& rune : delta.rune_added) runes.AddInvenRune(rune);
    for (int64_t inst_id : delta.rune_removed) runes.DeleteInvenRune(inst_id);
    for (const InventoryDelta::Summon& summon : delta.char_added) ApplyAddedChar(roster, summon);
    for (int64_t inst_id : delta.char_removed) roster.ApplyRemovedChar(inst_id);
    for (const auto& resource : delta.tl_addremoved) ApplyTimeLimitResource(wallet(), resource);
}

void RemoteSaveData::ApplyInvenDelta(Optional<InventoryDelta>& delta, bool b_show_notice) {
    if (delta) ApplyInvenDelta(*delta, b_show_notice);
}

void RemoteSaveData::ApplyInvenItem(protos::Item& item, bool b_added) {
    const ItemInfo entry(item.item_id, item.quantity);
    // The change carries the sign: a removal of 5 becomes -5.
    const int change = b_added ? item.quantity : WrapSub(0, item.quantity);
    // True from the wallet means that the item is dealt with, and the switch is for the rest.
    if (change == 0 || wallet().Add(entry.m_category, change)) return;
    switch (entry.m_category) {
        case ItemCategory::NONE:
        // These three have lists of their own in a delta.
        case ItemCategory::CHAR:
        case ItemCategory::RUNE:
        case ItemCategory::TL_SOUL: return;
        case ItemCategory::STAMINA: stamina().Add(change); return StateHooks::on_stamina_changed.Run();
        case ItemCategory::ARENA_TICKET: return m_arena_ticket.Add(change);
        case ItemCategory::SKIN: return ApplySkinItem(skins, entry, b_added);
        default:
            if (!b_added) return inventory.Remove(entry);
            // The result goes back into the delta, where ApplyAddedItems looks for zeros.
            item.quantity = inventory.Add(entry);
    }
}

void RemoteSaveData::ApplyExpDelta(const protos::ExpDelta& delta) {
    profile().exp = delta.exp_after;
    // The experience is stored in any case, but the steps below run only when the level rises.
    if (delta.lv_after <= profile().level) return;
    profile().level = delta.lv_after;
    // The limit is worked out from the level, so the new level must be set before it. The hook
    // runs last, when level, limit and stamina are all up to date.
    stamina().m_n_soft_limit = profile().CalculateSoftLimit();
    stamina().Reset(delta.stamina);
    m_levelup_packages.RefreshLevelUpPackageRewardable();
    StateHooks::on_level_changed.Run();
}
