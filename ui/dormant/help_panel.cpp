/*
 * Writes a character's stats, their meanings or a rune's effect as lines of text into one
 * scrolling label. Both public calls go through UpdateViewStatInfo, which keeps the character,
 * picks the button group and has ShowStats write the plain values. For a rune that text is then
 * replaced: AdditionsOf gathers what the rune gives, and Comparison sets it against the
 * character's present stats.
 */
#include "ui/dormant/help_panel.h"

#include "data/local_game_data.h"
#include "platform/controls/scroll_view.h"
#include "state/remote_save_data.h"
#include "ui/screen.h"

REGISTER_COMPONENT(HelpPanel);

using GameData::Stat;

namespace {

constexpr UiText BATTLE_POWER{1188};
constexpr UiText SPEED{1642};
constexpr UiText SHOW_MEANINGS{1739};
constexpr UiText SHOW_VALUES{1741};

// The stats below the speed, with the keys of their names.
constexpr std::pair<Stat, int> STATS[] = {{Stat::AP, 1742},    {Stat::HP, 1743},      {Stat::DP, 1744},
                                          {Stat::CRI, 1746},   {Stat::CRI_DMG, 1747}, {Stat::DP_P, 1656},
                                          {Stat::CRI_R, 1212}, {Stat::DMG_INC, 1213}, {Stat::DMG_DEC, 1214}};
// The keys of a name and of its meaning.
constexpr std::pair<int, int> MEANINGS[] = {{1188, 1748}, {1642, 1749}, {1742, 1750}, {1743, 1751}, {1744, 1752},
                                            {1745, 1753}, {1746, 1754}, {1747, 1755}, {1656, 1756}, {1206, 1757},
                                            {1212, 1758}, {1657, 1780}, {1658, 1781}, {1213, 1780}, {1214, 1781}};

std::string Line(UiText name, Text::Argument value) {
    return Text::Fill("{0} : {1}\n", name(), value);
}

std::string Change(Text::Argument before, int after, int by) {
    return Text::Fill("{0} -> {1} [{2}]", before, after, by);
}

// What a rune adds: to each stat, and to the battle power.
struct Additions {
    // The total works from the character's basic stat, but the stat's own entry asks for the
    // delta's value upon 0 and so stays free of that basic stat.
    void Add(const CharInfo& character, const GameData::DeltaStat& delta) {
        total += delta.GetDeltaAppliedValue(character.GetBasicStat(delta.m_stat));
        of_stat[delta.m_stat] += delta.GetAppliedValue(0);
    }

    std::map<Stat, float> of_stat;
    int total = 0;
};

Additions AdditionsOf(const CharInfo& character, const Own::Rune& rune) {
    Additions added;
    added.total = Truncate(character.GetBasicStat(rune.m_main_stat) * rune.m_f_main_stat_value);
    added.of_stat[rune.m_main_stat] = rune.m_f_main_stat_value;
    if (const auto* row = Tables().GetRuneInfo(rune.m_n_db_no)) {
        // Two steps of awakening open one more stat, as far as the row has them: a value of 5
        // passes the checks for 2 and 4 but not for 6, and adds two.
        for (int i = 0; i < std::ssize(row->arr_stat_value) && rune.m_n_awake_value >= 2 * i + 2; ++i)
            added.Add(character, row->arr_stat_value[i]);
    }
    const auto is_of_its_set = [&](int64_t id) {
        const RuneRef worn = id == 0 ? nullptr : Player().runes.Find(id);
        return worn && worn->m_category == rune.m_category;
    };
    const auto* set = Tables().GetRuneSetInfo(rune.m_category);
    // Exactly one worn rune of this category lets the set's first effect count; none does not, nor
    // do two or more.
    if (set && std::ranges::count_if(character.m_l_equip_rune, is_of_its_set) == 1)
        added.Add(character, set->set_1_eff);
    return added;
}

// A sign of 1 puts the rune on and -1 takes it off. Amounts are signed last, so a score of 1000
// with a total of 50 reads "1000 -> 1050 [50]" or "1000 -> 950 [-50]".
std::string Comparison(const CharInfo& character, const Own::Rune& rune, int sign) {
    Additions added = AdditionsOf(character, rune);
    const int speed = character.GetTotalStat(Stat::FIRST_ATTACK_POINT);
    const int faster = Truncate(added.of_stat[Stat::FIRST_ATTACK_POINT]) * sign;
    std::string text = Line(BATTLE_POWER, Change(character.m_n_battle_score,
                                                 character.m_n_battle_score + added.total * sign, added.total * sign)) +
                       Line(SPEED, Change(speed, speed + faster, faster));
    for (const auto& [stat, name] : STATS) {
        const std::string before = character.GetTotalStatString(stat);
        if (stat == Stat::AP || stat == Stat::HP) {
            // A percent rune's value is a share of the basic stat: 0.25 of a basic 500 gives 125,
            // or -125 when it comes off. Looking up a stat that the rune leaves alone makes an
            // entry of 0, so its line shows no change.
            const int by =
                Truncate(added.of_stat[stat] * (rune.m_b_is_percent ? character.GetBasicStat(stat) : 1)) * sign;
            text += Line(UiText{name}, Change(before, character.GetTotalStat(stat) + by, by));
        } else {
            const int by = Truncate(added.of_stat[stat]) * sign * 100;
            text += Line(UiText{name},
                         Text::Fill("{0} -> {1}% [{2}%]", before, (character.GetTotalStat(stat) + by) * 0.01f, by));
        }
    }
    return text;
}

}  // namespace

void HelpPanel::UpdateViewStatInfo(CharRef character, bool b_grp_confirm, std::string_view title) {
    m_char_info = std::move(character);
    // An action left from an earlier rune must not outlive this call; UpdateViewForRune sets its
    // own afterwards.
    m_act_yes = {};
    SetShown(m_one_button, b_grp_confirm);
    SetShown(m_two_buttons, !b_grp_confirm);
    SetText(m_title, title);
    ShowStats(false);
}

void HelpPanel::UpdateViewForRune(CharRef character, const Own::Rune& rune, bool b_is_equiped, std::string_view title,
                                  std::string_view ok_words, std::string_view cancel_words,
                                  std::function<void()> act_on_ok) {
    // This goes first, since it clears the action and fills the text with plain values, which the
    // lines below replace. The character is copied in, as the comparison still needs it.
    UpdateViewStatInfo(character, false, title);
    m_act_yes = std::move(act_on_ok);
    SetText(m_yes_words, ok_words);
    SetText(m_cancel_words, cancel_words);
    SetText(m_text, Comparison(*character, rune, b_is_equiped ? -1 : 1));
}

void HelpPanel::ShowStats(bool meanings) {
    m_shows_meanings = meanings;
    std::string text;
    if (meanings) {
        for (const auto& [name, meaning] : MEANINGS) text += Line(UiText{name}, UiText{meaning}());
    } else {
        text = Line(BATTLE_POWER, m_char_info->m_n_battle_score) +
               Line(SPEED, m_char_info->GetTotalStat(Stat::FIRST_ATTACK_POINT));
        for (const auto& [stat, name] : STATS) text += Line(UiText{name}, m_char_info->GetTotalStatString(stat));
    }
    SetText(m_text, text);
    // The button names what the next tap will show, not what is shown now.
    SetText(m_confirm_words, meanings ? SHOW_VALUES : SHOW_MEANINGS);
    m_scroll->ResetPosition();
}

void HelpPanel::OnEnableProcess() {
    m_scroll->ResetPosition();
}
