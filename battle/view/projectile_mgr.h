// Arrows, sparks and stones on their way.
#pragma once

#include <functional>
#include <string_view>
#include <vector>

#include "core/single_ton.h"
#include "data/tables/character_tables.h"
#include "platform/tween/ease.h"

// One flight. A kind without a path of its own flies straight.
struct Flight {
    Vec3 source;
    Vec3 destination;
    float duration = 0;
    GameData::ProjectTileMotionType motion_type{};
    float delay = 0;
    std::function<void()> on_finish{};
    // Off, the projectile stays where it lands until the battle closes.
    bool destroy_on_finish = true;
};

// Flies objects of the pools along the paths of projectile_paths.h, with their z axis ahead. While effects are switched
// off nothing flies.
class ProjectileMgr : public Kiln::SingleTon<ProjectileMgr> {
public:
    COMPONENT(ProjectileMgr, SingleTon);

    // The seconds from a motion's first launch to its first hit; for a boomerang, to the middle between two hits. It is
    // 0 without a hit after the launch.
    static float GetProjectileFlyTime(const GameData::MotionInfo& motion, float frame_rate);

    // Gives the projectile. In place of a template that is missing, one flies that shows nothing.
    Ref<Node> LaunchProjectile(std::string_view name, Flight flight);
    void LaunchProjectile(Node& projectile, Flight flight);
    // Ends all flights, and returns their projectiles.
    void Close();

private:
    void Land(Ref<Node> projectile, const Flight& flight);

    Ease FIELD_DEFAULT(m_ease_type, Ease::QuadIn);
    std::vector<Ref<Node>> m_l_active_projectiles;
};
