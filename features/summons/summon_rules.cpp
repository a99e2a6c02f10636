/*
 * Works out what the summon screens offer and for how long: which pickups, previews and pacts are
 * listed, when a pickup is over and how far a pact has come. The answers are computed afresh from
 * the game's tables, the player's state and the clock. Only RefreshBanners and RefreshPreviews
 * change the player's state; both renew the stored infos, stamp the time and bring the red dots up
 * to date.
 */
#include "features/summons/summon_rules.h"

#include <algorithm>

#include "base/texts.h"
#include "data/local_game_data.h"
#include "features/common/char_words.h"
#include "state/progress/chapters.h"
#include "state/remote_save_data.h"

using namespace GameData;

namespace SummonRules {
namespace {

constexpr UiText DAYS_LEFT{2807};
constexpr UiText HOURS_LEFT{3185};
constexpr UiText LAST_HOUR{3186};

constexpr int HOURS_PER_DAY = 24;
constexpr int SECOND_HALF_OF_MONTH = 16;

bool IsHalfMonthly(const GachaPickupData& pickup) {
    return pickup.m_rotation_type == ResetTimeType::HALF_MONTH;
}

std::string GetCharName(int char_id) {
    const std::string rarity = GetRarityName(Tables().GetCharRarity(char_id));
    return Text::Fill("{0} {1}", rarity, LocaleText(LocaleSheet::CHAR_ALLY_NAME, char_id));
}

bool IsOnOffer(const JoGachaPreviewRow& row) {
    const Summons::GachaPreviewInfo* info = Player().m_summons.GetGachaPreviewInfo(row.m_n_id);
    // A LIMIT preview is never listed here, and neither is one that the player has no info for. A
    // FREE one leaves the list once it has been collected.
    if (!info || row.m_preview_type == GachaPreviewType::LIMIT) return false;
    return row.m_preview_type != GachaPreviewType::FREE || info->m_n_collect_count == 0;
}

bool IsGivenByStory(int preview_id) {
    return preview_id == FIRST_PREVIEW || preview_id == SECOND_PREVIEW || preview_id == THIRD_PREVIEW;
}

}  // namespace

std::vector<GachaPickupType> CurrentPickups(GachaType type) {
    std::vector<GachaPickupType> pickups;
    for (const JoGachaRow& row : Tables().m_gacha.Rows()) {
        if (row.m_gacha_type != type || !row.m_b_single_gacha || pickups.size() == BANNER_NUM) continue;
        // A pickup without info is passed over and doesn't use up one of the BANNER_NUM places.
        if (Tables().GetGachaPickupInfo(row.m_pickup_type)) pickups.push_back(row.m_pickup_type);
    }
    return pickups;
}

bool HasRunOut(const GachaPickupData& pickup) {
    const DateTime today = UtilityTime::GamedayNow();
    if (today.Month() != pickup.m_n_month) return true;
    // In its month, a pickup from day 16 counts as over on days 1 to 15 and is current from the
    // 16th. One from day 1 is over from the 16th if it is half-monthly; otherwise it lasts until
    // the month changes.
    if (today.Day() < SECOND_HALF_OF_MONTH) return pickup.m_n_day == SECOND_HALF_OF_MONTH;
    return IsHalfMonthly(pickup) && pickup.m_n_day == 1;
}

std::string GetPickUpCharName(const GachaPickupData& pickup) {
    std::string names;
    for (const int char_id : pickup.m_arr_char) names += (names.empty() ? "" : ", ") + GetCharName(char_id);
    return names;
}

std::string GetPickupDate(const GachaPickupData& pickup) {
    const int hours = UtilityTime::GetRemainHoursInMonth(IsHalfMonthly(pickup));
    // Whole days are rounded down: 50 hours give 2 days, 23 give 23 hours, and 0 gives the text
    // for the last hour.
    if (hours >= HOURS_PER_DAY) return DAYS_LEFT(hours / HOURS_PER_DAY);
    return hours < 1 ? LAST_HOUR() : HOURS_LEFT(hours);
}

void RefreshBanners(GachaType type) {
    Summons& summons = Player().m_summons;
    // The time stamped below closes this gate again, so the infos aren't renewed on every call.
    if (!UtilityTime::CheckDaysOver(summons.GetGachaInfoTime(type))) return;
    std::vector<Summons::GachaInfo> infos = summons.GetGachaInfoList(type);
    std::ranges::for_each(infos, &Summons::GachaInfo::RefreshFree);
    summons.SetGachaListAndTime(type, std::move(infos), UtilityTime::curUnixTime());
    if (type == GachaType::CHAR) summons.UpdateGachaCharReddot();
}

std::vector<int> ListedPreviews() {
    std::vector<int> ids;
    for (const JoGachaPreviewRow& row : Tables().m_gacha_preview.Rows()) {
        if (!IsOnOffer(row)) continue;
        const bool comes_first = IsGivenByStory(row.m_n_id) && !IsPreviewLocked(row.m_n_id);
        // Each unlocked story preview goes to the very front, so later rows overtake earlier ones:
        // rows A, FIRST_PREVIEW, SECOND_PREVIEW give SECOND_PREVIEW, FIRST_PREVIEW, A. The list is
        // cut only after the loop, so a story preview late in the table still gets a place.
        ids.insert(comes_first ? ids.begin() : ids.end(), row.m_n_id);
    }
    if (ids.size() > BANNER_NUM) ids.resize(BANNER_NUM);
    return ids;
}

bool IsPreviewLocked(int preview_id) {
    // Integer division counts full chapters only: if a chapter had 10 stages, stage 9 would give 0
    // and stage 10 would give 1.
    const int chapters_cleared = Player().m_dungeons.m_n_last_dungeon_stage_id / Chapters::STAGES_PER_CHAPTER;
    if (preview_id == SECOND_PREVIEW) return chapters_cleared < 1;
    // The third needs every chapter of one difficulty. Previews other than the second and third
    // are never locked.
    return preview_id == THIRD_PREVIEW && chapters_cleared < Chapters::ChaptersPerDifficulty();
}

void RefreshPreviews() {
    Summons& summons = Player().m_summons;
    for (Summons::GachaPreviewInfo& info : summons.m_l_gacha_preview_info) {
        const JoGachaPreviewRow* row = Tables().GetGachaPreviewRow(info.m_n_id);
        // A FREE preview is left untouched, and with it the m_n_collect_count by which IsOnOffer
        // drops it.
        if (!row || row->m_preview_type != GachaPreviewType::FREE) info.RefreshPreview();
    }
    summons.m_n_gacha_preview_info_time = UtilityTime::curUnixTime();
    summons.UpdateGachaPreviewReddot();
}

std::vector<int> ListedPacts() {
    std::vector<int> ids;
    for (const JoPactRow& pact : Tables().m_pact.Rows()) ids.push_back(pact.m_n_id);
    // False sorts before true, so pacts already summoned go last, and stability keeps the table's
    // order within both groups: 1 (summoned), 2, 3 become 2, 3, 1.
    std::ranges::stable_sort(ids, {}, [](int id) { return Tables().GetPactRow(id)->m_b_summoned; });
    return ids;
}

bool IsGift(const TermInfo& term) {
    return term.m_clear_term == protos::QuestEventID::Q_NULL;
}

float ProgressOf(const JoPactRow& pact) {
    // A pact without terms counts as complete, which also avoids dividing by zero. Otherwise 2
    // received of 4 give 0.5; the cast keeps the division from being done in integers.
    if (pact.m_l_terms.empty()) return 1;
    return static_cast<float>(std::ranges::count_if(pact.m_l_terms, &TermInfo::m_b_received)) / pact.m_l_terms.size();
}

}  // namespace SummonRules
