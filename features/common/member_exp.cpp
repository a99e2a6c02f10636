/*
 * Works out where a character stood before a gain and moves its bar to where it stands now. Take
 * fills the gain, UpdateView shows the old state, and PlayExpMotion starts from what UpdateView
 * stored.
 */
#include "features/common/member_exp.h"

#include <algorithm>

#include "base/numbers.h"
#include "data/local_game_data.h"
#include "features/common/exp_bar.h"
#include "platform/controls/slider.h"
#include "ui/screen.h"

REGISTER_COMPONENT(MemberExp);

void ExpGain::Take(std::span<const protos::CharacterExpUpVerbose> gains, int64_t inst_id) {
    const auto gain = std::ranges::find(gains, inst_id, [](const auto& entry) { return OrEmpty(entry.char_).id; });
    if (gain == gains.end()) return;
    level_after = OrEmpty(gain->char_).level;
    exp_after = OrEmpty(gain->char_).exp;
    // With 500 after a base of 120 and a bonus of 30, it stood at 350 before. The level before
    // isn't touched here.
    exp = WrapSub(exp_after, WrapAdd(gain->base, gain->bonus));
}

void MemberExp::UpdateView(const ExpGain& gain) {
    m_motion.Kill();
    m_gain = gain;
    // The gain and this cap have to be set before the bar, since ShareOf reads both.
    m_max_level = Tables().GetCharMaxLvRow(gain.star).char_max_lv;
    ShowLevel(std::min(gain.level, m_max_level), m_max_level);
    m_bar->SetValue(ShareOf(gain.level, gain.exp));
}

void MemberExp::PlayExpMotion(Ref<Node> level_up_mark) {
    // At the cap the bar is full already and has nowhere to go.
    if (!GetNode().IsActive() || m_gain.level >= m_max_level) return;
    const float share = ShareOf(m_gain.level_after, m_gain.exp_after);
    if (!GainsLevel()) {
        m_motion = ExpBar::Move(*m_bar, m_bar->Value(), share);
        return;
    }
    m_motion = ExpBar::Wrap(*m_bar, share, [this, level_up_mark] {
        ShowLevel(m_gain.level_after, m_max_level);
        SetShown(level_up_mark, true);
    });
}

float MemberExp::ShareOf(int level, int exp) const {
    return level >= m_max_level ? 1 : ExpBar::ShareOf(level, exp, m_gain.rarity);
}
