// What the developer chooses before a projectile is launched.
#pragma once

#include <optional>
#include <string>

#include "data/tables/character_tables.h"
#include "platform/math/vector.h"

// Its parts are drawn one by one, so that a tool can put controls of its own between them.
struct ProjectileForm {
    RECORD(ProjectileForm);

    using Path = GameData::ProjectTileMotionType;

    void DrawNameAndTime();
    void DrawLaunchOffset();
    void DrawHitOffset();
    // A button for each path. Gives the one that was clicked.
    static std::optional<Path> DrawPaths();

    // The caller has added the offsets, if it wants them.
    void Launch(Path path, Vec3 source, Vec3 destination) const;

    std::string FIELD_DEFAULT(m_prf_prf_name, "prj_orb");
    float FIELD_DEFAULT(m_f_fly_time, 1);
    Vec3 FIELD(m_launch_offset);
    Vec3 FIELD(m_hit_offset);
};
