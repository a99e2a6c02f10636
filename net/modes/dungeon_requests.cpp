/*
 * Fetches the progress of chapters, enters stages, and brings the outcome of a battle into the
 * player's state. A battle begins with ReqDungeonEnterRequest, which stores its seed, and ends
 * with ReqDungeonExitRequest. A win then goes through ApplyWin, which finds the chapter and hands
 * the stars to NoteStars; a stage that had none yet goes on to NoteFirstClear, which moves the
 * progress forward. Which record is meant depends on GameStates at the time of the answer, so the
 * state after the battle and its current chapter must still be those of the battle fought. The
 * last two requests collect rewards for stars and quests.
 */
#include "net/modes/dungeon_requests.h"

#include <algorithm>

#include "base/log.h"
#include "base/numbers.h"
#include "data/local_game_data.h"
#include "net/deltas.h"
#include "net/send.h"
#include "state/global_app.h"
#include "state/remote_save_data.h"

using namespace protos;
using GameData::JoChapterMasterRow;

namespace {

constexpr int MOST_STARS = 3;
// The first tutorial lends its fighters, who all go by this id.
constexpr int64_t LENT_CHARACTER = -1;
// The first clear of this stage opens the guide quests.
constexpr int OPEN_GUIDE_QUEST_STAGE_ID = 4;
// The stages whose first win the analytics are told of.
constexpr int WATCHED_STORY_STAGE = 3;
constexpr int WATCHED_EVENT_STAGE = 50101;

// Stars beyond the first stage without any don't count.
void FillDungeonInfo(ChapterInfo& info, const DungeonInfoResponse::Chapter& told) {
    // Copies no more marks than both sides have, so a longer list from the server can't write past
    // the record's array.
    std::copy_n(told.clearstars.begin(), std::min(told.clearstars.size(), info.m_arr_check_received.size()),
                info.m_arr_check_received.begin());
    const int stages = static_cast<int>(std::min(told.stages.size(), info.m_arr_star_count_each_stage.size()));
    int& cleared = info.m_n_clear_stage_num;
    // Goes on from the count that the record already holds and stops at the first stage without
    // stars. A new record that is told 3, 2, 0, 1 ends with two cleared stages, and the last star
    // is ignored. Anything above three stars is cut down to three.
    for (; cleared < stages && told.stages[cleared].star > 0; ++cleared) {
        info.UpdateStarCount(cleared, std::min(told.stages[cleared].star, MOST_STARS));
    }
    info.m_b_is_stage_all_clear = cleared == stages;
}

DungeonExitRequest ExitRequestOf(StageReport report) {
    // A battle of the login tutorial is reported with three stars however it went, and its
    // fighters get the same id that ReqDungeonEnterRequest sent. The report was passed by value,
    // so the caller's own copy isn't touched.
    if (GameStates::Get().IsLoginTutorialPlaying()) {
        report.stars = MOST_STARS;
        if (report.summary.mine && report.summary.mine->party) {
            for (auto& character : report.summary.mine->party->characters) character.char_id = LENT_CHARACTER;
        }
    }
    DungeonExitRequest request{
        .stage_id = report.stage_id, .rand_seed = report.seed, .star = report.stars, .summary = report.summary};
    // Recycling SR runes includes the R ones: the SR option alone sets both marks, the R option
    // alone only the first. With neither, the request has no auto_recycle at all.
    const bool recycles_sr = HasAny(report.chain_options, ChainOption::RUNE_RECYCLE_SR);
    if (recycles_sr || HasAny(report.chain_options, ChainOption::RUNE_RECYCLE_R)) {
        request.auto_recycle = DungeonExitRequest::AutoRecycle{.rune_rarity_r = true, .rune_rarity_sr = recycles_sr};
    }
    return request;
}

// Which of the three states a reported battle belongs to.
GAME_STATE_TYPE ContentOfBattle() {
    using enum GAME_STATE_TYPE;
    const GAME_STATE_TYPE state = GameStates::Get().m_state_after_battle;
    // A state other than the rune or event one is treated as the story's.
    return state == RuneState || state == EventState ? state : WorldState;
}

void SendClearAnalytics(GAME_STATE_TYPE content) {
    const GameStates::Dungeon& dungeon = GameStates::Get().DungeonOf(content);
    GlobalApp& app = *GlobalApp::inst();
    if (content == GAME_STATE_TYPE::RuneState) {
        app.SendAnalytics(AnalyticsEvent::EVT_RUNE_DUNGEON_CLEAR, false, Text::Format(dungeon.m_n_current_chapter_id),
                          Text::Format(dungeon.m_n_current_stage_index + 1));
    } else if (content == GAME_STATE_TYPE::EventState && dungeon.m_n_current_stage_id == WATCHED_EVENT_STAGE) {
        app.SendAnalytics(AnalyticsEvent::EVT_EVENT_DUNGEON_FIRST_CLEAR_1_1, true);
    } else if (content == GAME_STATE_TYPE::WorldState && dungeon.m_n_current_stage_id == WATCHED_STORY_STAGE) {
        app.SendAnalytics(AnalyticsEvent::EVT_NORMAL_DUNGEON_FIRST_CLEAR_1_3, true);
    }
}

DungeonPointInfo TakeEventPoints(const JoChapterMasterRow& chapter, const Optional<DungeonPoint>& told) {
    // Points of another schedule than the chapter's, or none at all, leave the record alone and
    // give an empty result.
    if (!told || told->schedule_id != chapter.m_n_schedule_id) return {};
    int& points = Player().m_dungeons.GetEventDungeonInfo(told->schedule_id).m_n_point;
    // The exchange stores the new total and hands back the old one for the difference: 300 held
    // and 420 told give a gain of 120.
    return {told->schedule_id, WrapSub(told->point, std::exchange(points, told->point))};
}

// NoteStars calls this after the stars are stored, and only for a stage that had none before. The
// position counts from 0 within the chapter.
void NoteFirstClear(GAME_STATE_TYPE content, ChapterInfo& info, int position) {
    GameStates::Dungeon& dungeon = GameStates::Get().DungeonOf(content);
    const bool is_story = content == GAME_STATE_TYPE::WorldState;
    if (content != GAME_STATE_TYPE::RuneState) dungeon.m_b_first_clear = true;
    if (is_story) {
        if (dungeon.m_n_current_stage_id == OPEN_GUIDE_QUEST_STAGE_ID) {
            Player().m_guide.m_b_available_guide = Player().m_guide.m_b_show_guide = true;
        }
        GlobalApp::inst()->SendAnalytics(AnalyticsEvent::EVT_NORMAL_DUNGEON_FIRST_CLEAR, false,
                                         Text::Format(info.m_n_id), Text::Format(position + 1));
    }

    // Progress moves only when the stage is the next one in line. With 9 of 10 stages cleared,
    // position 9 raises the count to 10 and completes the chapter, while a different position
    // leaves count and last story stage alone.
    if (info.m_b_is_stage_all_clear || position != info.m_n_clear_stage_num) return;
    info.m_b_is_stage_all_clear = ++info.m_n_clear_stage_num == std::ssize(info.m_arr_star_count_each_stage);
    if (is_story) Player().m_dungeons.m_n_last_dungeon_stage_id = dungeon.m_n_current_stage_id;
}

void NoteStars(GAME_STATE_TYPE content, const JoChapterMasterRow& chapter, int stage_id, int stars) {
    ChapterInfo* info = Player().m_dungeons.GetChapterInfo(chapter.m_n_id);
    const std::vector<int>& stages = chapter.m_l_stage_ids;
    // A stage that isn't in the chapter gets the list's size as its position, which the check
    // below catches before it is used as an index.
    const int position = static_cast<int>(std::ranges::find(stages, stage_id) - stages.begin());
    if (!info || position == std::ssize(stages)) {
        return Log::Warning("Chapter {0} has no record of the stage {1}", chapter.m_n_id, stage_id);
    }
    // Must be read before UpdateStarCount, since afterwards the stage has stars and would no
    // longer look like a first clear.
    const bool is_first = info->m_arr_star_count_each_stage.at(position) == 0;
    info->UpdateStarCount(position, stars);
    if (is_first) NoteFirstClear(content, *info, position);
}

// Called for won battles only. If the chapter isn't in the tables, stars and event points are
// skipped, but the analytics and the stamina have been dealt with by then.
DungeonPointInfo ApplyWin(const DungeonExitResponse& reply, int stage_id, int stars) {
    const GAME_STATE_TYPE content = ContentOfBattle();
    SendClearAnalytics(content);
    if (reply.stamina) Player().stamina().Reset(reply.stamina);

    const int chapter_id = GameStates::Get().DungeonOf(content).m_n_current_chapter_id;
    const JoChapterMasterRow* chapter = Tables().GetChapterMasterData(chapter_id);
    if (!chapter) {
        Log::Error("There is no chapter {0}", chapter_id);
        return {};
    }
    NoteStars(content, *chapter, stage_id, stars);
    return content == GAME_STATE_TYPE::EventState ? TakeEventPoints(*chapter, reply.point) : DungeonPointInfo();
}

void ApplyUserExp(const ExpDelta& exp) {
    Player().ApplyExpDelta(exp);
    // Several levels gained at once make one event with the last of them: from 11 to 14 only 14 is
    // sent.
    if (exp.lv_before < exp.lv_after) {
        GlobalApp::inst()->SendAnalytics(AnalyticsEvent::EVT_LEVEL_UP, false, Text::Format(exp.lv_after));
    }
}

}  // namespace

Request<> ReqDungeonProgressRequest(int n_chapter_id) {
    return Send(DungeonInfoRequest{.chapter_ids = {n_chapter_id}}, [n_chapter_id](DungeonInfoResponse& reply) {
        ChapterInfo* info = Player().m_dungeons.CreateChapterInfo(n_chapter_id);
        // One chapter was asked for, so the first entry is taken. An empty answer leaves the
        // record as it was.
        if (info && !reply.chapters.empty()) FillDungeonInfo(*info, reply.chapters.front());
    });
}

Request<> ReqEventDungeonProgressRequest(std::vector<int> l_chapter_ids) {
    return Send(DungeonInfoRequest{.chapter_ids = l_chapter_ids}, [l_chapter_ids](DungeonInfoResponse& reply) {
        GameStates::Event& event = GameStates::Get().event;
        // Starts from the first chapter of the list; the loop then moves the value on.
        if (!l_chapter_ids.empty()) event.m_n_last_event_dungeon_chapter_id = l_chapter_ids.front();
        for (const int id : l_chapter_ids) {
            ChapterInfo* info = Player().m_dungeons.CreateChapterInfo(id);
            const auto told = std::ranges::find(reply.chapters, id, &DungeonInfoResponse::Chapter::id);
            if (!info || told == reply.chapters.end()) continue;
            FillDungeonInfo(*info, *told);
            const bool is_hardest = Tables().GetChapterMasterData(id)->m_type == event.m_max_difficult_type;
            // A completed chapter opens the one with the next id, unless it is of the hardest
            // kind. For chapters 21, 22 and 23 with only 21 completed, the value ends at 22. The
            // last assignment wins, which is why the list has to run from the easiest on and the
            // ids have to follow one another.
            if (info->m_b_is_stage_all_clear && !is_hardest) event.m_n_last_event_dungeon_chapter_id = id + 1;
        }
    });
}

Request<int> ReqDungeonEnterRequest(int n_stage_id, PartyType party_type) {
    DungeonEnterRequest request{.stage_id = n_stage_id, .party = Player().parties.GetPartyInfo(party_type).MemberIds()};
    // Keeps the number of members and replaces each id.
    if (GameStates::Get().IsLoginTutorialPlaying()) std::ranges::fill(request.party, LENT_CHARACTER);
    return Send(request, [](DungeonEnterResponse& reply) {
        GameStates& states = GameStates::Get();
        // The state that is current when the answer arrives decides which record keeps the seed.
        // The assignment also yields the value to answer with.
        return states.DungeonOf(states.CurState).m_n_random_seed = reply.rand_seed;
    });
}

Request<StageResult> ReqDungeonExitRequest(StageReport report) {
    const DungeonExitRequest message = ExitRequestOf(std::move(report));
    // Taken from the finished message and not from the report, so the tutorial's three stars count
    // as a win here as well.
    const int stage_id = message.stage_id;
    const int stars = message.star;
    return SendInSteps<StageResult>(message, [=](DungeonExitResponse& reply, const Request<StageResult>& request) {
        const bool is_won = stars > 0;
        const DungeonPointInfo points = is_won ? ApplyWin(reply, stage_id, stars) : DungeonPointInfo();
        ApplyDeltas(reply, reply.drops, GameStates::Get().IsTutorialPlaying() ? Announce::No : Announce::Yes);
        // The result gets a copy of the reply, which is still needed below. What waits for the
        // answer runs before the experience is applied and can compare old levels with new ones.
        request.Succeed({reply, points});
        // The player's experience is applied for a win only, that of the characters after a lost
        // battle too.
        if (is_won && reply.user_exp) ApplyUserExp(*reply.user_exp);
        for (const CharacterExpUpVerbose& member : reply.character_verbose) {
            if (member.char_) Player().roster.ApplyCharDelta(*member.char_);
        }
    });
}

Request<InventoryDelta> ReqDungeonRewardRequest(int n_chapter_id, int reward_index) {
    const DungeonRewardClearRequest message{.chapter_id = n_chapter_id, .reward = reward_index};
    // Shared by success and refusal. The chapter may have no record, in which case there is
    // nothing to mark.
    const auto empty_chest = [=] {
        ChapterInfo* info = Player().m_dungeons.GetChapterInfo(n_chapter_id);
        if (info) info->m_arr_check_received.at(reward_index) = true;
    };
    const auto apply = [empty_chest](DungeonRewardClearResponse& reply, const Request<InventoryDelta>& request) {
        // Answers first, so that the caller can still see the goods as they were before the
        // reward.
        request.Succeed(OrEmpty(reply.drops));
        ApplyDeltas(reply, reply.drops);
        empty_chest();
    };
    const auto refused = [empty_chest](DungeonRewardClearResponse& reply) {
        // The reward was collected before and the local mark lags behind, so it is set now. Other
        // refusals leave the chest as it is.
        if (reply.result == ResultCode::DUNGEON_ALREADY_COLLECTED) empty_chest();
    };
    return SendInSteps<InventoryDelta>(message, apply, refused);
}

Request<InventoryDelta> ReqDungeonQuestReward(int n_schedule_id, int n_quest_id) {
    const DungeonQuestRewardRequest request{.schedule_id = n_schedule_id, .quest_id = n_quest_id};
    return Send(request, [=](DungeonQuestRewardResponse& reply) {
        ApplyDeltas(reply, reply.drops);
        QuestEventDungeon* quest = Player().m_dungeons.GetEventDungeonInfo(n_schedule_id).FindQuest(n_quest_id);
        if (quest) quest->m_b_rewarded = true;
        // Follows the mark above, so that the refresh finds the quest already rewarded.
        Player().m_dungeons.RefreshDungeonQuestReddot();
        return OrEmpty(reply.drops);
    });
}
