// What the summon screens need between requests.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "data/tables/summon_tables.h"
#include "protocol/gacha.h"

// The free pulls of the normal summons, and the rolls of the preview summons.
class Summons {
public:
    RECORD(Summons);

    // The free pulls of one normal summon in a game day.
    struct GachaInfo {
        // For a new game day.
        void RefreshFree() { m_n_used_free = 0; }

        int m_n_id = 0;
        int m_n_used_free = 0;
        int m_n_max_free = 0;
    };

    // A summon whose result is shown before it is taken, and may be rolled again a few times.
    struct GachaPreviewInfo {
        // Takes all but the id.
        void SetValueFromServer(const protos::GachaPreviewInfo& info);
        // For a new period.
        void RefreshPreview();

        int m_n_id = 0;
        int m_n_roll_used = 0;
        int m_n_roll_max = 0;
        int m_n_collect_count = 0;
        // The roll that is shown: an rcode for each pull.
        std::vector<std::string> m_l_preview{};
    };

    // The chance of one item; without an rcode, of a whole rarity.
    struct Probability {
        GameData::Rarity m_rarity = GameData::Rarity::NONE;
        int m_locale_id = 0;
        std::string m_rcode;
        float m_f_percentage = 0;
    };

    // Of one summon.
    using Odds = std::vector<Probability>;

    // A line of the server's list of chances, in per cent.
    static Probability GetProb(const protos::GachaProbability& line);
    // Whether a gain holds something rare enough for the summon's reveal: a real character, or an item.
    static bool NeedCharMotion(const protos::InventoryDelta& gain);
    static bool NeedArtiMotion(const protos::InventoryDelta& gain);

    // The normal summons of a kind, and the Unix seconds at which they were fetched: 0 for never.
    void SetGachaListAndTime(GameData::GachaType type, std::vector<GachaInfo> summons, int64_t time);
    std::vector<GachaInfo>& GetGachaInfoList(GameData::GachaType type) { return KindOf(type).summons; }
    int64_t GetGachaInfoTime(GameData::GachaType type) { return KindOf(type).time; }
    // One summon, or none.
    GachaInfo* GetGachaInfo(GameData::GachaType type, int id);
    GachaPreviewInfo* GetGachaPreviewInfo(int id);

    // Each sets its red dot afresh: a character summon has a free pull left; a regular preview has not been rolled.
    void UpdateGachaCharReddot();
    void UpdateGachaPreviewReddot();

    std::vector<GachaPreviewInfo> m_l_gacha_preview_info;
    // Unix seconds at which that list was built.
    int64_t m_n_gacha_preview_info_time = 0;
    bool m_b_gacha_char_reddot = false;
    bool FIELD(m_b_gacha_preview_reddot);
    // A tutorial's preview was taken, but the client ended before it could report the tutorial's step.
    bool m_b_need_tutorial_complete = false;

private:
    struct Kind {
        std::vector<GachaInfo> summons;
        int64_t time = 0;
    };

    Kind& KindOf(GameData::GachaType type);

    Kind m_characters;
    Kind m_weapons;
    Kind m_armour;
};
