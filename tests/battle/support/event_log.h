// A battle as text: one line for each event, with all its amounts.
#pragma once

#include <string>
#include <vector>

#include "battle/engine/battle_caster.h"

namespace BattleEngine {

// "hit(101 150 crit dead)", "heal(1 30)" or "hit(2 40 BURN absorbed=10)".
std::string Describe(const MDamageDesc& record);

// What a cast did, in the order in which it is shown: "before{+INC_AP@1} hit(101 150) after{+STUN@101}". A status is
// given (+STUN@101), removed by a skill (-STUN@101), deleted on the way (x:SLEEP@101), deleted with its category
// (x:all-BUFF@101) or drawn again (redraw@101).
std::string Describe(const MSkillDesc& desc);

// The handle that writes down all that a caster reports.
class EventLog : public IMotionHandle {
public:
    struct Event {
        std::string text;
        bool is_step;
        // How many draws the battle had made by then.
        int draws;
    };

    explicit EventLog(const BattleCaster& caster) : m_caster(caster) {}

    // The steps alone, without the skips.
    std::vector<std::string> Steps() const;
    // Every event, each line ending in its count of draws. This is the form that is stored.
    std::string Text() const;

    void OnStartBattle() override;
    void OnRoundStart() override;
    void OnBegin(int inst_id) override;
    void OnDotMotion(std::span<const MDamageDesc> ticks, std::span<const int> changed_inst_ids) override;
    void OnSkill(MSkillDesc& desc) override;
    void OnFailCastActiveSkill(BeASkillBase& skill) override;
    void OnTurnEnd(int inst_id, std::span<const MDamageDesc> damages) override;
    void OnDisAppear(std::span<BeChar* const> chars) override;
    void OnSkip() override;
    void OnFinishBattle() override;

    void OnLog(std::string_view text) override { logged.emplace_back(text); }
    void OnOpenBattle() override;
    void OnCloseBattle() override;
    void OnUpdateAlteredStatusEffect(BeChar& bchar, AlteredStatusType type) override;
    void OnUpdateMana(bool is_coop) override;
    void OnUpdateSkillCoolTime(BeASkillBase& skill) override;
    void OnUpdateActiveThumbs(bool is_ally) override;
    void OnUpdateReserveActive(BeASkillBase& skill, bool is_coop) override;

    std::vector<Event> events;
    // What came through OnLog.
    std::vector<std::string> logged;

private:
    void Step(std::string text);
    void Notice(std::string text);

    const BattleCaster& m_caster;
};

}  // namespace BattleEngine
