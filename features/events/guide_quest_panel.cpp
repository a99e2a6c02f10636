/*
 * Shows one step of the guide quests with its progress and reward, and collects a quest or leads
 * to its content. The number of the player's next guide quest drives it: it gives the step to
 * open, the place within the list, and whether a step is finished. UpdateView finds the step,
 * ShowStep draws its frame and reward, and UpdateList fills the rows. Init has to run before, as
 * it sets the limits that ShowStep clamps to.
 */
#include "features/events/guide_quest_panel.h"

#include "features/common/item_name.h"
#include "features/events/collecting.h"
#include "features/events/door.h"
#include "features/events/quest_lists.h"
#include "features/events/quest_panel.h"
#include "features/events/si_quest_wdgt.h"
#include "features/lobby/door.h"
#include "net/progress/quest_requests.h"
#include "platform/controls/slider.h"
#include "state/game_states.h"
#include "state/remote_save_data.h"
#include "ui/content_checks.h"
#include "ui/guide_quest.h"
#include "ui/panel_type.h"
#include "ui/screen.h"
#include "ui/widgets/thumb_basic_wdgt.h"
#include "ui/widgets/ui_custom_wrap.h"

REGISTER_COMPONENT(GuideQuestPanel);

using GameData::ContentsType;

namespace {

constexpr UiText STEP_OF{5610};
constexpr UiText QUEST_OF{5613};
constexpr UiText NOT_READY{1395};

// A quest whose content is still locked sends the player here.
void GoToDailyQuests() {
    // If the quest panel is already the current one, it is only drawn anew, and nothing is left or
    // opened.
    if (CurrentPanelType() == GAME_PANEL_TYPE::QUEST) return FindPanel<QuestPanel>()->UpdateView();
    LeaveWithNextScreen();
    Events::OpenQuests();
}

}  // namespace

void GuideQuestPanel::Init() {
    // The check for empty is needed because minmax_element has no element to return for an empty
    // table, and both results are dereferenced.
    if (const auto& steps = Tables().GetQuestGuideDatas(); !steps.empty()) {
        const auto [lowest, highest] = std::ranges::minmax_element(steps, {}, &GameData::JoQuestGuideRow::m_n_step);
        m_n_min_step = lowest->m_n_step;
        m_n_curr_step = m_n_max_step = highest->m_n_step;
    }
    m_wrap->Initialize<SiQuestWdgt>([this](SiQuestWdgt& row, int index) {
        row.UpdateView(
            m_quests[index], [this](QuestEntry quest) { Start(*this, Collect(quest)); },
            std::bind_front(&GuideQuestPanel::MoveTo, this));
    });
}

// When all is collected the step stays as it is; at first that is the last.
void GuideQuestPanel::UpdateView() {
    GuideQuests& guide = Player().m_guide;
    const int step = Tables().GetQuestGuideStep(guide.GetNextGuideQuestId());
    // A step of 0 is taken to mean that no guide quest is left, and switches the guide off in the
    // player's state.
    if (step == 0) guide.m_b_available_guide = false;
    ShowStep(step == 0 ? m_n_curr_step : step);
}

void GuideQuestPanel::ShowStep(int step) {
    // A step outside the table lands on the nearest end, and at each end the arrow that would lead
    // further is hidden.
    m_n_curr_step = std::clamp(step, m_n_min_step, m_n_max_step);
    SetText(m_step, STEP_OF(m_n_curr_step, m_n_max_step));
    SetShown(m_previous, m_n_curr_step != m_n_min_step);
    SetShown(m_next, m_n_curr_step != m_n_max_step);
    UpdateStepReward();
    // The frame and reward are drawn in any case, but the list is not filled while the panel is
    // hidden.
    if (IsShown()) UpdateList(true);
}

void GuideQuestPanel::UpdateStepReward() {
    const GameData::JoQuestGuideStepRewardRow* reward = Tables().GetQuestGuideReward(m_n_curr_step);
    SetShown(m_reward, reward != nullptr);
    if (!reward) return;
    SetText(m_reward_name, GetItemName(reward->m_main_reward.m_rcode));
    const ItemLook look{.is_dimmed = CheckCurrentStepEnd()};
    const std::vector<ItemInfo>& others = reward->m_arr_sub_reward;
    m_thumbs[0]->UpdateViewForItem(reward->m_main_reward, look);
    // The first thumb has the main reward, so thumb i shows the other reward i - 1. With two
    // others, thumbs 1 and 2 are filled, and the rest get an empty item, so that nothing of the
    // step before stays on them.
    for (size_t i = 1; i < m_thumbs.size(); ++i)
        m_thumbs[i]->UpdateViewForItem(i <= others.size() ? others[i - 1] : ItemInfo(), look);
}

void GuideQuestPanel::UpdateList(bool move_to_first) {
    m_quests = QuestLists::OfGuideStep(m_n_curr_step);
    m_wrap->Refresh(m_quests.size(), move_to_first);

    const int total = static_cast<int>(m_quests.size());
    // Used when the next quest is not in this step: a finished step counts as full, a later one as
    // 0.
    int reached = CheckCurrentStepEnd() ? total : 0;
    const auto next = std::ranges::find(m_quests, Player().m_guide.GetNextGuideQuestId(), &QuestEntry::id);
    if (next != m_quests.end()) {
        // If the next quest is the third of five, its index is 2: reached is 3, the bar stands at
        // 0.6, and the list springs to index 2.
        reached = static_cast<int>(next - m_quests.begin()) + 1;
        m_wrap->SpringToWdgtIndex(reached - 1);
    }
    SetText(m_count, next != m_quests.end() ? QUEST_OF(reached, total) : Text::Fill("{0} / {1}", reached, total));
    // A step without quests would divide by zero, so its bar is set to 0.
    m_bar->SetValue(total > 0 ? static_cast<float>(reached) / total : 0);
    // Once a tutorial has been seen playing, later updates leave this set.
    m_b_tutorial = m_b_tutorial || GameStates::Get().IsTutorialPlaying();
}

bool GuideQuestPanel::CheckCurrentStepEnd() const {
    const std::vector<GameData::GuideInfo>& quests = Tables().GetQuestGuideInfos(m_n_curr_step);
    // Relies on the last quest of a step having its highest number: a step that ends with 12 is
    // finished once the next quest is 13.
    return !quests.empty() && quests.back().m_n_id < Player().m_guide.GetNextGuideQuestId();
}

// A step's reward is the sign to move on to the next step.
Routine GuideQuestPanel::Collect(QuestEntry quest) {
    const auto tap = KUCamera::ClickHold();
    // On a change of day the room is not even asked about, since the first condition already ends
    // it.
    if (Lobby::CheckDaySpan() || !co_await CheckRoomForGuideQuest(quest.id)) co_return;
    const auto reply = co_await Busy(ReqQuestReward(Quests::Board::Guide, quest.id));
    // Comes before the check of the reply, so that a stale list is drawn again even though nothing
    // was collected. The place in the list is kept.
    if (TakeStaleQuest(reply)) UpdateList(false);
    if (!reply) co_return;
    // The rewards are shown while the old step is still on the screen. Only afterwards does the
    // panel redraw the list or move on.
    co_await ShowGuideRewards(*reply);
    reply->from_step.empty() ? UpdateList(false) : UpdateView();
}

void GuideQuestPanel::MoveTo(const QuestEntry& quest) {
    const ContentsType target = quest.target;
    // Locked content ends here, with the way to the daily quests handed over as the callback.
    if (!CheckContentOpenAndPopup(target, GoToDailyQuests)) return;
    if (target == ContentsType::CHAR_AWAKEN) {
        Dialog::Tell(NOT_READY);
        return;
    }
    // The list of guilds is a pop-up of the lobby, and would come up over this one.
    if (target == ContentsType::GUILD) Close();
    if (!Lobby::CheckContents(target)) return;
    // For a story quest the value of its clear terms is the stage to show.
    target == ContentsType::CHAPTER ? Lobby::ShowStage(Tables().GetQuestGuideInfo(quest.id)->m_n_clear_terms_value)
                                    : Lobby::Route(target);
}
