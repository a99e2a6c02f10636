// The achievements and leaderboards of Google Play Games. No flow of the game uses them.
#pragma once

#include <string>
#include <vector>

#include "flow/account/auth_adapter.h"

namespace Larch::Auth::ScoreBoard {

ENUM(Code, SUCCESS = 0, UNKNOWN_ERROR = 100, INVALID_PARAMETER = 101, CANCELED = 200, UESR_CANCEL = 201,
     NOT_LOGGED = 300, EMPTY = 400);

struct Achievement {
    std::string id;
    std::string title;
    double percentage = 0;
};

struct ScoreBoardResult {
    Code nresult = Code::SUCCESS;
    std::string msg = {};
    // Only from the two loads.
    std::vector<Achievement> achievements = {};
};

// What a device's own kit does. A desktop has none: the base shows nothing, reports nothing and finds nothing.
class Service {
public:
    struct ScreenStatus {
        bool is_valid = false;
        std::string name;
    };

    virtual ~Service() = default;

    // Ends when the screen closes.
    virtual Job<ScreenStatus> ShowAchievements();
    virtual void ShowLeaderBoards();
    virtual Job<bool> ReportProgress(const std::string& id, double percentage);
    virtual Job<bool> ReportScore(const std::string& id, int64_t score);
    virtual Job<std::vector<Achievement>> LoadAchievements();
    virtual Job<std::vector<Achievement>> LoadDescriptions();
};

// All but the loads are refused unless the account is signed in with Google Play.
class ScoreBoardAdapter {
public:
    using Answer = Job<ScoreBoardResult>;

    ScoreBoardAdapter(const AuthAdapter& auth, Service& service) : m_auth(auth), m_service(service) {}

    bool CheckLogin() const { return m_auth.IsSignin(PlatformServiceType::GooglePlay); }

    Answer ShowAchievement();
    Answer UnlockAchievement(const std::string& id, bool b_clear);
    Answer UpdateAchievementIncrement(const std::string& id, double percentage);
    Answer ShowLeaderBoard();
    Answer UpdateLeaderBoard(const std::string& id, int64_t score);
    Answer LoadAchievementData();
    Answer LoadAchievementDesc();

private:
    const AuthAdapter& m_auth;
    Service& m_service;
};

}  // namespace Larch::Auth::ScoreBoard
