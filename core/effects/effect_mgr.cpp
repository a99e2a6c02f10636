/*
 * Shows pooled effects and takes them back. PlayEffect spawns a node, lists it as active, applies
 * its settings and starts a countdown if it has a lifetime. Whether an effect ends by name, by
 * reservation, by countdown or through Close, it goes through DestroyEffect for its node, which
 * unlists it, undoes the show and returns it to the pool. The active list decides what may be
 * taken back: a node that is not on it is ignored, so repeated requests do nothing.
 */
#include "core/effects/effect_mgr.h"

#include <algorithm>

#include "core/assets/pool_mgr.h"
#include "core/effects/eff_prf_data.h"
#include "core/effects/timed_removal.h"
#include "core/utility/followers.h"

namespace Kiln {

REGISTER_COMPONENT(EffectMgr);
namespace {

void ApplySettings(EffPrfDataOn3D& data, const Node* parent) {
    data.Load();
    if (data.m_b_ignore_rotation) data.GetNode().GetOrAdd<IgnoreParentRotation>();
    if (parent && parent->LocalScale().z < 0) data.SetInverseRotation();
}

// The disable handlers are not enough for this: under a hidden parent they may never run.
void EndShow(const Node& effect) {
    // The follower is only switched off, so it stays on the pooled object for PlayEffectUseFollow
    // to find and enable again.
    if (const Ref<FollowTarget> follower = effect.Get<FollowTarget>()) follower->SetEnabled(false);
    if (const Ref<EffPrfDataOn3D> data = effect.Get<EffPrfDataOn3D>()) data->UndoInverseRotation();
    // This reserves the effect once more, but DestroyEffect has already unlisted it, so the
    // reservation is ignored and only the callback runs.
    if (const Ref<DestroyOnFinish> countdown = effect.Get<DestroyOnFinish>()) countdown->EndCountDown();
}

}  // namespace

Ref<Node> EffectMgr::PlayEffect(std::string_view str_name, Vec3 v3, float destroyTime, bool b_ignore_timescale,
                                Node* t_parent, std::function<void()> onComplete, Rotation rot) {
    if (!b_use_effect || str_name.empty()) return nullptr;
    const Ref<Node> effect = PoolMgr::inst()->Spawn(str_name, {v3, rot, t_parent});
    if (!effect) return nullptr;
    // Listing comes before the countdown, because an unlisted effect could not be taken back.
    m_l_active_effects.push_back(effect);
    effect->SetLocalScale(Vec3::All(1));

    const Ref<EffPrfDataOn3D> data = effect->Get<EffPrfDataOn3D>();
    if (data) ApplySettings(*data, t_parent);

    // A template duration of 0.6 beats a destroyTime of 2; with a template duration of 0, the 2
    // counts.
    const float lifetime = data && data->m_f_duration > 0 ? data->m_f_duration : destroyTime;
    if (lifetime > 0) {
        const Ref<DestroyOnFinish> countdown = effect->GetOrAdd<DestroyOnFinish>();
        // The fields are set before the start, since the routine chooses its wait from them.
        countdown->m_f_destroy_time = lifetime;
        countdown->m_on_complete = std::move(onComplete);
        countdown->m_b_ignore_timescale = b_ignore_timescale;
        countdown->StartCountDown();
    }
    return effect;
}

Ref<Node> EffectMgr::PlayEffectUseFollow(std::string_view str_name, Vec3 local_pos, Node* t_follow_target,
                                         float destory_time, Node* t_parent) {
    const Ref<Node> effect = PlayEffect(str_name, local_pos, destory_time, false, t_parent);
    // A parent already carries its child along, so following it would be redundant. This also
    // covers the case where both are null.
    if (!effect || t_follow_target == t_parent) return effect;
    const Ref<FollowTarget> follower = effect->GetOrAdd<FollowTarget>();
    follower->m_target_tf = t_follow_target;
    follower->SetEnabled(true);
    return effect;
}

// A reservation goes too, or it would hit the object's next show.
void EffectMgr::DestroyEffect(Node* go_eff) {
    // Unlisting comes first: a completion callback run by EndShow may ask for the same effect
    // again and then finds nothing to do.
    if (!go_eff || std::erase(m_l_active_effects, Ref(go_eff)) == 0) return;
    std::erase(m_l_reserve_destory, Ref(go_eff));
    EndShow(*go_eff);
    PoolMgr::inst()->Despawn(go_eff);
}

void EffectMgr::DestroyEffect(std::string_view effName) {
    // New effects join at the back, so the first match is the oldest.
    const auto found =
        std::ranges::find_if(m_l_active_effects, [&](Ref<Node> effect) { return effect && effect->Name() == effName; });
    if (found != m_l_active_effects.end()) DestroyEffect(*found);
}

void EffectMgr::ReserveDestroyEffect(Node* go_eff) {
    if (!go_eff || std::ranges::count(m_l_active_effects, Ref(go_eff)) == 0) return;
    m_l_reserve_destory.push_back(go_eff);
    // Hiding can trigger the countdown's disable handler, which reserves the same effect a second
    // time. DestroyEffect erases all its reservations together.
    go_eff->SetActive(false);
}

// What a completion callback shows meanwhile stays listed.
void EffectMgr::Close() {
    // The loop walks a copy because DestroyEffect changes the list. References that have become
    // null are skipped there and swept out afterwards.
    for (const Ref<Node> effect : std::vector(m_l_active_effects)) DestroyEffect(effect);
    std::erase_if(m_l_active_effects, [](Ref<Node> effect) { return !effect; });
}

void EffectMgr::OnFrame() {
    while (!m_l_reserve_destory.empty()) {
        const Ref<Node> effect = m_l_reserve_destory.front();
        // The entry is removed before the call, since DestroyEffect returns early on a null
        // reference and the loop would otherwise never end.
        m_l_reserve_destory.erase(m_l_reserve_destory.begin());
        DestroyEffect(effect);
    }
}

}  // namespace Kiln
