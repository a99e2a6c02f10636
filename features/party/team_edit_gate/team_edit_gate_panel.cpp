// The roster's coming and going, and its list.
#include "features/party/team_edit_gate/team_edit_gate_panel.h"

#include "base/utility_time.h"
#include "battle/view/figure/u_char_mgr.h"
#include "core/sound_mgr.h"
#include "data/local_game_data.h"
#include "features/common/artifact_views.h"
#include "features/common/char_limits.h"
#include "features/common/char_orders.h"
#include "features/events/door.h"
#include "features/growth/door.h"
#include "features/party/team_edit/team_edit_entry.h"
#include "features/party/team_edit_gate/si_team_edit_gate_wdgt.h"
#include "features/party/team_edit_gate/team_edit_gate_host.h"
#include "platform/animation/clip_player.h"
#include "state/game_states.h"
#include "state/local_save_data.h"
#include "state/remote_save_data.h"
#include "ui/game_colors.h"
#include "ui/screen.h"
#include "ui/widgets/cell_rows.h"
#include "ui/widgets/ku_marquee_effect.h"
#include "ui/widgets/ui_custom_wrap.h"

REGISTER_COMPONENT(TeamEditGatePanel);

using GameData::ContentsType;

namespace {

constexpr std::string_view OPENING_CLIP = "start";
constexpr float OPENING_SECONDS = 2;
constexpr float ENTRY_SECONDS = 0.3f;
// The count is coloured against this, whatever the player's room.
constexpr int FULL_COUNT = 500;
constexpr int RARITY_OPTION = 2;
constexpr int GROWTH_OPTION = 9;
constexpr int GUIDE_TAB = 1;
constexpr std::string_view GROWTH_SOUNDS[] = {"snd_efx_content_hero_up",  "snd_efx_content_equip_up",
                                              "snd_efx_content_awaken",   "snd_efx_content_star_up",
                                              "snd_efx_content_grade_up", "snd_efx_content_success_popup"};

// The option is the index into this array, so the entries must stay in step with RARITY_OPTION (2)
// and GROWTH_OPTION (9). The direction matters to the first four orders; the others ignore it. The
// mode matters to the last one alone, where any mode but STARUP gets the order for levels.
CharOrder OrderOf(SortChoice choice, GateType mode) {
    using GameData::ClassType;
    using namespace CharOrders;
    const std::array by_option{Settled(ByStar(choice.ascending)),
                               Settled(ByLevel(choice.ascending)),
                               Settled(ByRarity(choice.ascending)),
                               Settled(ByPower(choice.ascending)),
                               Settled(ClassFirst(ClassType::DEALER)),
                               Settled(ClassFirst(ClassType::TANKER)),
                               Settled(ClassFirst(ClassType::SUPPORTER)),
                               Settled(MaterialsFirst()),
                               NewestFirst(),
                               mode == GateType::STARUP ? ForStarUp() : ForLevelUp()};
    return by_option.at(choice.option);
}

bool LiesInTeamEdit(ContentsType content) {
    using enum ContentsType;
    constexpr ContentsType CONTENTS[] = {CHAR_MAIN,      CHAR_RUNE,       CHAR_FATE,
                                         CHAR_ARTIFACT,  CHAR_ARTI_LV_UP, CHAR_ARTI_STAR_UP,
                                         ARTI_WPN_EQUIP, ARTI_ARM_EQUIP,  RUNE_EQUIP};
    return std::ranges::count(CONTENTS, content) > 0;
}

// Whom a content of the details is shown for when nobody has been chosen: the first in the list. For an artifact it is
// the first who carries one, and where pieces are equipped rather the first whose own piece lies in the bag.
CharRef FirstFor(ContentsType content, const std::vector<CharRef>& listed) {
    using enum ContentsType;
    // The list must not be empty, since both ways out of this function take an element from it.
    // OnEnableProcess checks that before it comes here.
    if (content == CHAR_MAIN || content == CHAR_RUNE || content == CHAR_FATE || content == RUNE_EQUIP)
        return listed.front();
    const bool equips = content == ARTI_WPN_EQUIP || content == ARTI_ARM_EQUIP;
    const auto type = content == ARTI_ARM_EQUIP ? GameData::ArtifactType::Armor : GameData::ArtifactType::Weapon;
    // The lowest score wins, and among equals the first in the list. With scores 2, 1, 0, 1 the
    // third character is taken; with 2, 1, 1 the second; if nobody carries anything, all score 2
    // and the first is taken. A score of 0 is possible just for the two contents that equip.
    return *std::ranges::min_element(listed, {}, [&](const CharRef& character) {
        const std::string piece = Text::Fill("{0}:{1}", PieceCategory(type), character->m_n_db_id);
        if (equips && Player().inventory.GetInvenItemAmount(piece) > 0) return 0;
        return CarriesArtifact(*character, type) ? 1 : 2;
    });
}

// True once a game day.
bool TakeTodaysOpening() {
    // A reference, so the assignment below writes into the local data itself. Zero means that no
    // opening has been recorded yet, and counts as a new day.
    int& last = LocalData().m_n_open_team_edit_time;
    if (last != 0 && !UtilityTime::CheckDaysOver(last)) return false;
    last = static_cast<int>(UtilityTime::curUnixTime());
    return true;
}

}  // namespace

void TeamEditGatePanel::Init() {
    m_b_use_fade_motion = false;
    AddPreLoadAtlasList(GameData::SpriteType::CHAR_THUMB);
    // The rows read the list and the choice through the panel at the time of the update, so both
    // may be replaced freely between updates.
    m_list->Initialize<SiTeamEditGateWdgt>(
        [this](SiTeamEditGateWdgt& row, int index) { row.UpdateData(m_l_filtered_char_info, index, m_choice); },
        [this](SiTeamEditGateWdgt& row) {
            for (TeamEditGateCell* cell : row.GetNode().GetAllBelow<TeamEditGateCell>())
                cell->on_tap.Add(this, &TeamEditGatePanel::OnTap);
        });
    m_sorting->on_chosen.Add(this, &TeamEditGatePanel::Sort);
}

void TeamEditGatePanel::OnEnableProcess() {
    // Taken out as it is read, so a wish set by UpdateView holds for one showing, and the next one
    // without a wish opens the plain roster.
    ContentsType content = std::exchange(m_wanted_content, ContentsType::NONE);
    if (GameStates::Get().playing_tutorial == GameData::TutorialType::FIRST_LOBBY) content = ContentsType::NONE;
    m_goes_to_team_edit = false;
    ResetBasicTween();
    SetShown(m_list_group, false);
    // The mode goes before the list, because it settles the order that ListOwned hands to the
    // drop-down.
    SetMode(ModeOf(content));
    ListOwned();
    // Details need somebody to show, so with an empty list the roster opens as usual instead.
    if (LiesInTeamEdit(content) && !Listed().empty()) return ShowTeamEditAt(content);

    PlayAnimation(false);
    UpdateViewByType();
}

// Refills and sorts by hand instead of calling ListOwned, so that the player returns to the same
// place in the list. The choice is left alone, so the mode and its marks survive being covered.
void TeamEditGatePanel::OnUncovered() {
    m_l_filtered_char_info = Player().roster.m_l_own_char_info;
    SortChars(m_l_filtered_char_info, OrderOf(m_order, m_choice.Mode()));
    RefreshList(false);
    UpdateViewByType();
}

void TeamEditGatePanel::OnDisableProcess() {
    // Whoever was listed counts as seen. The references lead to the characters themselves, so the
    // mark goes from the roster too.
    for (const CharRef& character : m_l_filtered_char_info) character->m_b_new = false;
    m_choice = TeamEditGateChoice();
    m_sorting->FlipDirection(RARITY_OPTION);
    m_b_tutorial = false;
    SetShown(m_petals, false);
    KUMarqueeEffect::ToggleActivePanels(true);
    if (m_goes_to_team_edit) return;
    m_order = {};
    m_host->Leave();
}

Routine TeamEditGatePanel::CoEnter() {
    // OnEnableProcess has already sent the player on to the details, so there is no entrance to
    // play.
    if (m_goes_to_team_edit) co_return;
    const InputHold hold;
    ShowAnew(m_petals);
    // This lasts through a greeting, so the list appears after she has reached her place.
    co_await m_host->CoEnter();
    UpdateViewByType();
    ShowAnew(m_list_group);
    if (GameStates::Get().IsTutorialPlaying()) {
        // Set after her entrance, since HasTeamEditGateHostAppeared reports this flag to the
        // outside. A tutorial gets the top bar directly, without the tween, and no manual is
        // started.
        m_b_tutorial = m_b_enable_topbar = true;
        ShowTopBar();
        co_await Wait::Seconds(ENTRY_SECONDS);
        co_return;
    }
    co_await PlayBasicTween({.with_top_bar = true});
    KUMarqueeEffect::ToggleActivePanels(true);
    CheckAndPlayManual();
}

Routine TeamEditGatePanel::CoLeave() {
    if (GameStates::Get().IsTutorialPlaying()) {
        co_await HideTopBar();
    } else {
        co_await PlayGroupsOut();
    }
    for (const std::string_view sound : GROWTH_SOUNDS) Kiln::SoundMgr::inst()->UnloadEfx(sound);
    co_await CoverWayOut();
}

// The character is taken by value: the routine goes on after OnTap has returned, when a reference
// to its argument might no longer hold.
Routine TeamEditGatePanel::CoShowTeamEdit(CharRef character) {
    const InputHold hold;
    UCharMgr::inst()->StopCharSound();
    co_await ShowLoading(LoadingImgType::loading_blur);
    // The details are prepared behind the loading cover, while the roster still stands. Only then
    // do its groups go out, so the preparation is not seen.
    co_await Party::PrepareTeamEdit(character);
    HideLoading();

    SetShown(m_host, false);
    co_await PlayGroupsOut();
    // The first opening of a game day waits two seconds for the backdrop clip; later ones go
    // straight on.
    if (TakeTodaysOpening()) {
        PlayAnimation(true);
        co_await Wait::Seconds(OPENING_SECONDS);
    }
    // Must be set before the details are shown: OnDisableProcess reads it when the roster is
    // hidden, and without it would reset the order and release the viewer.
    m_goes_to_team_edit = true;
    Party::ShowPreparedTeamEdit();
}

void TeamEditGatePanel::ShowTeamEditAt(ContentsType content) {
    m_goes_to_team_edit = true;
    SetShown(m_host, false);
    // The chosen id is cleared as it is read, so it serves once. If the roster finds nobody by it,
    // FirstFor picks someone from the list.
    const CharRef selected = Player().roster.Find(std::exchange(GameStates::Get().lobby.m_selected_char, 0));
    Party::ShowTeamEdit(selected ? selected : FirstFor(content, Listed()), content);
}

// No text scrolls while the screen changes.
Job<> TeamEditGatePanel::PlayGroupsOut() {
    // The returned job is still running when this ends; callers wait for it if the next step needs
    // the groups gone.
    KUMarqueeEffect::ToggleActivePanels(false);
    SetShown(m_list_group, false);
    return PlayBasicTween({.forward = false, .with_top_bar = true});
}

void TeamEditGatePanel::PlayAnimation(bool forward) const {
    // One clip serves both ways: forward on the way to the details, backward when the roster
    // opens.
    m_backdrop->SetSpeed(OPENING_CLIP, forward ? 1 : -1);
    m_backdrop->Play(OPENING_CLIP);
}

// A mode for growth has an order of its own until the player chooses another.
void TeamEditGatePanel::SetMode(GateType mode) {
    // A new choice each time, so no marks are carried from one mode into another.
    m_choice = TeamEditGateChoice(mode);
    if (IsForGrowth(mode)) {
        m_order = {GROWTH_OPTION};
    } else if (m_order.option == GROWTH_OPTION) {
        m_order = {};
    }
}

// Refills the list in the roster's own order. Sorting and refreshing lie in Sort, which Init has
// hooked to the drop-down.
void TeamEditGatePanel::ListOwned() {
    m_l_filtered_char_info = Player().roster.m_l_own_char_info;
    m_sorting->Choose(m_order);
}

void TeamEditGatePanel::Sort(SortChoice choice) {
    // Remembered so that OnUncovered can sort the same way again.
    m_order = choice;
    SortChars(m_l_filtered_char_info, OrderOf(choice, m_choice.Mode()));
    RefreshList(true);
}

void TeamEditGatePanel::RefreshList(bool to_first_row) {
    constexpr size_t PER_ROW = SiTeamEditGateWdgt::GATE_WDGT_NUMBER;
    // The widget counts rows, not characters, so the size is converted first.
    m_list->Refresh(RowsFor(Listed().size(), PER_ROW), to_first_row);
    UpdateCountLabels();
}

void TeamEditGatePanel::UpdateCountLabels() const {
    const int count = static_cast<int>(Listed().size()), capacity = Player().profile().m_n_total_char_inven_count;
    SetText(m_count, count);
    UpdateColorCountLabelLess(*m_count, count, FULL_COUNT, m_count_bar);
    SetText(m_capacity, capacity);
    // The button for more room goes once the capacity has reached the soft limit, equality
    // included.
    SetShown(m_more_room, capacity < Tables().ConstData().m_n_gate_inventory_soft_limit);
}

void TeamEditGatePanel::OnClick_btn_help() {
    Events::OpenGuideAt(GUIDE_TAB);
}

void TeamEditGatePanel::OnClick_btn_plus_inventory() {
    Growth::BuyRoom(ContentsType::GATE);
}
