// How the screens of events tell their days.
#pragma once

#include <string>

#include "base/texts.h"
#include "base/utility_time.h"

inline constexpr UiText NTH_DAY{2694};

// "2020.3.5 ~ 2020.3.19", in the time that players are shown.
inline std::string PeriodText(DateTime start, DateTime end) {
    const DateTime from = UtilityTime::ConvertTimeToShowTime(start);
    const DateTime to = UtilityTime::ConvertTimeToShowTime(end);
    return Text::Fill("{0}.{1}.{2} ~ {3}.{4}.{5}", from.Year(), from.Month(), from.Day(), to.Year(), to.Month(),
                      to.Day());
}
