/*
 * Runs a series of battles in one mode and tells when it has to end. Reserve notes the mode, the
 * wanted count and the end options, and Count takes in each battle that is opened. The first
 * battle of a series records which levels and item amounts to watch. Rewards are summed up and
 * taken off the room left for watched items. CheckEndOptions answers with the text of the first
 * reason met, or an empty one to go on, and Recycle clears the totals and undoes the energy
 * saving.
 */
#include "battle/view/chain_battle.h"

#include <algorithm>

#include "base/numbers.h"
#include "base/texts.h"
#include "battle/view/battle_mgr.h"
#include "battle/view/battle_mode.h"
#include "battle/view/figure/m_char_mgr.h"
#include "battle/view/m_skill_mgr.h"
#include "battle/view/map/m_map_mgr.h"
#include "battle/view/on_show.h"
#include "data/local_game_data.h"
#include "net/http_req_mgr.h"
#include "platform/loop/loop.h"
#include "protocol/deltas.h"
#include "state/global_app.h"
#include "state/present.h"
#include "state/remote_save_data.h"

namespace {

constexpr UiText BATTLE_LOST{1678};
constexpr UiText COUNT_REACHED{1679};
constexpr UiText LEVEL_REACHED{1680};
constexpr UiText ENTRANCE_CLOSED{1681};
constexpr UiText INVENTORY_FULL{1682};

constexpr int SAVING_FRAME_RATE = 20;
constexpr float SAVING_RESOLUTION = 0.4f;

// Merges by the key that kind_of yields. Earning 3 and then 2 of one kind leaves a single entry of
// 5, at the place where the kind first appeared.
template <class Thing>
void CountIn(const Thing& more, std::vector<Thing>& earned, auto kind_of) {
    const auto same = std::ranges::find(earned, kind_of(more), kind_of);
    if (same == earned.end()) {
        earned.push_back(more);
    } else {
        same->m_n_quantity = WrapAdd(same->m_n_quantity, more.m_n_quantity);
    }
}

void SaveEnergy() {
    GlobalApp& app = *GlobalApp::inst();
    app.SetSettinsByDeviceQuality(DeviceQality::LOW, false, true);
    MMapMgr::inst()->TogglePostProcess(false);
    Loop::SetTargetFrameRate(SAVING_FRAME_RATE);
    app.ChangeResolution(SAVING_RESOLUTION);
    MCharMgr::inst()->ToggleImposter(true);
    // A close-up would hide the strip that darkens the screen.
    MSkillMgr::inst()->m_b_enable_camerawork = false;
}

void StopSavingEnergy() {
    MSkillMgr::inst()->m_b_enable_camerawork = true;
    GlobalApp& app = *GlobalApp::inst();
    // The player's own choices are read back from the saved settings, so SaveEnergy has nothing to
    // remember, and this may run even if saving never began.
    app.SetUseBatterySave(LocalData().m_b_use_battery_save);
    app.SetSettinsByDeviceQuality(LocalData().m_device_quality, false);
    if (!MCharMgr::inst()->m_b_use_full3d_char) MCharMgr::inst()->ToggleImposter(false);
}

}  // namespace

void ChainBattle::Reserve(const BattleMode& repeated, int n_want_chain_count, ChainOption options) {
    // Only the address is kept, so the mode must outlive the series.
    mode = &repeated;
    maxChainCount = n_want_chain_count;
    m_options = options;
}

void ChainBattle::Count(const BattleMode& opened, const BattleEngine::BattleOpenParam& param) {
    // A battle of another mode ends the series for good: once active is off, this line cannot turn
    // it on again.
    active = active && mode == &opened;
    if (!active) return;
    // Must precede the increment, as a count of zero marks the first battle. Later battles keep
    // drawing on the same lists.
    if (currentChainCount == 0) BeginChecks(param);
    if (param.battle_type != BATTLE_TYPE::EXERCISE) {
        if (hasOption(ChainOption::ENERGY_SAVE)) SaveEnergy();
        HttpReqMgr::inst()->m_b_auto_skip_network_error = true;
    }
    ++currentChainCount;
}

void ChainBattle::BeginChecks(const BattleEngine::BattleOpenParam& param) {
    m_l_char_lv_check_info.clear();
    m_l_item_check_info.clear();
    if (param.l_allies_param) UpdateCharLvUpInfo(*param.l_allies_param);
    // Without a stage the item list stays empty, and IsInventoryFull asks the mode for room
    // instead.
    if (!mode->is_story || param.stage_db_id < 0) return;
    if (const auto* stage = Tables().GetChapterStageData(param.stage_db_id)) {
        UpdateItemCountCheck(stage->m_arr_drop_rewards);
    }
}

void ChainBattle::UpdateCharLvUpInfo(std::span<const BCharOpenParam> allies) {
    if (!hasOption(ChainOption::MAX_LV_ONE | ChainOption::MAX_LV_ALL)) return;
    m_l_char_lv_check_info.clear();
    for (const BCharOpenParam& ally : allies) {
        if (ally.m_n_db_id == 0) continue;
        const int most = Tables().GetCharMaxLvRow(ally.m_n_star).char_max_lv;
        // Characters already at their highest level are not watched, since they would end the
        // series right after the first battle.
        if (ally.m_n_lv != most) m_l_char_lv_check_info.push_back({ally.m_n_inst_id, most});
    }
}

void ChainBattle::UpdateItemCountCheck(std::span<const std::string> rcodes) {
    m_l_item_check_info.clear();
    for (const std::string& rcode : rcodes) {
        const int room = Tables().ConstData().max_item - Player().inventory.GetInvenItemAmount(rcode);
        // With max_item at 100 and 97 held, the room is 3. An item that is full from the start is
        // not watched and so cannot end the series.
        if (room > 0) m_l_item_check_info.push_back({rcode, room});
    }
}

void ChainBattle::AddEarnGoods(GameData::ItemCategory category, int amount) {
    if (category == GameData::ItemCategory::GOLD) earnGold += amount;
    if (category == GameData::ItemCategory::P_RUNE) earnRunePoint += amount;
}

void AddEarned(const ItemInfo& item, std::vector<ItemInfo>& earned) {
    CountIn(item, earned, [](const ItemInfo& one) { return one.m_rcode; });
}

void AddEarned(const RuneInfo& rune, std::vector<RuneInfo>& earned) {
    // Runes of the same number but for different sockets stay separate entries.
    CountIn(rune, earned, [](const RuneInfo& one) { return std::pair(one.m_n_db_no, one.m_n_socket_position); });
}

void ChainBattle::AddReward(const ItemInfo& reward) {
    AddEarned(reward, earnRewards);
    const auto check = std::ranges::find(m_l_item_check_info, reward.m_rcode, &ItemCountCheck::m_rcode);
    // May fall below zero when a reward exceeds the room, which is why the full check tests for
    // less than 1.
    if (check != m_l_item_check_info.end()) check->m_n_remain_count -= reward.m_n_quantity;
}

void ChainBattle::AddReward(const RuneInfo& reward) {
    AddEarned(reward, earnRuneRewards);
}

std::string ChainBattle::CheckEndOptions() const {
    // Without experience results no character is found, so the level options cannot end the series
    // on this path.
    return CheckEndOptions({});
}

std::string ChainBattle::CheckEndOptions(std::span<const protos::CharacterExpUpVerbose> exp_results) const {
    using enum ChainOption;
    if (hasOption(ENTRANCE_TIME) && mode->IsClosed()) return ENTRANCE_CLOSED;
    if (hasOption(INVEN_FULL) && IsInventoryFull()) return INVENTORY_FULL;
    // The running battle is already counted, so with a maximum of 3 this holds once the third has
    // been opened.
    if (hasOption(MAX_COUNT) && currentChainCount >= maxChainCount) return COUNT_REACHED;
    if (hasOption(LOOSE_BATTLE) && Caster().m_result() != BATTLE_RESULT::WIN) return BATTLE_LOST;
    if (hasOption(MAX_LV_ONE | MAX_LV_ALL) && HasReachedMaxLevel(exp_results)) return LEVEL_REACHED;
    return {};
}

bool ChainBattle::IsInventoryFull() const {
    if (m_l_item_check_info.empty()) return !mode->HasRoom();
    return std::ranges::any_of(m_l_item_check_info, [](const auto& check) { return check.m_n_remain_count < 1; });
}

bool ChainBattle::HasReachedMaxLevel(std::span<const protos::CharacterExpUpVerbose> exp_results) const {
    int found = 0;
    int at_most = 0;
    for (const CharLvCheck& check : m_l_char_lv_check_info) {
        const auto result = std::ranges::find_if(
            exp_results, [&](const auto& gain) { return gain.char_ && gain.char_->id == check.m_n_char_inst_id; });
        if (result == exp_results.end()) continue;
        ++found;
        at_most += result->char_->level == check.m_n_max_lv;
    }
    // Characters without a result are passed over. If two are found and one is at its highest
    // level, MAX_LV_ONE ends the series and MAX_LV_ALL does not; with both options set, all those
    // found must be there. The test for more than zero keeps an empty match from counting as all.
    return at_most > 0 && (at_most == found || !hasOption(ChainOption::MAX_LV_ALL));
}

void ChainBattle::Recycle() {
    active = false;
    maxChainCount = currentChainCount = arenaWinCount = earnGold = earnRunePoint = 0;
    earnRewards.clear();
    earnRuneRewards.clear();
    // The options are not cleared by Recycle, so the choice made in Reserve can still be read
    // here.
    if (hasOption(ChainOption::ENERGY_SAVE)) StopSavingEnergy();
    HttpReqMgr::inst()->m_b_auto_skip_network_error = false;
}
