/*
 * Drives the gauge over a figure: hit points, shield, and the name or icon of an awakening or rune
 * skill that takes the gauge's place for a while. Open binds the widget to a character of the
 * engine and prepares it out of sight. After that the update methods read the character's present
 * values when called; nothing here watches for changes. Close drops the binding, so updates and
 * toggles belong between the two.
 */
#include "battle/view/overlay/stagebattle_hp_wdgt.h"

#include "battle/view/figure/m_char.h"
#include "battle/view/figure/m_char_mgr.h"
#include "battle/view/on_show.h"
#include "core/effects/effect_mgr.h"
#include "data/local_game_data.h"
#include "data/sprite_type.h"
#include "platform/controls/slider.h"
#include "ui/atlases.h"
#include "ui/follow_target.h"
#include "ui/screen.h"

REGISTER_COMPONENT(StagebattleHpWdgt);

using namespace GameData;

namespace {

constexpr UiText THOUSANDS{1413};
constexpr int MOST_PLAIN_HP = 99999;
constexpr float OVER_THE_HEAD = 32;
constexpr Vec3 RAISED_BY_SHIELD(0, 10, 0);

// The matching pieces of a weapon from which its skill has an effect, and the greater one.
constexpr int LESSER_AWAKENING = 3;
constexpr int GREATER_AWAKENING = 6;
constexpr float AWAKEN_MOTION_EFF_DELAY = 0.5f;
constexpr float AWAKEN_MOTION_TOTAL_DELAY = 1;
constexpr float AWAKEN_EFFECT_SECONDS = 2;

}  // namespace

void StagebattleHpWdgt::Open(const BattleEngine::BeChar& bchar) {
    // Set first, since the updates and toggles below read it. The pointer is borrowed, so the
    // character has to outlive the binding.
    m_target_bchar = &bchar;
    GetNode().SetLocalScale(Vec3::All(bchar.m_b_world_boss ? m_boss_scale : 1));
    m_gauge_fill->SetColor(bchar.m_side == BE_CHAR_SIDE::ALLY ? m_ally_color : m_enemy_color);
    UpdateHp();
    UpdateHpShield();
    ToggleBuffIcon(false);
    ToggleDebuffIcon(false);
    ToggleAwakenSkill(false);
    ToggleRuneSkill(false);

    if (bchar.m_stat_arti_match > 0) {
        const int skill_id = Tables().GetCharAllyData(bchar.m_n_db_id)->arr_skill_ids[NumberOf(SkillIndex::AWAKEN)];
        SetText(m_awaken_name,
                Text::Fill("{0}+{1}", LocaleText(LocaleSheet::SKILL_NAME, skill_id), bchar.m_stat_arti_match));
    }
    const RuneCategory rune_set = RecordOf(bchar).m_rune_category;
    if (rune_set != RuneCategory::NONE) {
        // The icon is only prepared here; ToggleRuneSkill shows it later.
        m_rune->SetAtlas(LoadAtlas(GetAtlasName(SpriteType::RUNE)));
        m_rune->SetSpriteName(GetSpriteName(SpriteType::RUNE, NumberOf(rune_set)));
    }
    SetVisible(false);
}

void StagebattleHpWdgt::Close() {
    m_target_bchar = nullptr;
    SetVisible(false);
}

void StagebattleHpWdgt::Follow(const MChar& figure) const {
    const float height = figure.HeadHeightInUnits() + OVER_THE_HEAD;
    GetNode().Get<Kiln::UIFollowTarget>()->Follow(&figure.GetNode(), {0, height, 0});
}

void StagebattleHpWdgt::UpdateHp() const {
    const int hp = m_target_bchar->m_stat_cur_HP;
    // 99999 is still written in full, while 123456 becomes 123 with the thousands text after it.
    // Dividing by 1000.0 keeps the fraction, so that the format does the rounding.
    SetText(m_hp, hp > MOST_PLAIN_HP ? Text::Fill("{0:F0}{1}", hp / 1000.0, THOUSANDS()) : Text::Format(hp));
    // The cast prevents a whole-number division, and a maximum below 1 counts as 1, so nothing is
    // divided by 0: 250 of 1000 gives 0.25.
    m_gauge->SetValue(static_cast<float>(hp) / std::max(m_target_bchar->m_stat_max_HP, 1));
}

void StagebattleHpWdgt::UpdateHpShield() const {
    const int shield = m_target_bchar->GetExtraHpShieldValue();
    // Counted from the place noted in Init, so that repeated updates with a shield don't lift the
    // label further each time.
    m_hp->GetNode().SetLocalPosition(shield > 0 ? m_hp_place + RAISED_BY_SHIELD : m_hp_place);
    SetShown(m_shield_group, shield > 0);
    // The shield is measured against the maximum hit points: 200 on 1000 gives 0.2.
    m_shield->SetValue(static_cast<float>(shield) / std::max(m_target_bchar->m_stat_max_HP, 1));
}

float StagebattleHpWdgt::PlayAwakenSkillMotion() {
    ToggleAwakenSkill(true);
    // One or two matches show the skill's name but play no effect, so no time is reported.
    if (m_target_bchar->m_stat_arti_match < LESSER_AWAKENING) return 0;
    Start(*this, CoAwakenEffect());
    // 1.5 s in all: the routine's delay before the effect and one second after it starts.
    return AWAKEN_MOTION_EFF_DELAY + AWAKEN_MOTION_TOTAL_DELAY;
}

void StagebattleHpWdgt::ToggleAwakenSkill(bool isOn) const {
    ShowGauges(!isOn);
    SetShown(m_awaken_group, isOn && m_target_bchar->m_stat_arti_match != 0);
}

void StagebattleHpWdgt::ToggleRuneSkill(bool isOn) const {
    ShowGauges(!isOn);
    SetShown(m_rune_group, isOn);
}

void StagebattleHpWdgt::Init() {
    // The template's place, taken before a shield can move the label.
    m_hp_place = m_hp->GetNode().LocalPosition();
}

void StagebattleHpWdgt::ShowGauges(bool shown) const {
    // The awakening and rune toggles both come through here, so switching either off brings the
    // gauges back.
    for (Node* node : {&m_hp->GetNode(), &m_gauge->GetNode(), m_back.Get(), m_icons.Get()}) SetShown(node, shown);
}

Routine StagebattleHpWdgt::CoAwakenEffect() {
    co_await Wait::Seconds(AWAKEN_MOTION_EFF_DELAY);
    // Looked up after the wait, since the figure may be gone by then. Its position is read once,
    // so the effect doesn't follow it.
    const Ref<MChar> figure = MCharMgr::inst()->GetMCharacter(m_target_bchar->instanceId);
    if (!figure) co_return;
    // The routine starts only from 3 matches, so 3 to 5 take the first effect and 6 or more the
    // second.
    const char* effect = m_target_bchar->m_stat_arti_match < GREATER_AWAKENING ? "eff_sys_awaken6" : "eff_sys_awaken9";
    Kiln::EffectMgr::inst()->PlayEffect(effect, figure->GetNode().WorldPosition(), AWAKEN_EFFECT_SECONDS);
}
