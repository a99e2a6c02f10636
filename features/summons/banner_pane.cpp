/*
 * Shows the summoning banners of one type and carries a pull from the tap to the prizes.
 * UpdateView lists the current pickups with the standard banner after them, and choosing a tab
 * copies that banner's rows into the pane; the prices, the checks and the request all work from
 * these copies. A pull passes CheckValidation and, in most cases, a question before CoBuy sends
 * it. When a pickup turns out to have ended, the screen is told to refresh instead.
 */
#include "features/summons/banner_pane.h"

#include "data/local_game_data.h"
#include "features/summons/banner_strip.h"
#include "features/summons/summon_panel.h"
#include "features/summons/summon_rules.h"
#include "net/characters/summon_requests.h"
#include "protocol/result_codes.h"
#include "state/remote_save_data.h"
#include "ui/screen.h"

REGISTER_COMPONENT(BannerPane);

using GameData::GachaPickupType;
using namespace SummonRules;

namespace {

constexpr UiText FREE_PULL{3254};
constexpr UiText SINGLE_PULL{3322};

constexpr const char* STANDARD_ATLAS = "atl_gacha_banner_1";
constexpr const char* STANDARD_SPRITE = "gacha_banner_standard";

// A copy stays valid when the tables change, where a kept pointer might not. A missing row becomes
// an empty optional.
template <class Row>
std::optional<Row> CopyOf(const Row* row) {
    return row ? std::optional(*row) : std::nullopt;
}

}  // namespace

void BannerPane::Init() {
    m_strip->on_tapped = [this](int tab) { UpdateNormalGachaInfo(tab); };
}

void BannerPane::UpdateView() {
    m_arr_pickup_type = CurrentPickups(m_type);
    // NONE stands for the standard banner. It has to be last, as UpdateTabs draws that banner in
    // the last place.
    m_arr_pickup_type.push_back(GachaPickupType::NONE);
    UpdateGachaPoint();
    UpdateNormalGachaInfo(0);
}

// Draws again from the copies already held, so the chosen banner stays, while its first character
// is featured again.
void BannerPane::Resume() {
    UpdateTabs();
    UpdateGachaPoint();
    UpdateLeftCharInfo(0);
    UpdateBottomButtons();
}

bool BannerPane::CheckTimeExpired() const {
    return m_pickup_data && HasRunOut(*m_pickup_data);
}

void BannerPane::DropStale() {
    RefreshBanners(m_type);
}

void BannerPane::UpdateGachaPoint() {
    SetText(m_stones, GetGachaCurrency());
}

// A pickup that has ended meanwhile keeps its tab, until a tap on it brings the refresh.
void BannerPane::UpdateTabs() {
    // Stops before the last entry: with two pickups, tabs 0 and 1 are drawn here and the standard
    // banner becomes tab 2.
    for (int tab = 0; tab + 1 < std::ssize(m_arr_pickup_type); ++tab) {
        const GameData::GachaPickupData* pickup = Tables().GetGachaPickupInfo(m_arr_pickup_type[tab]);
        if (!pickup) continue;
        m_strip->Draw(tab, {pickup->m_atl_name, pickup->m_spr_name, GetPickUpCharName(*pickup), Words().pickup_tab,
                            GetPickupDate(*pickup)});
    }
    const int count = static_cast<int>(m_arr_pickup_type.size());
    m_strip->Draw(count - 1, {.atlas = STANDARD_ATLAS,
                              .sprite = STANDARD_SPRITE,
                              .title = Words().standard_banner,
                              .has_dot = ShowsCharacters() && Player().m_summons.m_b_gacha_char_reddot});
    m_strip->SetCount(count);
}

void BannerPane::UpdateNormalGachaInfo(int tab) {
    const GachaPickupType pickup_type = m_arr_pickup_type.at(tab);
    m_single_row = CopyOf(Tables().GetGachaInfo(pickup_type, m_type, true));
    m_continuous_row = CopyOf(Tables().GetGachaInfo(pickup_type, m_type, false));
    m_pickup_data = CopyOf(Tables().GetGachaPickupInfo(pickup_type));
    // The standard banner has no pickup data. For any other type its absence means that the pickup
    // is gone.
    if (pickup_type != GachaPickupType::NONE && !m_pickup_data) return Screen().PopupTimeoutAndRefresh();

    UpdateTabs();
    m_strip->Mark(tab);
    SetShown(m_featured, m_pickup_data.has_value());
    SetShown(m_notice, m_pickup_data.has_value());
    if (m_pickup_data) {
        SetText(m_featured_names, GetPickUpCharName(*m_pickup_data));
        SetText(m_featured_caption, Words().pickup_caption);
        SetText(m_featured_date, GetPickupDate(*m_pickup_data));
        SetShown(m_pager, m_pickup_data->m_arr_char.size() > 1);
    }
    UpdateLeftCharInfo(0);
    UpdateBottomButtons();
}

// The index wraps around at both ends.
void BannerPane::UpdateLeftCharInfo(int index) {
    if (!m_pickup_data || m_pickup_data->m_arr_char.empty()) return Screen().ShowFigure(FigureCache::SECRETARY_ID);
    const int count = static_cast<int>(m_pickup_data->m_arr_char.size());
    // With 3 characters, -1 becomes 2 and 3 becomes 0. Only one count is added, so the index may
    // not lie below -3 here.
    m_n_char_index = (count + index) % count;
    ShowFeatured(m_pickup_data->m_arr_char[m_n_char_index]);
    Screen().ShowFigure(m_pickup_data->m_arr_char[m_n_char_index]);
}

void BannerPane::UpdateBottomButtons() {
    const bool is_free = CheckFree();
    SetText(m_one_label, is_free ? FREE_PULL : SINGLE_PULL);
    SetShown(m_one_price, !is_free);
    SetShown(m_one_dot, is_free);
    SetText(m_one_cost, CostOf(true));
    SetText(m_ten_cost, CostOf(false));
}

void BannerPane::UpdateResultButtons() {
    // Goes by the kind of the last confirmed pull, since a replay repeats that one.
    SetText(m_replay_cost, CostOf(m_b_single_result));
}

int BannerPane::CostOf(bool is_single) const {
    const std::optional<GameData::JoGachaRow>& row = is_single ? m_single_row : m_continuous_row;
    return row ? row->m_n_cost : 0;
}

// The order matters: who is short of stones hears of that, also on a banner that has ended.
bool BannerPane::CheckValidation(bool is_single) {
    if (!CheckRoom(is_single ? 1 : CONTINUOUS_GACHA_NUM)) return false;
    if (!m_continuous_row || (is_single && !m_single_row)) return false;
    // A free single pull needs no stones, so it skips this test.
    if (!(is_single && CheckFree()) && GetGachaCurrency() < CostOf(is_single)) {
        // The answer arrives after this method has returned false. The pull is given up either way
        // and has to be started anew.
        AskToGetStones().Then(this, [this](int yes) {
            if (yes) GoForStones();
        });
        return false;
    }
    if (!CheckTimeExpired()) return true;
    Screen().PopupTimeoutAndRefresh();
    return false;
}

// A replay asks even when it will be free.
Routine BannerPane::CoSummon(bool is_single, bool is_replay) {
    if (!CheckValidation(is_single)) co_return;
    // Only a free single pull that is not a replay goes through without a question.
    const bool asks = is_replay || !is_single || !CheckFree();
    if (asks && !co_await Dialog::Ask(NOTICE_TITLE, Words().confirmation(CostOf(is_single)))) co_return;
    // Set only after consent, so a declined replay leaves the shown result's kind, and with it the
    // replay price, unchanged. CoBuy reads it from here.
    m_b_single_result = is_single;
    co_await CoBuy(is_replay);
}

// A result of artifacts stays in view until the next has come.
Routine BannerPane::CoBuy(bool is_replay) {
    if (is_replay && ShowsCharacters()) Screen().FoldResult();
    // Relies on CheckValidation having found the row for this kind of pull.
    const int row_id = (m_b_single_result ? m_single_row : m_continuous_row)->m_n_id;
    // Whether the pull is free is asked again here, so a replay confirmed at the full price may
    // still be sent with a cost of 0.
    const int cost = m_b_single_result && CheckFree() ? 0 : CostOf(m_b_single_result);
    const int pickup_id = m_pickup_data ? m_pickup_data->m_n_id : 0;

    const auto drops = co_await Busy(ReqGachaNormalBuy(row_id, cost, GetGachaCurrency(), pickup_id, m_type));
    if (drops) {
        co_await Screen().CoReveal(ShowsCharacters() ? Prizes::Characters(*drops) : Prizes::Artifacts(*drops),
                                   m_b_single_result, is_replay);
    } else if (drops.Take(ResultCode::GACHA_NORMAL_WRONG_PICKUP_ID) || drops.Take(ResultCode::GACHA_NORMAL_NO_GACHA)) {
        // The server no longer knows this banner, so the screen treats it like one whose time has
        // run out.
        Screen().PopupTimeoutAndRefresh();
    } else {
        // Brings back the result that a replay has folded, as no new one is coming.
        Screen().UnfoldResult();
    }
}

void BannerPane::OnClick_btn_back() {
    Screen().ExitResultState();
}

Routine BannerPane::OnClick_btn_gacha_value() {
    // The odds are asked for by the single pull's row, so without it there is nothing to show.
    if (!m_single_row) co_return;
    co_await CoShowOdds(ReqGachaNormalProbability(m_single_row->m_n_id), m_type);
}
