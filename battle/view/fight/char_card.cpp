/*
 * Shows one character at a time, known by the id in m_focused, which also decides whether the
 * updates do anything. Open fills the card and slides it in, and Close clears the id at once but
 * hides the card only after it has slid out. For an active skill the id moves to m_stashed and the
 * card closes, to open again afterwards if that character still stands. Both slides share one
 * tween, so each has to end the other before it starts.
 */
#include "battle/view/fight/char_card.h"

#include "battle/view/battle_mgr.h"
#include "battle/view/battle_mode.h"
#include "battle/view/fight/card_skills.h"
#include "battle/view/fight/status_strip.h"
#include "features/common/char_summary.h"
#include "platform/tween/tweens.h"
#include "ui/color_preset.h"
#include "ui/game_texts.h"
#include "ui/pictures.h"
#include "ui/screen.h"
#include "ui/tooltip.h"
#include "ui/widgets/thumb_basic_wdgt.h"

REGISTER_COMPONENT(CharCard);

using namespace GameData;

namespace {

constexpr UiText NOT_KNOWN{1604};
constexpr std::string_view AS_PERCENT = "0.##%";

CharLook LookOf(const BeChar& bchar) {
    const BCharOpenParam& record = RecordOf(bchar);
    CharLook look{bchar.m_n_db_id, bchar.m_stat_star, bchar.m_stat_lv, bchar.m_stat_awaken, record.m_n_applied_skin_id};
    look.shows_detail = !CardSkills::TakesEnemyForm(bchar);
    // The first entry is the weapon and the second the armor. With fewer than two, the look keeps
    // its defaults.
    if (look.shows_detail && record.m_l_arti_param.size() >= 2) {
        look.weapon_match = record.m_l_arti_param[0].m_n_match;
        look.weapon_mismatch = record.m_l_arti_param[0].m_n_mis_match;
        look.armor_match = record.m_l_arti_param[1].m_n_match;
        look.armor_mismatch = record.m_l_arti_param[1].m_n_mis_match;
    }
    return look;
}

// Shows what a stat counts as: green when it is held down by its cap, red when it is held up by its floor.
template <class Number>
void ShowStat(Label& label, Number sum, Number counted, std::string_view format = {}) {
    SetText(&label, Text::Format(counted, format));
    // A sum of 120 that counts as 100 shows 100 in green; a sum of -5 that counts as 0 shows 0 in
    // red.
    label.SetColor(sum > counted ? ColorPreset::green : sum < counted ? ColorPreset::red : ColorPreset::font_white);
}

}  // namespace

void CharCard::Reset() {
    // Otherwise the end of an active skill could look for a character of the battle before.
    m_stashed = NOBODY;
    Close();
    // Close has just started a slide; this takes it to its end at once.
    m_slide.Kill(true);
    m_unfold_stats->SetSilently(false);
    SetShown(m_stats, false);
    m_skills->Fold();
}

void CharCard::Open(const BeChar& bchar) {
    // For the character already shown, the numbers are brought up to date without another slide.
    if (bchar.instanceId == m_focused) return UpdateStats();
    Fill(bchar);
    SlideIn(bchar.instanceId);
}

void CharCard::Close() {
    m_focused = NOBODY;
    m_slide.Kill();
    m_slide = Tweens::MoveLocal(&GetNode(), Axis::Y, m_f_charinfogroup_move_y, m_f_charinfogroup_move_duration);
    // The card stays visible until it has slid out.
    m_slide.SetEase(Ease::Linear).OnCompleted(this, [this] { SetShown(this, false); });
    HideTooltip();
    on_toggled.Run(false);
}

void CharCard::ToggleForActive(bool on) {
    if (on) {
        // The stash is emptied whether or not the card opens again, so it serves for one skill
        // only.
        const BeChar* stashed = Caster().GetBeCharAnySide(std::exchange(m_stashed, NOBODY));
        if (stashed && !stashed->isCompletelyDead()) Open(*stashed);
    } else if (m_focused != NOBODY) {
        // Has to come before Close, which clears m_focused.
        m_stashed = m_focused;
        Close();
    }
}

const BeChar* CharCard::Focused() const {
    return m_focused == NOBODY ? nullptr : Caster().GetBeCharAnySide(m_focused);
}

void CharCard::UpdateStats() const {
    const BeChar* bchar = Focused();
    if (!bchar || !m_unfold_stats->IsOn()) return;
    // Health has no sum to compare with, so it is given twice and stays white.
    ShowStat(*m_hp, bchar->m_stat_cur_HP, bchar->m_stat_cur_HP);
    ShowStat(*m_attack, WrapAdd(bchar->m_stat_base_AP, bchar->m_stat_extra_AP), bchar->m_stat_cur_AP());
    ShowStat(*m_defence, WrapAdd(bchar->m_stat_base_DP, bchar->m_stat_extra_DP), bchar->m_stat_cur_DP());
    ShowStat(*m_critical_rate, bchar->m_stat_base_CRI + bchar->m_stat_extra_CRI, bchar->m_stat_cur_CRI(), AS_PERCENT);
    ShowStat(*m_critical_damage, bchar->m_stat_base_CRI_DMG + bchar->m_stat_extra_CRI_DMG, bchar->m_stat_cur_CRI_DMG(),
             AS_PERCENT);
}

void CharCard::UpdateStatuses() const {
    const BeChar* bchar = Focused();
    if (!bchar) return;
    SetShown(m_statuses, !bchar->m_l_altered_status.empty());
    m_statuses->UpdateView(bchar);
    m_statuses->ScrollToStart();
}

void CharCard::Init() {
    // Taken before any slide has moved the card, since every opening slides back to this place.
    m_place = GetNode().LocalPosition();
}

void CharCard::Fill(const BeChar& bchar) const {
    const int char_no = bchar.m_n_db_id;
    SetText(m_name, LocaleText(LocaleSheet::CHAR_ALLY_NAME, char_no));
    m_types->UpdateView(char_no);

    // The speed of an enemy is told only against other players.
    const bool knows_speed = bchar.m_side == BE_CHAR_SIDE::ALLY || Mode().is_pvp;
    SetText(m_speed, knows_speed ? Text::Format(bchar.m_stat_first_attack) : NOT_KNOWN());
    SetText(m_power, CardSkills::TakesEnemyForm(bchar) ? NOT_KNOWN() : Text::Format(RecordOf(bchar).m_n_battle_power));

    if (&bchar == Caster().m_raid_boss_bchar()) {
        m_thumb->UpdateViewForRaidBoss(char_no, bchar.m_stat_lv);
    } else {
        m_thumb->UpdateViewForChar(LookOf(bchar));
    }
    m_skills->UpdateView(bchar);
}

void CharCard::SlideIn(int inst_id) {
    // Set before the updates below, which find their character through it.
    m_focused = inst_id;
    // Ended without completing, so that a closing slide under way can't hide the card that now
    // opens.
    m_slide.Kill();
    m_slide = Tweens::MoveLocal(&GetNode(), m_place, m_f_charinfogroup_move_duration).SetEase(Ease::Linear);
    SetShown(this, true);
    UpdateStatuses();
    UpdateStats();
    on_toggled.Run(true);
}

void CharCard::OnToggle_tgb_left_add(bool on) {
    SetShown(m_stats, on);
    // While folded the stats are not kept up to date, so they have to catch up here.
    UpdateStats();
}
