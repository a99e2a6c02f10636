/*
 * Draws the entries for a launch and passes them to ProjectileMgr. The drawing methods only edit
 * the form, and DrawPaths merely tells which path was clicked, so the tool has to call Launch
 * itself with both end points.
 */
#include "tools/common/projectile_form.h"

#include "battle/view/projectile_mgr.h"
#include "tools/common/offset_sliders.h"

namespace {

constexpr float LONGEST_FLIGHT = 5;
constexpr float LARGEST_OFFSET = 2;

}  // namespace

void ProjectileForm::DrawNameAndTime() {
    Gui::TextField("Projectile Prefab Name : ", m_prf_prf_name);
    Gui::Slider("Projectile Fly Time : ", m_f_fly_time, 0, LONGEST_FLIGHT);
}

void ProjectileForm::DrawLaunchOffset() {
    OffsetSliders("Launch", m_launch_offset, 0, LARGEST_OFFSET);
}

void ProjectileForm::DrawHitOffset() {
    OffsetSliders("Hit", m_hit_offset, 0, LARGEST_OFFSET);
}

std::optional<ProjectileForm::Path> ProjectileForm::DrawPaths() {
    std::optional<Path> clicked;
    const Gui::Row row;
    for (const Path path : ValuesOf<Path>()) {
        // None gets no button, so an empty result can only mean that nothing was clicked.
        if (path != Path::None && Gui::Button(std::string(NameOf(path)))) clicked = path;
    }
    return clicked;
}

void ProjectileForm::Launch(Path path, Vec3 source, Vec3 destination) const {
    ProjectileMgr::inst()->LaunchProjectile(m_prf_prf_name, {source, destination, m_f_fly_time, path});
}
