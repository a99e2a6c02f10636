// A series of repeated battles.
#pragma once

#include <cstdint>
#include <span>
#include <string>
#include <vector>

#include "battle/engine/battle_open_param.h"
#include "data/item_info.h"
#include "state/modes/chain_option.h"

class BattleMode;
namespace protos {
struct CharacterExpUpVerbose;
}

// So many equal runes that were earned.
struct RuneInfo {
    bool operator==(const RuneInfo&) const = default;

    int m_n_db_no = 0;
    int m_n_quantity = 0;
    int m_n_socket_position = 0;
};

// Adds to what was earned. Equal things are counted together, in the order in which they first came.
void AddEarned(const ItemInfo& item, std::vector<ItemInfo>& earned);
void AddEarned(const RuneInfo& rune, std::vector<RuneInfo>& earned);

// A screen reserves a series and sets `active`. The battle manager counts each battle as it opens; the result screen
// adds what it has earned and asks whether to go on.
class ChainBattle {
public:
    void Reserve(const BattleMode& repeated, int n_want_chain_count, ChainOption options);
    bool hasOption(ChainOption option) const { return HasAny(m_options, option); }
    // Counts a battle that opens. One of another mode ends the series.
    void Count(const BattleMode& opened, const BattleEngine::BattleOpenParam& param);

    void IncreaseWinCount() { ++arenaWinCount; }
    // Only gold and rune points count.
    void AddEarnGoods(GameData::ItemCategory category, int amount);
    void AddReward(const ItemInfo& reward);
    void AddReward(const RuneInfo& reward);

    // Why the series is to stop, as a text for the player; empty to go on.
    std::string CheckEndOptions(std::span<const protos::CharacterExpUpVerbose> exp_results) const;
    std::string CheckEndOptions() const;
    // Ends the series, forgets what it has earned, and gives the device its settings back.
    void Recycle();

    // Note who can still gain levels, and how many more of each drop fit in.
    void UpdateCharLvUpInfo(std::span<const BattleEngine::BCharOpenParam> allies);
    void UpdateItemCountCheck(std::span<const std::string> rcodes);

    bool active = false;
    // Null before the first series.
    const BattleMode* mode = nullptr;
    ChainOption m_options = ChainOption::NONE;
    // The battles opened so far, and those wanted.
    int currentChainCount = 0;
    int maxChainCount = 0;

    int arenaWinCount = 0;
    int earnGold = 0;
    int earnRunePoint = 0;
    // One entry for each rcode, and for each rune and socket.
    std::vector<ItemInfo> earnRewards;
    std::vector<RuneInfo> earnRuneRewards;

private:
    struct CharLvCheck {
        int64_t m_n_char_inst_id = 0;
        int m_n_max_lv = 0;
    };

    struct ItemCountCheck {
        std::string m_rcode;
        int m_n_remain_count = 0;
    };

    void BeginChecks(const BattleEngine::BattleOpenParam& param);
    bool IsInventoryFull() const;
    bool HasReachedMaxLevel(std::span<const protos::CharacterExpUpVerbose> exp_results) const;

    std::vector<CharLvCheck> m_l_char_lv_check_info;
    std::vector<ItemCountCheck> m_l_item_check_info;
};
