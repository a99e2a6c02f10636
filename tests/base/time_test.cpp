// The calendar, the server clock and the rules of the game day.
#include <gtest/gtest.h>

#include "base/dormant/game_time.h"
#include "base/locale_ruler.h"
#include "base/record_json.h"
#include "base/server_clock.h"
#include "base/utility_time.h"

// GoogleTest finds this by argument-dependent lookup, so it has to stay beside DateTime, outside
// the unnamed namespace, for failures to print a readable date.
void PrintTo(const DateTime& moment, std::ostream* out) {
    *out << moment.ToString();
}

namespace {

using namespace UtilityTime;

// The 1st is a Friday, the 4th a Monday.
DateTime March(int day, int hour = 0, int minute = 0) {
    return {2024, 3, day, hour, minute};
}

int64_t Unix(DateTime moment) {
    return ConvertToUnixTimestamp(moment);
}

TEST(DateTime, KnowsTheCalendar) {
    EXPECT_EQ(ConvertFromUnixTimestamp(1'700'000'000).ToString(), "2023-11-14 22:13:20");
    // Half a second before the epoch belongs to second -1, so the way back rounds down, not toward
    // zero.
    EXPECT_EQ(Unix(ConvertFromUnixTimestamp(-0.5)), -1);
    EXPECT_EQ(DateTime().ToString(), "0001-01-01 00:00:00");
    EXPECT_EQ(DateTime(2024, 1, 31, 5).AddMonths(1), DateTime(2024, 2, 29, 5));
    EXPECT_EQ(DateTime(2024, 2, 29).AddYears(-1), DateTime(2023, 2, 28));
    EXPECT_EQ((March(1) - March(2, 2, 3)).ToString(), "-1.02:03:00");
    EXPECT_THROW(DateTime(2023, 2, 29), std::out_of_range);
    // Month 257 would pass for January if it were cut to a byte before the check.
    EXPECT_THROW(DateTime(2023, 257, 1), std::out_of_range);
    EXPECT_EQ(FromJson<DateTime>(ToJson(March(1, 7))), March(1, 7));
}

// Results beyond either end are clamped and neither wrap nor throw, unlike impossible dates given
// to the constructor.
TEST(DateTime, StopsAtTheEndsOfTheCalendar) {
    EXPECT_EQ(ConvertFromUnixTimestamp(9e18).ToString(), "9999-12-31 23:59:59");
    EXPECT_EQ(ConvertFromUnixTimestamp(-9e18), DateTime());
    EXPECT_EQ(DateTime().AddHours(-4), DateTime());
    EXPECT_EQ(March(1).AddYears(2'000'000'000).Year(), 9999);
}

// Puts a settable device clock under ServerClock. Clock and locale ruler outlive a single test, so
// the destructor resets both; otherwise the clock would keep a lambda that points to a dead
// fixture.
class GameDay : public testing::Test {
protected:
    GameDay() {
        ServerClock::Reset([this] { return device_time; });
    }
    ~GameDay() override {
        ServerClock::Reset();
        Kiln::LocaleRuler::Shared().Clear();
    }

    // Sets the server's time while device_time stands still, so nothing elapses and Now() is
    // exactly the given moment.
    static void At(DateTime now) { ServerClock::SetBase(Unix(now)); }

    DateTime device_time{2040, 6, 1};
};

TEST_F(GameDay, TheDeviceOnlyMeasuresWhatElapsed) {
    EXPECT_EQ(Now(), device_time);

    const DateTime start = device_time;
    ServerClock::SetBase(1'700'000'000);
    // Elapsed seconds are rounded with halves going to the even number: 10.5 gives 10, but 11.5
    // gives 12. A negative value is a device clock set back, and 3e9 exceeds 32 bits.
    const std::pair<double, int64_t> cases[] = {{10.5, 10}, {11.5, 12}, {10.501, 11}, {-3.5, -4}, {3e9, 3'000'000'000}};
    for (const auto& [elapsed, counted] : cases) {
        device_time = start.AddSeconds(elapsed);
        EXPECT_EQ(curUnixTime(), 1'700'000'000 + counted) << elapsed;
    }
}

// A game day is the calendar day of the moment plus four hours. March 31 at 20:00 is thus April 1,
// a Monday, and starts a day, a week and a month at once. The last case spans 366 days because of
// February 29, and March of another year is not the same month.
TEST_F(GameDay, DaysWeeksAndMonthsTurnAtEightInTheEvening) {
    const struct {
        DateTime target, now;
        int days;
        bool same_week, same_month;
    } cases[] = {
        {March(1, 19, 59), March(1, 19, 59), 0, true, true}, {March(1, 19, 59), March(1, 20), 1, true, true},
        {March(1, 20), March(2, 19, 59), 0, true, true},     {March(3, 19), March(3, 20), 1, false, true},
        {March(3, 20), March(10, 19, 59), 6, true, true},    {March(31, 19), March(31, 20), 1, false, false},
        {DateTime(2023, 3, 5), March(5), 366, false, false},
    };
    for (const auto& test : cases) {
        SCOPED_TRACE(test.target.ToString() + " to " + test.now.ToString());
        At(test.now);
        EXPECT_EQ(GetDaySpan(Unix(test.target)), test.days);
        EXPECT_EQ(CheckDaysOver(Unix(test.target)), test.days > 0);
        EXPECT_EQ(CheckInWeek(Unix(test.target)), test.same_week);
        EXPECT_EQ(CheckInMonth(Unix(test.target)), test.same_month);
    }

    At(March(3, 19));
    EXPECT_EQ(NowDayOfWeek(), Week::SUN);
    // Shifted by four hours, now is March 3 at 23:00, and the Monday keeps that hour.
    EXPECT_EQ(GetMondayTime(), DateTime(2024, 2, 26, 23));
    EXPECT_EQ(GetRemainHoursInMonth(), 28 * 24);
    EXPECT_EQ(GetRemainHoursInMonth(true), 12 * 24);
    At(March(17, 20));
    EXPECT_EQ(NowDayOfWeek(), Week::MON);
    // Days left plus 23 minus the shifted hour: 20:00 on the 17th is already hour 0 of the 18th,
    // so 31 - 18 = 13 days and 23 hours.
    EXPECT_EQ(GetRemainHoursInMonth(true), 13 * 24 + 23);
}

// A target exactly on a reset gets the following one: March 1 at 20:00 leads to March 2.
TEST_F(GameDay, FindsTheNextReset) {
    using enum ResetTimeType;
    const std::tuple<ResetTimeType, DateTime, DateTime> cases[] = {
        {DAILY, March(1, 19, 59), March(1, 20)},
        {DAILY, March(1, 20), March(2, 20)},
        {WEEKLY, March(4, 10), March(10, 20)},
        {WEEKLY, March(3, 19), March(3, 20)},
        {MONTHLY, DateTime(2024, 11, 30, 20), DateTime(2024, 12, 31, 20)},
        {HALF_MONTHLY, March(15, 19), March(15, 20)},
        {HALF_MONTHLY, March(15, 20, 30), March(31, 20)},
    };
    for (const auto& [type, target, reset] : cases) EXPECT_EQ(GetRemainTimeToDateTime(type, Unix(target)), reset);
    EXPECT_THROW(GetRemainTimeToInt(ONE_WEEK, 0), std::out_of_range);
}

// The end hour is exclusive, and an end of -4 works as 20. Counted from yesterday, the window 22
// to 2 holds hour 1 but not 23, which belongs to the window that opens today.
TEST_F(GameDay, HourWindows) {
    const struct {
        int start, end, hour;
        bool any_day, from_today, from_yesterday;
    } cases[] = {
        {12, -4, 12, true, true, true}, {12, -4, 11, false, false, true}, {12, -4, 20, false, false, false},
        {22, 2, 23, true, true, false}, {22, 2, 1, true, false, true},    {22, 2, 2, false, false, false},
        {5, 5, 4, true, false, true},   {5, 29, 5, true, true, false},
    };
    for (const auto& test : cases) {
        SCOPED_TRACE(testing::Message() << test.start << " to " << test.end << " at " << test.hour);
        At(March(5, test.hour));
        EXPECT_EQ(CheckInTimeIgnoreDay(test.start, test.end), test.any_day);
        EXPECT_EQ(CheckInTime(test.start, test.end), test.from_today);
        EXPECT_EQ(CheckInTime(test.start, test.end, true), test.from_yesterday);
    }
}

TEST_F(GameDay, TimeOutsAndNever) {
    At(March(10));
    const int64_t now = curUnixTime();
    EXPECT_TRUE(CheckSecondsOver(now - 60, 60));
    EXPECT_FALSE(CheckSecondsOver(now - 59, 60));
    EXPECT_TRUE(CheckInactiveHottime(now + 1, 60));
    EXPECT_FALSE(CheckInactiveHottime(now, 60));
    EXPECT_TRUE(CheckInactiveHottime(now - 60, 60));
    EXPECT_EQ(CheckMailTime(Unix(March(2))).Days(), -1);

    // A stamp of -1 means never: a day counts as over, while time-outs stay false even for a
    // duration of 0.
    EXPECT_TRUE(CheckDaysOver(-1));
    EXPECT_FALSE(CheckSecondsOver(-1, 0));
    EXPECT_FALSE(CheckInactiveHottime(-1, 0));
    EXPECT_EQ(CheckMailTime(-1).ticks, 0);
}

TEST_F(GameDay, TellsWhatRemains) {
    Kiln::LocaleStaticData texts;
    texts.SheetNamed("UI_TEXT").Add(Kiln::LANG::eng, 3436, "{0} left");
    texts.SheetNamed("UI_TEXT").Add(Kiln::LANG::eng, 3437, "{0}d left");
    Kiln::LocaleRuler::Shared().Load(texts, Kiln::LANG::eng);

    At(March(1, 10));
    // These 26 hours use the text for days; less than a day uses the clock text, and a past moment
    // gives an empty string.
    EXPECT_EQ(GetRemainTime(March(2, 12)), "1d left");
    EXPECT_EQ(GetRemainTime(curUnixTime() + 59.0), "00:00:59 left");
    EXPECT_EQ(GetRemainTime(ResetTimeType::DAILY, curUnixTime()), "10:00:00 left");
    EXPECT_EQ(GetRemainTime(March(1, 9, 59)), "");
}

}  // namespace
