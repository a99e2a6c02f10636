/*
 * Shows one rune beside its next level or awakening, and runs the request that takes that step.
 * UpdateView stores the rune and picks the mode in m_awakens, on which Draw and the button's
 * handler both branch. Enchant and Awaken make their own checks, wait for the reply, and hand the
 * old main stat to PlayGain, which counts it up and ends in Draw. After the reply they read the
 * new values from the same m_rune.
 */
#include "features/growth/runes/powerup_rune_panel.h"

#include "features/common/rune_views.h"
#include "features/common/shortage.h"
#include "features/growth/runes/rune_material_pane.h"
#include "features/growth/runes/rune_rules.h"
#include "features/growth/wearer_plate.h"
#include "net/characters/rune_requests.h"
#include "platform/routine/wait.h"
#include "state/remote_save_data.h"
#include "story/door.h"
#include "ui/color_preset.h"
#include "ui/game_colors.h"
#include "ui/game_texts.h"
#include "ui/pictures.h"
#include "ui/screen.h"

REGISTER_COMPONENT(PowerupRunePanel);

namespace {

constexpr UiText LEVEL_UP{1011};
constexpr UiText AWAKENING{1307};
constexpr UiText NEXT_LEVEL{3077};
constexpr UiText NEXT_AWAKENING{3078};
constexpr UiText LEVEL{5500};
constexpr UiText ENCHANT{3053};
constexpr UiText AT_MAX_LEVEL{2138};
constexpr UiText AT_MAX_AWAKENING{2142};
constexpr UiText TOO_FEW_POINTS{2139};
constexpr UiText CANT_AWAKEN{2715};
constexpr UiText NEEDS_MAX_LEVEL{2716};

constexpr float GAIN_SECONDS = 0.7f;

// Nothing at the highest level.
GameData::RuneCost CostOfNextLevel(const Own::Rune& rune) {
    if (rune.m_n_enchant_value >= MAX_RUNE_LEVEL) return {};
    // Rows are found by the level to be reached, so a rune at level 3 reads the row for level 4. A
    // missing row costs nothing.
    const GameData::JoRuneEnchantRow* row = Tables().GetRuneEnchantCostInfo(rune.m_n_enchant_value + 1);
    return row ? row->cost : GameData::RuneCost{};
}

GameData::JoRuneGrowRow GrowthOf(const Own::Rune& rune) {
    const auto* row = Tables().GetRuneGrowInfo(rune.m_main_stat, rune.m_rarity, rune.m_b_is_percent);
    return row ? *row : GameData::JoRuneGrowRow{};
}

}  // namespace

void PowerupRunePanel::Init() {
    // The pane calls on_chosen without checking that it is set, so this must be in place before
    // the pane's first UpdateView.
    m_materials->on_chosen = [this] { DrawNextAwakening(); };
}

void PowerupRunePanel::UpdateView(RuneRef rune, Growth::Gain gain) {
    m_rune = std::move(rune);
    m_awakens = gain == Growth::Gain::GRADE;
    m_b_enable_topbar = !m_awakens;

    SetText(m_title, GetPanelTitle());
    SetText(m_subtitle, m_awakens ? NEXT_AWAKENING : NEXT_LEVEL);
    SetText(m_grade_name, m_awakens ? AWAKENING : LEVEL);
    SetText(m_caption, m_awakens ? AWAKENING : ENCHANT);
    SetShown(m_points, !m_awakens);
    SetShown(m_materials, m_awakens);
    // Each mode shows only its own marks later on. Without this, a panel used for the other mode
    // before would keep the old ones.
    for (Node* mark : {m_opens_potential, m_opens_stat, m_price}) SetShown(mark, false);
    m_wearer->UpdateView(WearerOf(*m_rune).get());
    // Refilling the pane already runs DrawNextAwakening through on_chosen, so m_rune has to be set
    // by now. Draw must still follow for the card and the notice at the maximum.
    if (m_awakens) m_materials->UpdateView(m_rune);
    Draw();
}

void PowerupRunePanel::OnEnableProcess() {
    if (m_awakens) return;
    // This dereferences m_rune, so a panel has to be given its rune before it is enabled.
    DrawCost();
    Stories::Teach(GameData::TutorialType::RUNE_LV_UP, GameData::HardCodingGuideQuest::GQ_RUNE_LV_UP);
}

void PowerupRunePanel::OnDisableProcess() {
    SetShown(m_sparks, false);
    ShowOnly(m_potential_sparks, -1);
}

std::string PowerupRunePanel::GetPanelTitle() const {
    return m_awakens ? AWAKENING : LEVEL_UP;
}

void PowerupRunePanel::Draw() {
    m_card->UpdateView(m_rune.get());
    const bool can_grow =
        m_awakens ? m_rune->m_n_awake_value < MAX_RUNE_AWAKENING : m_rune->m_n_enchant_value < MAX_RUNE_LEVEL;
    SetShown(m_next, can_grow);
    SetShown(m_at_max, !can_grow);
    SetText(m_at_max, m_awakens ? AT_MAX_AWAKENING : AT_MAX_LEVEL);
    if (m_awakens) return DrawNextAwakening();
    DrawNextLevel();
    DrawCost();
}

void PowerupRunePanel::DrawNextLevel() {
    const int level = m_rune->m_n_enchant_value;
    SetText(m_grade, LevelText(level));
    SetText(m_next_grade, LevelText(level + 1));
    SetShown(m_opens_potential, (level + 1) % LEVELS_PER_POTENTIAL == 0);
    DrawNextValue(GrowthOf(*m_rune).enchant_up_delta);
    SetButtonState(*m_button, level < MAX_RUNE_LEVEL);
    SetShown(m_price, level < MAX_RUNE_LEVEL);
}

void PowerupRunePanel::DrawCost() {
    const GameData::RuneCost cost = CostOfNextLevel(*m_rune);
    const auto& wallet = Player().wallet();
    SetText(m_points_owned, SetNumberAddComma(wallet.m_rune_point));
    SetText(m_points_needed, SetNumberAddComma(cost.rune_point));
    UpdateColorCountLabelOver(m_points_needed, wallet.m_rune_point, cost.rune_point);
    SetText(m_gold, SetNumberAddComma(cost.gold_cost));
    m_gold->SetColor(wallet.gold() < cost.gold_cost ? ColorPreset::red : ColorPreset::cost_gold);
}

void PowerupRunePanel::DrawNextAwakening() {
    const int awakening = m_rune->m_n_awake_value;
    // With no material chosen this previews a single step, while the button below stays disabled.
    const int next = AwakeningWith(*m_rune, m_materials->Chosen().get());
    SetText(m_grade, awakening);
    SetText(m_next_grade, next);
    // One awakening can jump several steps, so this compares how many thresholds lie behind each
    // value. If AWAKENINGS_PER_SUB_STAT were 3, going from 2 to 4 would give 1 > 0, where a test
    // for 4 % 3 == 0 would miss it.
    SetShown(m_opens_stat, next / AWAKENINGS_PER_SUB_STAT > awakening / AWAKENINGS_PER_SUB_STAT);
    DrawNextValue(static_cast<float>(next - awakening) * GrowthOf(*m_rune).awaken_up_delta);
    SetButtonState(*m_button, m_materials->Chosen() && awakening < MAX_RUNE_AWAKENING);
}

void PowerupRunePanel::DrawNextValue(float gain) {
    SetText(m_stat_name, GameData::LocalGameData::GetStatLocale(m_rune->m_main_stat));
    SetText(m_value, GetRuneStatString(m_rune->m_b_is_percent, m_rune->m_f_main_stat_value));
    SetText(m_next_value, GetRuneStatString(m_rune->m_b_is_percent, m_rune->m_f_main_stat_value + gain));
}

Routine PowerupRunePanel::OnClick_btn_lvup() {
    co_await (m_awakens ? Awaken() : Enchant());
}

Routine PowerupRunePanel::Enchant() {
    const GameData::RuneCost cost = CostOfNextLevel(*m_rune);
    if (Player().wallet().m_rune_point < cost.rune_point) {
        Dialog::Tell(TOO_FEW_POINTS);
        co_return;
    }
    if (!CanPay(GameData::COST_TYPE::GOLD, cost.gold_cost)) co_return;
    // Read before the request, because afterwards m_rune holds the raised value and the count
    // needs both ends.
    const float before = m_rune->m_f_main_stat_value;
    if (!co_await Busy(ReqRuneEnchant(m_rune->m_n_inst_id))) co_return;

    const int level = m_rune->m_n_enchant_value;
    // The index of the potential that the new level opens, or -1 for none. If LEVELS_PER_POTENTIAL
    // were 3, level 6 would give 6 / 3 - 1 = 1, and level 5 would give -1.
    const int opened = level % LEVELS_PER_POTENTIAL == 0 ? level / LEVELS_PER_POTENTIAL - 1 : -1;
    if (opened >= 0) ShowAnew(m_potential_sparks.at(opened));
    co_await PlayGain(before);
    // This waits for PlayGain, whose Draw has updated the card by then.
    if (opened >= 0) m_card->Potential(opened).PresentGrade();
}

Routine PowerupRunePanel::Awaken() {
    if (m_rune->m_n_enchant_value < MAX_RUNE_LEVEL) {
        Dialog::Tell(CANT_AWAKEN, NEEDS_MAX_LEVEL);
        co_return;
    }
    const float before = m_rune->m_f_main_stat_value;
    // DrawNextAwakening enables the button only while a material is chosen, and the request below
    // relies on that, as it dereferences this one.
    const RuneRef material = m_materials->Chosen();
    const int wanted = AwakeningWith(*m_rune, material.get());
    if (!co_await Busy(ReqRuneAwake(m_rune->m_n_inst_id, material->m_n_inst_id, wanted))) co_return;
    co_await PlayGain(before);
    // A material that is used up is no longer among the twins, so Refill ends the choice, and its
    // on_chosen draws the next step without it.
    m_materials->Refill();
}

// The main stat counts up, and then all else follows.
Routine PowerupRunePanel::PlayGain(float value_before) {
    const InputHold hold;
    ShowAnew(m_sparks);
    m_card->CountMainStat(*m_rune, value_before, GAIN_SECONDS);
    // As long as the count itself, so that Draw does not cut it short. The hold lasts until the
    // routine ends.
    co_await Wait::Seconds(GAIN_SECONDS);
    Draw();
}
