// The party that the editor works on, and the rules of editing it.
#pragma once

#include <vector>

#include "state/party/party_info.h"

class BattleMode;
namespace GameData {
struct JoChapterStageRow;
struct JoSoloRaidSeasonRow;
}  // namespace GameData

// A copy of a saved party, facing an enemy party. Nothing reaches the saved one before Commit. It is made in the game
// state that it is for: a stage's barred classes and blocked cells bind only in the world state, and only a practice
// battle lets the player fill the enemy's side.
class PartyDraft {
public:
    // What came of putting a character on a cell.
    enum class Placing { NOTHING, DONE, SAME_KIND, BLOCKED, FULL };

    // Without an enemy party it faces an empty one.
    PartyDraft(const BattleMode& mode, PartyInfo* enemy);
    PartyDraft(const PartyDraft&) = delete;
    PartyDraft& operator=(const PartyDraft&) = delete;

    // Takes in whom the player has won or lost since, and who has fallen.
    void Revise();

    static bool IsinEnemyArea(NPoint point) { return point.X >= GRID_COLUMNS / 2; }

    PartyType Kind() const { return mine.m_type; }
    // The stage of a dungeon; else null.
    const GameData::JoChapterStageRow* Stage() const;
    // The season of a raid; else null.
    const GameData::JoSoloRaidSeasonRow* RaidSeason() const;
    bool IsRaidBoss(const CharRef& character) const { return RaidSeason() && IsEnemy(character); }
    int MaxMembers() const;
    bool IsBarred(const CharInfo& character) const;
    bool IsBlocked(NPoint point) const;
    bool EditsBothSides() const { return m_is_practice; }
    // Somebody whom earlier battles have left without health.
    bool IsFallen(const CharInfo& character) const;
    bool IsHidden(const CharRef& character) const;
    bool HidesEnemies() const { return !m_hidden.empty(); }

    // The owned characters that the list shows.
    const std::vector<CharRef>& Offered() const { return m_offered; }
    // Whether there is both room and somebody to fill it.
    bool CanGrow() const;

    // Records are compared, since an opponent's instance id may be one of the player's too.
    bool IsEnemy(const CharRef& character) const;
    bool IsMember(const CharRef& character) const;
    // The enemy party for its members, the player's for anybody else.
    PartyInfo& PartyOf(const CharRef& character) { return IsEnemy(character) ? enemy : mine; }
    // The cell of a member of either party.
    std::optional<NPoint> CellOf(const CharRef& character) const;
    CharRef CharacterAt(NPoint point) const;

    // Joins, moves, swaps or replaces.
    Placing Place(const CharRef& character, NPoint point);
    void Remove(const CharRef& character);
    // Replaces the party by the strongest that may enter. False when nobody may.
    bool FillAutomatically();
    // Replaces it by those of a preset who may enter.
    void LoadPreset(int index);

    // Gives a member without a place in the attack order the first free one.
    void GiveNextPlace(const CharRef& member);
    // The other one must have a place.
    void SwapPlaces(const CharRef& member, const CharRef& other);
    void ClearPlaces();
    bool HasAllPlaces() const;
    // Gives all who lack one a place by where they stand.
    void CompletePlaces();

    // Completes the attack orders and, if the copy has changed, makes it the saved party.
    void Commit();

    const BattleMode& mode;
    PartyInfo mine;
    PartyInfo& enemy;

private:
    void DropLostMembers();
    void HideEnemies();
    void ApplyStageLimits();
    bool IsCandidate(const CharRef& character) const;

    PartyInfo m_nobody{PartyType::ENEMY};
    int m_stage_id = 0;
    bool m_limits_bind = false;
    bool m_is_practice = false;
    std::vector<CharRef> m_offered;
    std::vector<CharRef> m_hidden;
};
