// Whom a skill acts on.
#pragma once

#include "battle/skills/verbs/words.h"

namespace BattleEngine::Skills {

// Some characters in a fixed order, taken at one moment; one may stand in it several times. A group narrows by its
// filters, as in Allies().InRowOf(Self()).Without(Self()). One character, or a pointer that may be null, is a group
// too.
class Group {
public:
    Group() = default;
    Group(BeChar& one) { Add(one); }
    Group(BeChar* one_or_none);
    Group(const CharList& chars) : m_chars(chars) {}
    // Those who take the hits on an area, after provoke, damage spread and links.
    explicit Group(const TargetList& targets);

    void Add(BeChar& bchar) { m_chars.push_back(&bchar); }

    int Count() const { return m_chars.size(); }
    bool Any() const { return !m_chars.empty(); }
    bool Contains(BeChar& bchar) const { return m_chars.Contains(&bchar); }
    BeChar& operator[](int index) const { return *m_chars[index]; }
    // Null in an empty group.
    BeChar* First() const { return Any() ? m_chars.front() : nullptr; }
    // The first that is its side's world boss, or null.
    BeChar* Boss() const;
    // The sum of their current AP.
    int TotalAp() const;

    template <class Test>
    Group Where(Test test) const {
        return m_chars.Where([&](const BeChar* bchar) { return test(*bchar); });
    }

    // Those who are alive or about to revive, and the others.
    Group Standing() const;
    Group Fallen() const;
    Group Without(const BeChar& left_out) const;
    Group OnSideOf(const BeChar& other) const;
    Group InRowOf(const BeChar& other) const;
    Group InColumnOf(const BeChar& other) const;
    // Columns count from each side's own front.
    Group InColumns(const AoeFlags& columns) const;
    Group InRows(const AoeFlags& rows) const;
    Group OfClass(ClassType char_class) const;
    Group Holding(StatusFilter filter) const;

    // The first of those with the smallest key, or null.
    template <class Key>
    BeChar* Least(Key key) const {
        CharList sorted = m_chars;
        SortByKey(sorted, key);
        return Group(sorted).First();
    }

    struct Iterator {
        BeChar& operator*() const { return **place; }
        void operator++() { ++place; }
        bool operator==(const Iterator&) const = default;

        BeChar* const* place;
    };
    Iterator begin() const { return {m_chars.begin()}; }
    Iterator end() const { return {m_chars.end()}; }

private:
    CharList m_chars;
};

// Group::InRowOf or Group::InColumnOf, for skills that differ in nothing else.
using Line = Group (Group::*)(const BeChar&) const;
inline constexpr Line ROW = &Group::InRowOf;
inline constexpr Line COLUMN = &Group::InColumnOf;

}  // namespace BattleEngine::Skills
