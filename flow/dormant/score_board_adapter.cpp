/*
 * Wraps a device's achievement and leaderboard kit so that its differing results all arrive as a
 * ScoreBoardResult. The adapter checks the Google Play sign-in where one is needed, calls the
 * Service, and AnswerOf converts the finished job through the ResultOf overload for its value
 * type. The base Service stands in where there is no kit.
 */
#include "flow/dormant/score_board_adapter.h"

#include <stdexcept>

#include "platform/routine/finished_job.h"

namespace Larch::Auth::ScoreBoard {
namespace {

using Answer = ScoreBoardAdapter::Answer;

constexpr const char* NO_SERVICE = "Oops! PlayGamesPlatform instance is null!";
constexpr double COMPLETE = 100;

Answer NotLogged() {
    return FinishedJob(ScoreBoardResult{Code::NOT_LOGGED, "Login First"});
}

ScoreBoardResult ResultOf(bool success) {
    return {success ? Code::SUCCESS : Code::UNKNOWN_ERROR};
}

ScoreBoardResult ResultOf(const Service::ScreenStatus& status) {
    return {ResultOf(status.is_valid).nresult, status.name};
}

// An empty list is reported as EMPTY rather than as a success; otherwise the code keeps its
// default, SUCCESS.
ScoreBoardResult ResultOf(const std::vector<Achievement>& found) {
    if (found.empty()) return {Code::EMPTY, "no achievements detected"};
    return {.achievements = found};
}

template <class Value>
Answer AnswerOf(const Job<Value>& job) {
    const Answer answer;
    // The answer is captured by value, so it lives on until the service's job is done.
    job.Then([answer](const Value& value) { answer.Finish(ResultOf(value)); });
    return answer;
}

}  // namespace

Job<Service::ScreenStatus> Service::ShowAchievements() {
    // This reaches the adapter's caller as an exception, not as a finished answer.
    throw std::logic_error(NO_SERVICE);
}

void Service::ShowLeaderBoards() {
    throw std::logic_error(NO_SERVICE);
}

Job<bool> Service::ReportProgress(const std::string&, double) {
    // The adapter turns this false into UNKNOWN_ERROR.
    return FinishedJob(false);
}

Job<bool> Service::ReportScore(const std::string&, int64_t) {
    return FinishedJob(false);
}

Job<std::vector<Achievement>> Service::LoadAchievements() {
    return FinishedJob(std::vector<Achievement>());
}

Job<std::vector<Achievement>> Service::LoadDescriptions() {
    return FinishedJob(std::vector<Achievement>());
}

Answer ScoreBoardAdapter::ShowAchievement() {
    return CheckLogin() ? AnswerOf(m_service.ShowAchievements()) : NotLogged();
}

Answer ScoreBoardAdapter::UnlockAchievement(const std::string& id, bool b_clear) {
    // Unlocking is reporting full progress: 100 when cleared, else 0. The login check happens in
    // the call.
    return UpdateAchievementIncrement(id, b_clear ? COMPLETE : 0);
}

Answer ScoreBoardAdapter::UpdateAchievementIncrement(const std::string& id, double percentage) {
    return CheckLogin() ? AnswerOf(m_service.ReportProgress(id, percentage)) : NotLogged();
}

Answer ScoreBoardAdapter::ShowLeaderBoard() {
    if (!CheckLogin()) return NotLogged();
    m_service.ShowLeaderBoards();
    // The service gives no word of the screen, so success only means that it was asked to show it.
    return FinishedJob(ScoreBoardResult());
}

Answer ScoreBoardAdapter::UpdateLeaderBoard(const std::string& id, int64_t score) {
    return CheckLogin() ? AnswerOf(m_service.ReportScore(id, score)) : NotLogged();
}

Answer ScoreBoardAdapter::LoadAchievementData() {
    return AnswerOf(m_service.LoadAchievements());
}

Answer ScoreBoardAdapter::LoadAchievementDesc() {
    return AnswerOf(m_service.LoadDescriptions());
}

}  // namespace Larch::Auth::ScoreBoard
