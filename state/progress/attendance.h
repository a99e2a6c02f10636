// How often the player has checked in.
#pragma once

#include <cstdint>

// The daily board, an event's board and the returning player's. Dates are Unix seconds.
struct Attendance {
    int64_t m_n_attend_last_date = 0;
    int m_n_attend_day = 0;
    int m_n_attend_event_day = 0;
    int m_n_total_days = 0;
    // A reward is due. The lobby finds that out, and checking in takes it back.
    bool m_b_attend_reward_need = false;

    bool m_b_comeback_user = false;
    int64_t m_n_comeback_last_date = 0;
    int m_n_comeback_day = 0;
    bool m_b_comeback_reward_need = false;
};
