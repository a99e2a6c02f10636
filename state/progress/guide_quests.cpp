/*
 * Tracks the guide by two numbers: the last quest whose reward was collected and the first quest
 * that is not done. A reward waits when the quest after the collected one lies below the second
 * number. ShowGuideNoticeMsg records a step, and NoteCollected moves the first number on and
 * allows the next notice. Both then bring the second number up to date, though NoteCollected does
 * so only while the guide runs.
 */
#include "state/progress/guide_quests.h"

#include "base/numbers.h"
#include "data/local_game_data.h"
#include "platform/routine/routine.h"
#include "platform/routine/wait.h"
#include "state/global_app.h"
#include "state/hooks.h"
#include "state/remote_save_data.h"

using protos::QuestEventID;
using enum GameData::HardCodingGuideQuest;

namespace {

// The reply that tells of a step may not be applied whole before the frame ends.
Routine CoSaveStep() {
    co_await Wait::EndOfFrame();
    GlobalApp::inst()->SaveData();
}

}  // namespace

GuideQuests::Step GuideQuests::GetHardcodingQuest(QuestEventID event_id) {
    switch (event_id) {
        case QuestEventID::Q_ARENA_JOIN: return GQ_ARENA;
        case QuestEventID::Q_CHAR_N_GET: return GQ_CHAR_N_GET;
        case QuestEventID::Q_EVENT_DUNGEON_CLEAR: return GQ_EVENT_DUNGEON_JOIN;
        case QuestEventID::Q_GACHA_ARTI: return GQ_GACHA_ARTI;
        case QuestEventID::Q_RUNE_ATK_FISRT_CLEAR:
        case QuestEventID::Q_RUNE_DEF_FISRT_CLEAR: return GQ_RUNE_DUNGEON;
        case QuestEventID::Q_SOLO_RAID_JOIN: return GQ_SOLO_RAID;
        default: return GQ_NULL;
    }
}

int GuideQuests::GetNextGuideQuestId() const {
    return WrapAdd(m_n_guide_quest_id_collected, 1);
}

bool GuideQuests::HasQuestsLeft() const {
    return m_n_guide_quest_id_collected < Tables().ConstData().m_n_last_quide_quest_id;
}

// The quests' ids run on through all rows of the table.
void GuideQuests::UpdateProceedableGuideQuestId() {
    // With quest 4 collected, 5 and 6 done and 7 not, this ends at 7. The first undone quest stops
    // the search, so later ones that are done do not count yet. If none is left undone, the result
    // lies one past the last.
    m_n_new_proceedable_guide_quest_id = GetNextGuideQuestId();
    for (const GameData::JoQuestGuideRow& row : Tables().GetQuestGuideDatas()) {
        for (const GameData::GuideInfo& quest : row.m_l_guide_info) {
            if (quest.m_n_id <= m_n_guide_quest_id_collected) continue;
            if (!IsDone(quest)) return;
            ++m_n_new_proceedable_guide_quest_id;
        }
    }
}

void GuideQuests::ShowGuideNoticeMsg(Step step) {
    const bool is_stage = step == GQ_STORY_DUNGEON_FIRST_CLEAR;
    const bool is_new = !CheckCompleteGuideQuest(step);
    // Pact and stage steps go on although their flag is set, since several quests can share such a
    // step with different values.
    if (!is_new && step != GQ_PACT && !is_stage) return;
    CompleteGuideQuest(step);
    // Only a newly set flag needs saving; the routine waits for the frame to end first.
    if (is_new) Start(*GlobalApp::inst(), CoSaveStep());
    UpdateProceedableGuideQuestId();

    const GameData::GuideInfo* next = Tables().GetQuestGuideInfo(GetNextGuideQuestId());
    if (!m_b_need_guide_notice || !next || next->m_quest_id != step) return;
    // The stage just reached must be exactly the one the quest names, or each later clear would
    // show the notice again.
    if (is_stage && next->m_n_clear_terms_value != Player().m_dungeons.m_n_last_dungeon_stage_id) return;
    m_b_need_guide_notice = false;
    ShowQuestNoticeMsg(next->m_n_id, GameData::QuestType::GUIDE);
    StateHooks::on_guide_step_done.Run();
}

void GuideQuests::NoteCollected(int quest_id) {
    m_n_guide_quest_id_collected = quest_id;
    m_b_need_guide_notice = true;
    // Can switch the guide off but not on again.
    m_b_available_guide = m_b_available_guide && HasQuestsLeft();
    if (m_b_available_guide) UpdateProceedableGuideQuestId();
}

// The cache may come from a client with another number of steps. One with more has its last flag kept.
Flag& GuideQuests::FlagOf(Step step) {
    constexpr size_t COUNT = NumberOf(MAX);
    // If the cache holds 12 flags and this client knows 10, the twelfth moves to the tenth place
    // before the rest is cut. A shorter list is filled up with fresh flags. After the first call
    // the size fits and nothing moves.
    if (m_arr_completed_quest.size() > COUNT) m_arr_completed_quest[COUNT - 1] = m_arr_completed_quest.back();
    m_arr_completed_quest.resize(COUNT);
    return m_arr_completed_quest.at(NumberOf(step));
}

bool GuideQuests::IsDone(const GameData::GuideInfo& quest) {
    if (quest.m_quest_id == GQ_STORY_DUNGEON_FIRST_CLEAR) {
        // Stages are judged by progress itself, so a quest can be done without its flag ever being
        // set.
        return Player().m_dungeons.m_n_last_dungeon_stage_id >= quest.m_n_clear_terms_value;
    }
    if (quest.m_quest_id != GQ_PACT) return CheckCompleteGuideQuest(quest.m_quest_id);
    // Here the quest's value is the id of a pact, and one that has no row counts as not done.
    const GameData::JoPactRow* pact = Tables().GetPactRow(quest.m_n_clear_terms_value);
    return pact && pact->m_b_summoned;
}
