/*
 * Plays a treasure chest from its fall to its opening, and offers a second opening of the watch
 * box for diamonds. Loot waits in m_trasure_reward from SetLoot until the chest has opened, and is
 * then added to the inventory once. The routines pause for a touch, which a tap and a successful
 * purchase both finish; after the offer, waiting loot tells the two apart.
 */
#include "features/crusade/crusade_chest.h"

#include "data/local_game_data.h"
#include "features/crusade/crusade_sounds.h"
#include "features/crusade/crusade_state.h"
#include "features/shop/door.h"
#include "net/deltas.h"
#include "net/modes/crusade_requests.h"
#include "platform/animation/clip_player.h"
#include "platform/tween/node_tween.h"
#include "state/remote_save_data.h"
#include "ui/rewards.h"
#include "ui/screen.h"
#include "ui/widgets/thumb_basic_wdgt.h"

REGISTER_COMPONENT(CrusadeChest);

using enum CrusadeCardKind;

namespace {

constexpr UiText CLEAR_BOX{2085};
constexpr UiText WATCH_BOX{2462};
constexpr UiText FOUND{1850};
constexpr UiText OPEN_AGAIN{2645};
constexpr UiText GO_TO_SHOP{1078};

constexpr std::string_view DROP_CLIP = "crusader_box_0";
constexpr std::string_view IDLE_CLIP = "crusader_box_1";

constexpr float AFTER_CLEAR = 1;
constexpr float OPENING_SECONDS = 1;
constexpr float PAUSE_SECONDS = 0.7f;

std::string SpriteOf(CrusadeCardKind kind, bool open) {
    // A special box is look 1, a watch box 2, the final one 3 and others 0, so an opened final
    // chest is crusade_chest_3_open.
    const int look = kind == LootSpecialBox ? 1 : kind == LootWatchNormalBox ? 2 : kind == Clear ? 3 : 0;
    return Text::Fill("crusade_chest_{0}_{1}", look, open ? "open" : "close");
}

}  // namespace

void CrusadeChest::SetLoot(Optional<protos::InventoryDelta> loot) {
    // Loot that still waits is added first, or the new loot would replace it and it would be lost.
    UpdateRsdInvenDelta();
    m_trasure_reward = std::move(loot);
}

void CrusadeChest::UpdateRsdInvenDelta() {
    // Emptied before it is applied, so that a further call finds nothing and can't add the loot
    // twice.
    Optional<protos::InventoryDelta> loot = std::exchange(m_trasure_reward, {});
    if (loot) ApplyDelta(loot);
}

Routine CrusadeChest::CoWaitTreasure(CrusadeCardKind kind) {
    co_await CoArrive(kind);
    co_await WaitForTouch();
    CrusadeSounds::Play(CrusadeSounds::DOOR);
    co_await CoOpen(kind);
    co_await WaitForTouch();
    if (kind == LootWatchNormalBox) co_await CoOfferMore();
    SetShown(this, false);
}

// The new day's lobby tells of the loot too, so it must not be added after that.
void CrusadeChest::Touch() {
    if (m_touch.IsDone()) return;
    // When the day check holds, the loot is added at once and the touch stays unfinished, so the
    // waiting routine doesn't go on.
    if (CheckCrusadeDaySpan()) return UpdateRsdInvenDelta();
    m_touch.Finish();
}

Routine CrusadeChest::CoArrive(CrusadeCardKind kind) {
    const InputHold hold;
    // The same widget serves one chest after another, so whatever the last one left visible is
    // cleared before it is shown.
    for (const Ref<Node> part : {m_hint, m_offer, m_open_effect}) SetShown(part, false);
    SetShown(m_box, false);
    SetShown(m_clear, false);
    SetShown(m_touch_area, true);
    ShowItems(m_rewards, {});
    ShowText(m_caption, kind == Clear ? CLEAR_BOX() : kind == LootWatchNormalBox ? WATCH_BOX() : "");
    SetShown(this, true);
    m_shade->Replay();
    co_await Wait::Seconds(m_shade->duration);

    // The final step plays its own animation to the end, with a second's pause, before its chest
    // falls.
    if (kind == Clear) {
        SetShown(m_clear, true);
        m_clear->Replay();
        co_await Wait::Seconds(m_clear->duration + AFTER_CLEAR);
        SetShown(m_clear, false);
    }
    ShowClosed(kind);
    m_box->Play(DROP_CLIP);
    co_await Wait::Seconds(m_box->Length(DROP_CLIP));
    m_box->Play(IDLE_CLIP);
    SetShown(m_idle_effect, true);
    SetShown(m_hint, true);
}

Routine CrusadeChest::CoOpen(CrusadeCardKind kind) {
    const InputHold hold;
    SetShown(m_hint, false);
    SetShown(m_idle_effect, false);
    // Brings the idle clip to its final pose, so that the box isn't caught in mid-movement when
    // its picture changes to the open one.
    m_box->JumpToEnd(IDLE_CLIP);
    m_picture->SetSpriteName(SpriteOf(kind, true));
    ShowAnew(m_open_effect);
    co_await Wait::Seconds(OPENING_SECONDS);

    SetShown(m_open_effect, false);
    ShowText(m_caption, FOUND());
    // Has to come before the loot is added, since that empties m_trasure_reward and the list would
    // have nothing to show.
    ShowItems(m_rewards, RewardItems(OrEmpty(m_trasure_reward)).items);
    UpdateRsdInvenDelta();
    co_await Wait::Seconds(PAUSE_SECONDS);
}

// Loot that has come during the wait is the player's yes.
Routine CrusadeChest::CoOfferMore() {
    ShowItems(m_rewards, {});
    ShowText(m_caption, OPEN_AGAIN());
    // The same constant is compared with the player's diamonds in OnClick_btn_confirm, so the
    // price shown is the one checked.
    SetText(m_price, Tables().ConstData().crusade_watch_dia_open_cost);
    SetShown(m_offer, true);
    // Off while the offer stands, and back on before the next wait for a tap.
    SetShown(m_touch_area, false);
    ShowClosed(LootWatchNormalBox);
    m_box->Play(IDLE_CLIP);
    SetShown(m_idle_effect, true);
    co_await WaitForTouch();
    {
        const InputHold hold;
        co_await Wait::Seconds(PAUSE_SECONDS);
    }
    SetShown(m_offer, false);
    SetShown(m_touch_area, true);
    if (!m_trasure_reward) co_return;
    co_await CoOpen(LootWatchNormalBox);
    co_await WaitForTouch();
    CrusadeSounds::Play(CrusadeSounds::DOOR);
}

void CrusadeChest::ShowClosed(CrusadeCardKind kind) const {
    m_picture->SetSpriteName(SpriteOf(kind, false));
    SetShown(m_idle_effect, false);
    SetShown(m_box, true);
}

// Buys the second opening. With too few diamonds the player is asked about the shop: a yes opens
// it over the chest and leaves the offer waiting, a no goes through Touch and so declines the
// offer.
Routine CrusadeChest::OnClick_btn_confirm() {
    if (CheckCrusadeDaySpan()) co_return;
    if (Player().wallet().diamondTotal() < Tables().ConstData().crusade_watch_dia_open_cost) {
        co_return co_await Dialog::Ask(GO_TO_SHOP) ? Shop::OpenOver(GameData::ShopType::SHOP_CASH) : Touch();
    }
    if (const auto loot = co_await Busy(ReqCrusadeMoreLoot())) {
        // Stored before the touch is finished, because CoOfferMore goes by the loot once its wait
        // is over. A failed request does neither, and the offer stays open.
        SetLoot(*loot);
        m_touch.Finish();
    }
}
