// A status that a character holds for some turns.
#pragma once

#include <optional>

#include "base/numbers.h"
#include "battle/engine/loan.h"
#include "battle/engine/skill_desc.h"

namespace GameData {
struct JoAlteredStatusRow;
}

namespace BattleEngine {

// From this many turns on, a status lasts the whole battle.
constexpr int INFINITE_FROM_TURNS = 1000;
// The turn count that skills give such statuses.
constexpr int WHOLE_BATTLE = 10000;

// A type and its numbers, on one character, its holder. A skill makes it, opens it with a turn count and one payload,
// and offers it to the holder, which applies it, counts it down and dismisses it. Some types change a stat of their
// holder while they last. Most do nothing themselves: they are marks that the turn rule, the formulas and the skills
// look for. Those with rules of their own have a class, in special_statuses.h.
class AlteredStatus : public Pooled {
public:
    explicit AlteredStatus(AlteredStatusType type, const Loan& numbers = {});

    // Opens the status with an integer or a real payload; the other stays 0. It takes the categories of its table row,
    // or INFINITY in their place when it lasts the whole battle. A type without a row is logged and never applies.
    virtual void Open(BattleCaster& bc, BeChar& src_char, int affect_char_inst_id, int affect_skill_db_id,
                      int n_turn_cnt, int n_value);
    void Open(BattleCaster& bc, BeChar& src_char, int affect_char_inst_id, int affect_skill_db_id, int n_turn_cnt,
              float f_percentage_value);

    // Readies a dismissed status for another holder, or again for the same, with its full turn count. Its categories
    // and payloads stay.
    void Reset(BeChar& src_char, int affect_char_inst_id, int affect_skill_db_id);
    void Reset(int affect_char_inst_id, int affect_skill_db_id);

    // Whether no ban of the holder keeps it away. The last one of a side can't hide.
    bool IsApplyable() const;

    // Its effect when it is taken.
    virtual void Apply() { ChangeStats(+1); }

    // The tick of a status of category DOT or HEAL.
    virtual std::optional<MDamageDesc> OnTurnStart() { return std::nullopt; }

    // Takes turns off, and returns whether none is left.
    bool CountDown(int turns) {
        m_n_turn_cnt = WrapSub(m_n_turn_cnt, turns);
        return m_n_turn_cnt < 1;
    }

    // Dismisses it, unless that has been done.
    void End();

    // The same when its turns have run out at a turn end, which may do damage.
    std::optional<MDamageDesc> RunOut();

    // Whether it has any of these categories.
    bool HasCategory(AlteredStatusCategory category) const { return HasAny(m_category, category); }
    bool IsInfinite() const { return HasCategory(AlteredStatusCategory::INFINITY_); }
    // Whether it counts down and ticks at the start of turns, rather than counting down at their end.
    bool IsTicking() const { return HasCategory(AlteredStatusCategory::DOT | AlteredStatusCategory::HEAL); }

    const AlteredStatusType m_type;
    // What some types are built with beside their payload; special_statuses.h tells which.
    const Loan m_numbers;
    AlteredStatusCategory m_category;
    // The holder.
    BeChar* m_src_char = nullptr;
    BattleCaster* m_bc = nullptr;
    // The turn count that it was opened with, and what is left of it.
    int m_n_org_turn_cnt = 0;
    int m_n_turn_cnt = 0;
    int m_n_value = 0;
    float m_f_percentage_value = 0;
    // The giver and its skill.
    int m_n_affect_char_inst_id = 0;
    int m_n_affect_skill_db_id = 0;
    // The passed-turn count from which it counts down. The giver sets it only after the holder has taken it.
    int m_n_affect_start_turn = 0;
    bool m_b_dismissed = false;

protected:
    // Takes back what Apply did.
    virtual void Dismiss() { ChangeStats(-1); }

    // How it ends when its turns run out at a turn end. Most are simply dismissed.
    virtual std::optional<MDamageDesc> DismissWithDamage();

private:
    void OpenCommon(BattleCaster& bc, BeChar& src_char, int affect_char_inst_id, int affect_skill_db_id,
                    int n_turn_cnt);
    void ChangeStats(int sign) const;

    const GameData::JoAlteredStatusRow* m_row = nullptr;
};

}  // namespace BattleEngine
