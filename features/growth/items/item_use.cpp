/*
 * Carries a consumable from its use to the reward. CoUseItem either hands the item to the choice
 * panel, which sends the request itself, or sends it directly. Both ways lead to CoPresentGain,
 * except that a direct use without reward items ends in a toast.
 */
#include "features/growth/items/item_use.h"

#include "features/growth/inventory/inventory_rules.h"
#include "features/growth/items/char_choice_panel.h"
#include "features/summons/door.h"
#include "net/goods/item_requests.h"
#include "state/characters/summons.h"
#include "ui/rewards.h"
#include "ui/room_checks.h"
#include "ui/screen.h"

using GameData::ItemCategory;

namespace {

constexpr UiText USED{3435};

// CHAR_S_SBOX offers a choice but is not among GivesCharacters, so CoUseItem does not check room
// for characters on its account.
bool OffersChoice(const ItemInfo& item) {
    return item.IsCharSBox() || item.IsArtiSBox() || item.m_category == ItemCategory::CHAR_S_SBOX;
}

bool GivesCharacters(const ItemInfo& item) {
    return item.IsCharRBox() || item.IsCharSBox();
}

// Whether anything that a box has given is to be revealed.
bool HasReveal(const ItemInfo& box, const protos::InventoryDelta& gain) {
    if (!IsRevealedBox(box) && !box.IsCharSBox() && !box.IsArtiSBox()) return false;
    return GivesCharacters(box) ? Summons::NeedCharMotion(gain) : Summons::NeedArtiMotion(gain);
}

}  // namespace

Routine CoUseItem(ItemInfo item, int count, std::function<void()> on_used) {
    // Checked before any choice or request, with one place for each box: ten boxes ask for room
    // for ten characters.
    if (GivesCharacters(item) && CheckMaxCharCountPopup(count) != InventoryUsage::ENOUGH) co_return;
    if (OffersChoice(item)) {
        // The pop-up is not awaited. This routine ends here, and the panel keeps on_used to run
        // after its own request.
        ShowPopUp<CharChoicePanel>(item, count, on_used);
    } else if (const auto gain = co_await Busy(ReqInvenItemUse(item.m_rcode, count))) {
        on_used();
        if (RewardItems(*gain).items.empty()) {
            // Lives to the end of this block, and so until the toast is over.
            const InputHold hold;
            co_await Toast(USED);
        } else {
            StartFlow(CoPresentGain(item, *gain));
        }
    }
}

// Box and gain are taken by value because the routine may run on after its caller has finished.
Routine CoPresentGain(ItemInfo box, protos::InventoryDelta gain, std::function<void()> before_reward) {
    if (HasReveal(box, gain)) {
        co_await (GivesCharacters(box) ? Summoning::RevealCharacters(gain) : Summoning::RevealArtifacts(gain));
    }
    // Runs after the reveal and before the reward; the choice panel closes itself here. It is
    // empty by default, hence the test.
    if (before_reward) before_reward();
    ShowRewards(gain, ReceiveRewardType::INVEN_REWARD);
}
