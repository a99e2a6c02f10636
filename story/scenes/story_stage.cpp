/*
 * Draws the ground of a story: a background in two halves, a dimming layer, effects and one scene
 * spawned in advance. PlayScene needs the node that PreloadScene has made. The names of spawned
 * effects and scenes gather in one set, from which Release unloads them after the nodes are gone.
 * At most one timed effect runs, and its time running out, a new timed one and the disabling of
 * the stage all end it through StopEffCorutine.
 */
#include "story/scenes/story_stage.h"

#include "base/log.h"
#include "core/assets/pool_mgr.h"
#include "core/effects/eff_prf_data.h"
#include "core/effects/effect_mgr.h"
#include "platform/tween/node_tween.h"
#include "platform/tween/tweens.h"
#include "platform/widgets/panel.h"
#include "platform/widgets/sprite.h"
#include "ui/assistant_panel.h"
#include "ui/atlases.h"
#include "ui/pictures.h"
#include "ui/widgets/ku_effect.h"

REGISTER_COMPONENT(StoryPrfData);
REGISTER_COMPONENT(StoryStage);

using Kiln::EffectMgr;
using Kiln::PoolMgr;

namespace {

constexpr float SHAKE = 30;
constexpr float STRONG_SHAKE = 70;
// It outlasts its step.
constexpr float BACKGROUND_SHAKE_SECONDS = 1;

std::string AtlasOfBackground(int n_bg_id) {
    return Text::Fill("{0}{1}", GetAtlasName(GameData::SpriteType::STORY_BG), n_bg_id);
}

}  // namespace

// A shake that began within another would end where that one stood.
void StoryStage::Shake(Node& node, float seconds, bool is_strong) {
    if (!node.IsActive()) return;
    Tweens::KillOn(&node, true);
    Tweens::Shake(&node, {is_strong ? STRONG_SHAKE : SHAKE, 0, 0}, seconds);
}

void StoryStage::SettingDefault() const {
    SetShown(m_black, true);
    ModalMotion(false);
    Sway(false);
    BackgroundOffMotion();
}

// The effects are taken back first, or their manager would go on counting them.
void StoryStage::Release() {
    // The loop runs over a copy, since destroying an effect can change the node's own list of
    // children.
    for (const Ref<Node> child : std::vector<Ref<Node>>(GetNode().Children().begin(), GetNode().Children().end()))
        EffectMgr::inst()->DestroyEffect(child);
    // The set is emptied as it is read, so a second Release unloads nothing twice, and an effect
    // played several times is unloaded once.
    for (const std::string& name : std::exchange(m_l_effect, {})) PoolMgr::inst()->UnLoadSingleAsset(name);
    m_backgrounds.clear();
}

void StoryStage::PreloadBackground(int n_bg_id) {
    m_backgrounds.push_back(LoadAtlas(AtlasOfBackground(n_bg_id)));
}

// For id 12 the halves are story_bg_12_1 and story_bg_12_2, both from the atlas whose name ends in
// 12.
void StoryStage::BackgroundOnMotion(int n_bg_id) const {
    SetAtlasToSprite(*m_left_half, AtlasOfBackground(n_bg_id), Text::Fill("story_bg_{0}_1", n_bg_id));
    SetAtlasToSprite(*m_right_half, AtlasOfBackground(n_bg_id), Text::Fill("story_bg_{0}_2", n_bg_id));
}

void StoryStage::BackgroundOffMotion() const {
    for (Sprite* half : {m_left_half, m_right_half}) {
        half->SetAtlas(nullptr);
        SetShown(half, false);
    }
}

void StoryStage::ShakeBackground() const {
    Shake(m_left_half->GetNode(), BACKGROUND_SHAKE_SECONDS);
}

// The sway and the left half are bound to the same node, so switching off also ends a background
// shake. The position is put back last, or a running tween would move it again.
void StoryStage::Sway(bool on) const {
    if (on) return m_sway->PlayForward();
    m_sway->Stop();
    Tweens::KillOn(&m_sway->GetNode());
    m_sway->GetNode().SetLocalPosition(m_f_start_bg_pos);
}

void StoryStage::ModalMotion(bool on, float alpha) const {
    SetShown(m_modal, on);
    if (on) m_modal->SetAlpha(alpha);
}

// A timed effect first ends the one before it; the others play side by side, with the duration
// handed to the effect manager.
void StoryStage::EffectCreate(const std::string& name, Vec2 position, float duration, bool b_auto_end) {
    if (b_auto_end) {
        StopEffCorutine();
        m_co_eff = Start(*this, CoWaitEff(name, position, duration));
    } else {
        PlayEffect(name, position, duration);
    }
}

void StoryStage::StopEffCorutine() {
    // Without a timed effect the dimming layer is left alone, so one that was switched on by
    // itself stays.
    if (!m_co_eff) return;
    std::exchange(m_co_eff, std::nullopt)->Stop();
    if (EffectMgr* effects = EffectMgr::inst()) effects->ReserveDestroyEffect(std::exchange(m_timed_effect, nullptr));
    ModalMotion(false);
}

void StoryStage::PreloadScene(const std::string& name) {
    if (name.empty()) return;
    // Noted before the spawn, so Release unloads the name even if no node came of it.
    m_l_effect.insert(name);
    m_go_scene = PoolMgr::inst()->Spawn(name, {.rotation = std::nullopt, .parent = &GetNode(), .active = false});
    if (!m_go_scene) return;
    m_go_scene->SetLocalScale(Vec3::All(1));
    m_go_scene->SetLayerOfSubtree(GetNode().Layer());
}

// It lies just below the story's panel, and shows through where the black ground was.
Routine StoryStage::PlayScene() {
    const Ref<StoryPrfData> scene = m_go_scene->Get<StoryPrfData>();
    // With the panel at depth 40 the scene gets 38, while PlayEffect sorts effects at 41.
    AssistantPanel::SetPanelDepth(*m_go_scene->Get<Panel>(), PanelDepth() - 2);
    SetShown(scene, true);
    SetShown(m_black, false);
    for (KUEffect* effect : scene->m_l_ku_effect) effect->PlayEffect();
    co_await Wait::Seconds(scene->m_f_duration);
    SetShown(scene, false);
    SetShown(m_black, true);
}

// Sway(false) returns to this position, so it has to be read before the first sway.
void StoryStage::Init() {
    m_f_start_bg_pos = m_sway->GetNode().LocalPosition();
}

Ref<Node> StoryStage::PlayEffect(const std::string& name, Vec2 position, float duration) {
    const Ref<Node> effect =
        EffectMgr::inst()->PlayEffect(name, {position.x, position.y, 0}, duration, false, &GetNode());
    if (!effect) {
        Log::Error("이펙트가 존재하지 않습니다. : {0}", name);
        return nullptr;
    }
    effect->GetOrAdd<Kiln::EffPrfDataOn2D>()->SetSortOrder(PanelDepth() + 1);
    m_l_effect.insert(name);
    return effect;
}

// The name is taken by value, because the routine outlives the call that started it. The effect
// gets 0 as its duration, and the time is counted here.
Routine StoryStage::CoWaitEff(std::string name, Vec2 position, float duration) {
    ModalMotion(true);
    m_timed_effect = PlayEffect(name, position, 0);
    co_await Wait::Seconds(duration);
    StopEffCorutine();
}

int StoryStage::PanelDepth() const {
    return Panel::Of(GetNode())->Depth();
}
