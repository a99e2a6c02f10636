// Guilds, quests, stories and guides.
#include <utility>

#include "data/local_game_data.h"
#include "data/lookups/query.h"

namespace GameData {

using protos::QuestEventID;

namespace {

// The result carries the quest id's hash, so an index on m_l_guide_info can pick the rows. It also
// keeps the field and the inner condition, with which FirstEntry finds the entry itself once the
// row is known.
auto HasGuideQuest(int quest_id) {
    return HoldsKey(&JoQuestGuideRow::m_l_guide_info, Is(&GuideInfo::m_n_id, quest_id));
}

}  // namespace

const JoGuildInfoRow* LocalGameData::GetGuildInfoRow(int level) const {
    return First(m_guild_info, Is(&JoGuildInfoRow::m_n_lv, level));
}

// Null when no icon has this id; GetGuildIconSpriteName relies on that.
const JoGuildIconRow* LocalGameData::GetGuildIconRow(int id) const {
    return First(m_guild_icon, Is(&JoGuildIconRow::m_n_id, id));
}

// Id 0 is answered without a search. It and an id that has no row both end at the basic icon, so
// the caller gets a name in either case.
std::string LocalGameData::GetGuildIconSpriteName(int id) const {
    const JoGuildIconRow* icon = id == 0 ? nullptr : GetGuildIconRow(id);
    return icon ? icon->m_spr_name : "guild_icon_basic";
}

const JoQuestMainRow* LocalGameData::GetMainQuest(QuestEventID event_id) const {
    return First(m_quest_main, Is(&JoQuestMainRow::m_clear_term, event_id));
}

// The id stands first because only the first condition is hashed for an index. The term is then
// compared on the rows that are left, so a quest with the right id but another term gives null.
const JoQuestMainRow* LocalGameData::GetMainQuest(QuestEventID event_id, int id) const {
    return First(m_quest_main, Is(&JoQuestMainRow::m_n_id, id), Is(&JoQuestMainRow::m_clear_term, event_id));
}

// Starts at quest `id` and goes on through the rows that follow with the same term, as far as
// `clear_count` reaches. With quests 5, 6 and 7 of one term at 10, 20 and 30 clears, id 5 and a
// count of 25 give quest 6; a count of 9 gives null. The walk takes table order, so it relies on
// rising ids and on rising values within a run.
const JoQuestMainRow* LocalGameData::GetRewardableMainQuest(int id, int64_t clear_count) const {
    const JoQuestMainRow* furthest = nullptr;
    QuestEventID term = QuestEventID::Q_NULL;
    for (const JoQuestMainRow& quest : m_quest_main.m_rows) {
        if (quest.m_n_id < id) continue;
        // The term is unknown until the row with `id` has been seen. From then on the first row
        // with another term ends the run.
        if (term != QuestEventID::Q_NULL && quest.m_clear_term != term) break;
        // A count equal to the value is enough: 20 clears reach a quest that asks for 20.
        if (quest.m_n_clear_terms_value > clear_count) break;
        if (quest.m_n_id == id) term = quest.m_clear_term;
        furthest = &quest;
    }
    return furthest;
}

const JoQuestDailyRow* LocalGameData::GetDailyQuest(int id) const {
    return First(m_quest_daily, Is(&JoQuestDailyRow::m_n_id, id));
}

const JoQuestWeeklyRow* LocalGameData::GetWeeklyQuest(int id) const {
    return First(m_quest_weekly, Is(&JoQuestWeeklyRow::m_n_id, id));
}

const JoQuestGuildWeekRow* LocalGameData::GetQuestGuildData(int id) const {
    return First(m_quest_guild_week, Is(&JoQuestGuildWeekRow::m_n_id, id));
}

// The list holds pointers to the table's own rows, in table order, and is empty when no row has
// this event.
RowList<JoQuestGuildWeekRow> LocalGameData::GetQuestGuildDatas(protos::GuildEventID event_id) const {
    return All(m_quest_guild_week, Is(&JoQuestGuildWeekRow::m_clear_term, event_id));
}

// An unknown schedule gives an empty list, so the search ends in null just as it does for an
// unknown quest.
const QuestData* LocalGameData::GetEventDungeonQuestData(int schedule_id, int quest_id) const {
    return FirstIn(GetEventDungeonQuestData(schedule_id), Is(&QuestData::m_n_id, quest_id));
}

const std::vector<QuestData>& LocalGameData::GetEventDungeonQuestData(int schedule_id) const {
    using Row = JoQuestEventDungeonRow;
    // The reference leads either into the table or to a static empty list, so it outlives this
    // call in both cases.
    return FieldOrNothing(First(m_quest_event_dungeon, Is(&Row::m_n_schedule_id, schedule_id)), &Row::m_l_data);
}

const JoPactRow* LocalGameData::GetPactRow(int pact_id) const {
    return First(m_pact, Is(&JoPactRow::m_n_id, pact_id));
}

// Without as_const this overload would choose itself and recurse without end. The caller may write
// to the row, but a new m_n_id would go unnoticed by an index on that field, which checks only the
// field's offset and the number of rows.
JoPactRow* LocalGameData::GetPactRow(int pact_id) {
    return const_cast<JoPactRow*>(std::as_const(*this).GetPactRow(pact_id));
}

std::string LocalGameData::GetClearTermsSpriteName(std::string_view clear_terms) const {
    using Row = JoClearTermsImageRow;
    const Row* image = First(m_clear_terms_img, Is(&Row::m_clear_terms, clear_terms));
    // LogMiss hands the pointer on even when it is null, so a miss is logged first and then gives
    // an empty name.
    return FieldOrNothing(LogMiss(image, "해당 Clear Terms가 존재하지 않습니다. -> {0}", clear_terms),
                          &Row::m_spr_name);
}

const std::vector<GuideInfo>& LocalGameData::GetQuestGuideInfos(int step) const {
    return FieldOrNothing(First(m_quest_guide, Is(&JoQuestGuideRow::m_n_step, step)), &JoQuestGuideRow::m_l_guide_info);
}

// The row is found first and its list is then searched again with the same condition, since the
// table search yields rows and not entries. The pointer leads into that row's list.
const GuideInfo* LocalGameData::GetQuestGuideInfo(int id) const {
    return FirstEntry(m_quest_guide, HasGuideQuest(id));
}

// The answer is 0 when no step lists the quest.
int LocalGameData::GetQuestGuideStep(int quest_id) const {
    return FieldOrNothing(First(m_quest_guide, HasGuideQuest(quest_id)), &JoQuestGuideRow::m_n_step);
}

const JoQuestGuideStepRewardRow* LocalGameData::GetQuestGuideReward(int step) const {
    return First(m_quest_guide_reward, Is(&JoQuestGuideStepRewardRow::m_n_step, step));
}

// A missing chapter throws std::out_of_range here, where most look-ups in this file give null or
// an empty list.
const std::vector<StoryData>& LocalGameData::GetStoryMenuInfo(int chapter_id) const {
    return Existing(First(m_story_menu, Is(&JoStoryMenuRow::m_chapter_id, chapter_id)), chapter_id).m_l_chapter_info;
}

bool LocalGameData::ExistStory(std::string_view story_id) const {
    return First(m_story_menu, HoldsKey(&JoStoryMenuRow::m_l_chapter_info, Is(&StoryData::m_id, story_id))) != nullptr;
}

const JoStoryRewardRow* LocalGameData::GetStoryRewardInfo(std::string_view story_id) const {
    return First(m_story_reward, Is(&JoStoryRewardRow::story_id, story_id));
}

// A story without a reward row has save point 0.
int LocalGameData::GetStorySavePoint(std::string_view story_id) const {
    return FieldOrNothing(GetStoryRewardInfo(story_id), &JoStoryRewardRow::id);
}

int LocalGameData::GetTutorialSavePoint(TutorialType type) const {
    using Row = JoTutorialSavePointRow;
    return FieldOrNothing(First(m_tutorial_save, Is(&Row::type, type)), &Row::save_point);
}

// `major` is a position counted from 0, not an id. A negative one, or one past the end, throws
// std::out_of_range.
const std::vector<GuideData>& LocalGameData::GetMiddleRowList(int major) const {
    return ExistingAt(m_guide.m_l_rows, major).m_l_guide;
}

const JoGoalGuideRow* LocalGameData::GetGoalGuideRow(int stage_id) const {
    // A lambda has no Hash, so the rows are tested in turn and the first range that fits wins.
    // Both ends belong to it: a goal from 101 to 110 covers stage 110 but not 111.
    return First(m_goal_guide, [&](const JoGoalGuideRow& goal) {
        return goal.m_n_start_stage_id <= stage_id && stage_id <= goal.m_n_end_stage_id;
    });
}

const JoNpcInfoRow* LocalGameData::GetNpcInfoRow(ContentsType content_type) const {
    return First(m_npc_info, Is(&JoNpcInfoRow::m_content_type, content_type));
}

}  // namespace GameData
