#include "net/lobby/event_process.h"

#include "base/log.h"
#include "data/local_game_data.h"
#include "net/characters/summon_requests.h"
#include "net/events/event_store_requests.h"
#include "net/events/festival_requests.h"
#include "net/http_req_mgr.h"
#include "state/remote_save_data.h"

namespace {

DateTime StartOf(const GameData::JoEventBannerRow& row, int year) {
    return EventSchedule::GetTime({year, row.m_start_date.month, row.m_start_date.day}, true);
}

// A row's banners last until the next row's begin; those of the last row until the first row's of next year.
void AddBannersOf(int year) {
    const std::vector<GameData::JoEventBannerRow>& rows = Tables().m_event_banner.Rows();
    for (size_t i = 0; i < rows.size(); ++i) {
        const DateTime end = i + 1 < rows.size() ? StartOf(rows[i + 1], year) : StartOf(rows.front(), year + 1);
        for (const GameData::LobbyBannerInfo& info : rows[i].m_l_lobby_banner_info) {
            Banner* banner =
                Player().m_banners.CreateBanner(BannerType::LOBBY, rows[i].m_id, {}, {}, StartOf(rows[i], year), end);
            static_cast<LobbyBanner*>(banner)->m_lobby_banner_info = info;
        }
    }
}

// The player has asked for none of this, and so is not told of a refusal.
void GoOnAfter(std::string_view piece, const Outcome& outcome) {
    if (!outcome && !outcome.IsGivenUp())
        Log::Warning("The event process goes on without {0}: {1}", piece, outcome.TakeCode());
}

Routine CoReqEventProcess(Optional<protos::LobbyResponse::LevelupPackage> packages) {
    BuildBanners();
    GoOnAfter("the festival", co_await ReqFestivalAndMissionInfo(EventGoals::Festival));
    GoOnAfter("the opening festival", co_await ReqOpenFestivalInfo());
    Player().m_missions.UpdateMissionInfo();
    Player().m_levelup_packages.UpdateLevelUpPackageProgress(packages);
    GoOnAfter("the stores' counts", co_await RefreshPopupStoreBuyCount());
    Player().m_banners.RemoveTimeOverBanners();
    if (std::exchange(Player().m_summons.m_b_need_tutorial_complete, false)) {
        GoOnAfter("the summon tutorial", co_await UpdateGachaPreviewTutorial());
    }
}

}  // namespace

Request<> ReqEventProcess(Optional<protos::LobbyResponse::LevelupPackage> packages) {
    return HttpReqMgr::inst()->Run(CoReqEventProcess(std::move(packages)));
}

// Last year's may reach into this one, and a session into the next.
void BuildBanners() {
    Banners& banners = Player().m_banners;
    banners.m_l_total_event_info = {{BannerType::LOBBY}};
    banners.m_n_last_received_event_time = UtilityTime::curUnixTime();
    const int now = UtilityTime::GamedayNow().Year();
    for (const int year : {now - 1, now, now + 1}) AddBannersOf(year);
}
