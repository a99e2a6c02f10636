/*
 * Draws the season's boss at its current level with the reward for beating it, and sells buffs for
 * one raid ticket each. A purchase goes through the entry checks, a question about the price and
 * the request, and each of these can end it.
 */
#include "features/raid/raid_boss_tab.h"

#include "features/common/item_name.h"
#include "features/lobby/door.h"
#include "features/raid/solo_raid_states.h"
#include "net/modes/solo_raid_requests.h"
#include "state/remote_save_data.h"
#include "ui/color_preset.h"
#include "ui/game_texts.h"
#include "ui/pictures.h"
#include "ui/rewards.h"
#include "ui/screen.h"
#include "ui/widgets/thumb_basic_wdgt.h"

REGISTER_COMPONENT(RaidBossTab);

namespace {

constexpr UiText BUFF_STRENGTH{2768};
constexpr UiText BUFF_COUNT{3176};
constexpr UiText BUFF_TITLE{3177};
constexpr UiText BUFF_OFFER{3178};

std::string BuffOffer() {
    const ItemInfo& reward = Tables().ConstData().m_solo_raid_scout_reward;
    return BUFF_OFFER(GetItemName(reward.m_rcode), reward.m_n_quantity);
}

}  // namespace

void RaidBossTab::UpdateView() {
    const SoloRaid& raid = Player().m_solo_raid;
    SetText(m_name, TextKey{LocaleSheet::CHAR_ALLY_NAME, raid.m_n_season_boss_id});
    SetText(m_level, LevelText(raid.currentBossLevel()));
    SetAtlasToSpriteForBoss(*m_picture, GameData::SpriteType::BOSS_OBJ, raid.m_n_season_boss_id);
    UpdateBuff();

    const auto* boss = Tables().GetSoloRaidBoss(raid.m_n_season_boss_id, raid.currentBossLevel());
    // The reward is hidden when no level is left, when the level has no row, or when the row names
    // no item. The flag also guards the pointer used below.
    const bool has_reward = raid.HasNextLevel() && boss && !boss->m_clear_reward.m_rcode.empty();
    SetShown(m_reward_group, has_reward);
    if (has_reward) m_reward->UpdateViewForItem(boss->m_clear_reward);
}

void RaidBossTab::UpdateBuff() {
    const int count = Player().m_solo_raid.m_n_buff_count;
    SetText(m_buff_count, BUFF_COUNT(count));
    // The factor is a fraction for each buff, and buffs add up: a factor of 0.05 with three buffs
    // gives 15.
    SetText(m_buff_strength, BUFF_STRENGTH(Tables().ConstData().m_f_raid_boss_try_buff_factor * 100 * count));
    m_buff_strength->SetColor(count > 0 ? ColorPreset::solo_raid_active_mark : ColorPreset::solo_raid_deactive_mark);
}

Routine RaidBossTab::OnClick_btn_mark() {
    // VerifyRaidTicket tells the player itself why entry is barred, so nothing more is said here.
    if (Lobby::CheckDaySpan() || !VerifyRaidTicket()) co_return;
    if (!co_await Dialog::AskToPay(BUFF_TITLE, BuffOffer(), GameData::COST_TYPE::RAID_TICKET, 1)) co_return;
    const auto got = co_await Busy(ReqSoloRaidBuff());
    if (!got) co_return;
    co_await ShowRewards(*got, ReceiveRewardType::RAID_BUFF_REWARD);
    UpdateBuff();
    // The owner must have set this callback, as calling an empty std::function throws.
    on_ticket_spent();
}
