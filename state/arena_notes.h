// What is remembered of the arena between runs.
#pragma once

#include <vector>

#include "base/record.h"
#include "data/enums.h"

// For the arena's red dots.
struct ArenaNotice {
    RECORD(ArenaNotice);

    bool FIELD(m_b_point_reward);
    // The time of the last arena information.
    int FIELD(m_n_last_entrance_time);
};

// One line of the list of the most used characters.
struct MostUsedData {
    RECORD(MostUsedData);

    GameData::ClassType FIELD(class_type);
    GameData::Rarity FIELD(rarity);
    int FIELD(n_char_no);
    float FIELD(n_percent);
    int FIELD(n_rank_delta);
    bool FIELD(b_new_char);
};

// The most used characters of each class. They hold for the week in which they were received.
struct MostUsedLists {
    RECORD(MostUsedLists);

    std::vector<MostUsedData> FIELD(m_l_most_dealer_data);
    std::vector<MostUsedData> FIELD(m_l_most_tanker_data);
    std::vector<MostUsedData> FIELD(m_l_most_supporter_data);
    int FIELD(m_n_most_data_received_time);
};
