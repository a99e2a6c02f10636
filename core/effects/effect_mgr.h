// Particle effects in the world and over the interface.
#pragma once

#include <functional>
#include <string_view>
#include <vector>

#include "core/single_ton.h"

namespace Kiln {

class EffPrfDataOn3D;

// Shows effects by the name of their template, and takes them back to the pools: when their time is up, when they are
// hidden before that, or when it is told to. It only takes back what it has shown itself.
class EffectMgr : public SingleTon<EffectMgr> {
public:
    COMPONENT(EffectMgr, SingleTon);

    // Shows an effect at a position local to its parent, or gives none. A duration in its template replaces
    // `destroyTime`. With neither it stays until it is taken back, and `onComplete` is never called.
    Ref<Node> PlayEffect(std::string_view str_name, Vec3 v3, float destroyTime = 0, bool b_ignore_timescale = false,
                         Node* t_parent = nullptr, std::function<void()> onComplete = {}, Rotation rot = {});
    // Shows one that moves with a node that need not be its parent.
    Ref<Node> PlayEffectUseFollow(std::string_view str_name, Vec3 local_pos, Node* t_follow_target,
                                  float destory_time = 0, Node* t_parent = nullptr);

    // Takes an effect back at once: this one, or the oldest of a name.
    void DestroyEffect(Node* go_eff);
    void DestroyEffect(std::string_view effName);
    // Hides an effect now and takes it back in the next frame.
    void ReserveDestroyEffect(Node* go_eff);
    // Takes all effects back.
    void Close();

    // Off, nothing is shown.
    bool FIELD_DEFAULT(b_use_effect, true);

private:
    void OnFrame() override;

    std::vector<Ref<Node>> m_l_active_effects;
    std::vector<Ref<Node>> m_l_reserve_destory;
};

}  // namespace Kiln
