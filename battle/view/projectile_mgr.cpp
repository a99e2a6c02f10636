/*
 * Sends pooled objects along a path with a tween and hands them back to the pool. A launch by name
 * takes an object from the pool and passes it to the other overload, which lists it as active and
 * starts the tween; the tween's end calls Land. The list says who still has to give an object
 * back: Land and Close both take it off the list before they despawn it.
 */
#include "battle/view/projectile_mgr.h"

#include <algorithm>

#include "battle/view/projectile_paths.h"
#include "core/assets/pool_mgr.h"
#include "core/effects/effect_mgr.h"
#include "platform/tween/tweens.h"

REGISTER_COMPONENT(ProjectileMgr);

using Kind = GameData::ProjectTileMotionType;

namespace {

constexpr std::string_view NO_EFFECT = "eff_sys_noeffect";

std::vector<Vec3> PathOf(const Flight& flight) {
    using namespace ProjectilePaths;
    switch (flight.motion_type) {
        case Kind::Parabola: return GetParabolaPath(flight.source, flight.destination);
        case Kind::ReverseParabola: return GetReverseParabolaPath(flight.source, flight.destination);
        case Kind::Twisted: return GetParabolaPathRandom(flight.source, flight.destination);
        case Kind::Boomerang: return GetBoomerangPath(flight.source, flight.destination);
        case Kind::Stinger: return GetStingerPath(flight.source, flight.destination);
        default: return GetLinearPath(flight.source, flight.destination);
    }
}

// A boomerang lingers at its far point, and comes home faster than it went.
void PaceBoomerang(int point, Tween tween) {
    // Points 2 and 3 are the two copies of the far point in GetBoomerangPath, counted from 0, so
    // the slow stretch lies between them and the faster one leads home.
    if (point == 2) tween.SetTimeScale(0.1f);
    if (point == 3) tween.SetTimeScale(1.3f);
}

Ref<Node> SpawnHidden(std::string_view name, Vec3 position) {
    return Kiln::PoolMgr::inst()->Spawn(name, {.position = position, .active = false});
}

}  // namespace

float ProjectileMgr::GetProjectileFlyTime(const GameData::MotionInfo& motion, float frame_rate) {
    const std::vector<int>& hits = motion.l_anim_decision_time;
    if (hits.empty() || motion.l_launch_prj_decision_time.empty() || !(frame_rate > 0)) return 0;
    const bool hits_twice = motion.prj_motion_type == Kind::Boomerang && hits.size() >= 2;
    // Hits at frames 20 and 40 with a launch at 10 give (20 + 40) / 2 = 30, so at 30 frames a
    // second the flight takes (30 - 10) / 30, about 0.67 s.
    const int hit_frame = hits_twice ? (hits[0] + hits[1]) / 2 : hits[0];
    return std::max(hit_frame - motion.l_launch_prj_decision_time[0], 0) / frame_rate;
}

Ref<Node> ProjectileMgr::LaunchProjectile(std::string_view name, Flight flight) {
    // Without effects the result is null and on_finish is not called.
    if (!Kiln::EffectMgr::inst()->b_use_effect) return nullptr;
    Ref<Node> projectile = name.empty() ? nullptr : SpawnHidden(name, flight.source);
    if (!projectile) projectile = SpawnHidden(NO_EFFECT, flight.source);
    if (projectile) LaunchProjectile(*projectile, std::move(flight));
    return projectile;
}

void ProjectileMgr::LaunchProjectile(Node& projectile, Flight flight) {
    if (!Kiln::EffectMgr::inst()->b_use_effect) return;
    projectile.SetActive(true);
    m_l_active_projectiles.push_back(projectile);

    Tweens::PathOptions options{.turns = true};
    if (flight.motion_type == Kind::Boomerang) options.on_point = PaceBoomerang;
    Tweens::Path(&projectile, PathOf(flight), flight.duration, options)
        .SetEase(m_ease_type)
        .SetDelay(flight.delay)
        .OnCompleted(this, [this, landed = Ref(&projectile), flight] { Land(landed, flight); });
}

// A flight that went on would move its object in the pool, and take it from its next user.
void ProjectileMgr::Close() {
    for (const Ref<Node> projectile : std::exchange(m_l_active_projectiles, {})) {
        if (!projectile) continue;
        Tweens::KillOn(projectile);
        Kiln::PoolMgr::inst()->Despawn(projectile);
    }
}

void ProjectileMgr::Land(Ref<Node> projectile, const Flight& flight) {
    if (flight.on_finish) flight.on_finish();
    // on_finish may itself have called Close, which empties the list; then nothing is erased here
    // and the object is not despawned a second time.
    if (flight.destroy_on_finish && std::erase(m_l_active_projectiles, projectile) > 0) {
        Kiln::PoolMgr::inst()->Despawn(projectile);
    }
}
