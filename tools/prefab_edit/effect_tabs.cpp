// The tabs "Effect" and "Projectile".
#include <cmath>

#include "base/text.h"
#include "battle/view/figure/wait_for_animation_frame.h"
#include "core/effects/effect_mgr.h"
#include "tools/prefab_edit/prefab_edit.h"

using GameData::CharDummyType;

namespace {

constexpr ANIM_TYPE ATTACK = ANIM_TYPE::normalattack;
constexpr float FRAMES_A_SECOND = 30;

// Whether the dummy is used.
bool DrawDummySwitch(const std::string& caption, std::string_view part, bool& is_on) {
    {
        // The inner block ends the row, so that the explanation below gets a line of its own.
        const Gui::Row row;
        Gui::Label(caption);
        Gui::Toggle(is_on ? "ON" : "OFF", is_on);
    }
    if (is_on) {
        Gui::Label(Text::Fill(
            "캐릭터의 {0} 더미 오브젝트를 이용 합니다.\n 더미 오브젝트가 없을 경우엔 발판 위치를 이용합니다.", part));
    }
    return is_on;
}

}  // namespace

void PrefabEdit::DrawEffectWidget() {
    Gui::Label("Effect", Gui::YELLOW);
    const Gui::Row row;
    Gui::TextField("prf", m_effect_prf_name, 220, 100);
    if (Gui::Button("Play")) {
        // m_effect holds a single effect. Without this the one before would stay in the scene with
        // nothing left here to remove it.
        DestroyEffect();
        m_effect = Kiln::EffectMgr::inst()->PlayEffect(m_effect_prf_name, {});
    }
    const Gui::EnabledIf enabled(static_cast<bool>(m_effect));
    Gui::Button("Save");
}

void PrefabEdit::DestroyEffect() {
    // The field is emptied first, so a second call finds nothing to destroy.
    if (Node* effect = std::exchange(m_effect, nullptr)) Kiln::EffectMgr::inst()->DestroyEffect(effect);
}

void PrefabEdit::DrawProjectileWidget() {
    // The code below uses both figures without asking again, so they must be there.
    if (!AreBothPlaced()) return;
    m_projectile.DrawNameAndTime();
    DrawLaunchFrame();
    // Both switches draw the same kind of toggle. The id lasts for this whole statement and sets
    // the attacker's switch and offset apart from the victim's.
    if (const Gui::Id id(m_player.m_inst_id); !DrawDummySwitch("공격자 더미사용 : ", "무기", m_b_use_src_dummy))
        m_projectile.DrawLaunchOffset();
    if (!DrawDummySwitch("피해자 더미사용 : ", "몸통", m_b_use_dst_dummy)) m_projectile.DrawHitOffset();
    const Gui::EnabledIf enabled(m_b_skill_buttons_enable);
    if (const auto path = ProjectileForm::DrawPaths()) Start(*this, CoLaunchProjectile(*path));
}

void PrefabEdit::DrawLaunchFrame() {
    const MChar& view = *m_player.m_view;
    // The length in seconds becomes a frame number, rounded up so that the slider reaches the
    // clip's end: 1.01 seconds give 30.3 and so 31. Without an attack clip only frame 0 is left.
    const float last = view.HasAnimationClip(ATTACK) ? std::ceil(FRAMES_A_SECOND * view.GetAnimationLength(ATTACK)) : 0;
    float frame = m_n_projectile_launch_frame;
    if (Gui::Slider("발사체 발사 프레임 : ", frame, 0, last)) m_n_projectile_launch_frame = Truncate(frame);
}

Routine PrefabEdit::CoLaunchProjectile(ProjectileForm::Path path) {
    const Ref<MChar> player = m_player.m_view;
    const Ref<MChar> enemy = m_enemy.m_view;
    // Both ends are fixed before the wait, so a figure that moves during the attack doesn't shift
    // the flight. An offset counts from the figure's own position and only applies when its dummy
    // is switched off.
    const Vec3 source = m_b_use_src_dummy ? player->GetDummyTf(CharDummyType::WEAPON_WHATEVER).WorldPosition()
                                          : player->GetNode().WorldPosition() + m_projectile.m_launch_offset;
    const Vec3 destination = m_b_use_dst_dummy ? enemy->GetDummyTf(CharDummyType::BODY).WorldPosition()
                                               : enemy->GetNode().WorldPosition() + m_projectile.m_hit_offset;
    player->AnimateCrossFade(ATTACK, 0);
    // The projectile leaves when the attack reaches the chosen frame. AfterBattleClosed stops this
    // routine, so it doesn't resume after the figures are gone.
    co_await WaitForAnimationFrame(player, ATTACK, m_n_projectile_launch_frame);
    m_projectile.Launch(path, source, destination);
}
