/*
 * Moves particles by age alone: each keeps its start, speed and spin, and Build works out from
 * these where it is now. Advance ages and drops the old ones, then walks through the rounds that
 * the step touches, and EmitBetween sends out what each stretch owes. New particles come with the
 * age they would have by then, so a long step ends much like many short ones.
 */
#include "platform/draw/particle_system.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "platform/device/random.h"
#include "platform/loop/clock.h"
#include "platform/scene/node.h"

REGISTER_COMPONENT(ParticleSystem);

namespace {

constexpr float SHORTEST_ROUND = 0.01f;
// After a longer stop it looks no different, and the rounds in between would take long to count.
constexpr float LONGEST_STEP = 60;

float Within(Vec2 range) {
    return Random::Real(range.x, range.y);
}

float Around(float middle, float width) {
    return middle + Random::Real(-0.5f, 0.5f) * width;
}

}  // namespace

void ParticleSystem::Restart() {
    m_particles.clear();
    // A delay of 2 starts the time at -2, and nothing is sent until it passes 0.
    m_time = -std::max(delay, 0.0f);
    m_owed = 0;
    m_burst_due = true;
}

void ParticleSystem::Simulate(float seconds) {
    for (const Ref<ParticleSystem> system : GetNode().GetAllBelow<ParticleSystem>(Among::Active)) {
        system->Advance(seconds);
    }
}

bool ParticleSystem::IsAlive() const {
    return IsLive() && (loop || m_time < duration || !m_particles.empty());
}

void ParticleSystem::OnEnable() {
    Renderer::OnEnable();
    Restart();
}

void ParticleSystem::OnFrame() {
    Advance(real_time ? Clock::RealDelta() : Clock::Delta());
}

// One that was shown after this frame's step is drawn with its burst all the same.
void ParticleSystem::OnLateFrame() {
    // The time is exactly 0 when there is no delay and no step has been made. SendBurst clears its
    // flag, so the next step sends no second burst.
    if (m_time == 0) SendBurst(0);
}

void ParticleSystem::Advance(float seconds) {
    // Written this way round, it turns away NaN as well.
    if (!(seconds > 0)) return;
    seconds = std::min(seconds, LONGEST_STEP);
    for (Particle& particle : m_particles) particle.age += seconds;
    std::erase_if(m_particles, [](const Particle& particle) { return particle.age >= particle.lifetime; });

    const float round = std::max(duration, SHORTEST_ROUND);
    float from = m_time;
    m_time += seconds;
    // With a round of 1, a step from 0.8 to 1.3 first sends out 0.8 to 1 as seen from 1.3, then,
    // below the loop, 0 to 0.3 as seen from 0.3.
    for (; loop && m_time > round; m_time -= round, from = 0) {
        EmitBetween(from, round, m_time);
        m_burst_due = true;
    }
    if (!loop || from < round) EmitBetween(from, std::min(m_time, round), m_time);
}

// Sends out what is due in a stretch of one round, each particle as old as it would be by now.
void ParticleSystem::EmitBetween(float from, float to, float now) {
    if (to <= 0 || to <= from) return;
    SendBurst(now);
    m_owed += (to - std::max(from, 0.0f)) * std::max(rate, 0.0f);
    const float due = std::floor(m_owed);
    m_owed -= due;
    // At a rate of 10, a stretch of 0.25 with nothing owed makes 2.5: two go out, 0.05 and 0.15
    // seconds before its end, and 0.5 stays owed. When the rate is 0, nothing is due and the
    // division is not reached.
    for (int i = 0; i < due && i < max_count; ++i) Emit(now - to + (m_owed + i) / rate);
}

// Once in each round.
void ParticleSystem::SendBurst(float age) {
    if (!std::exchange(m_burst_due, false)) return;
    for (int i = 0; i < std::min(burst, max_count); ++i) Emit(age);
}

void ParticleSystem::Emit(float age) {
    const float life = Within(lifetime);
    // Skips those that would have died within the step. As ages are not negative, this also keeps
    // lifetimes above 0, by which Build divides.
    if (age >= life || ParticleCount() >= max_count) return;
    const float angle = Around(direction, spread) * RADIANS_PER_DEGREE;
    m_particles.push_back({.age = age,
                           .lifetime = life,
                           .size = Within(start_size),
                           .start = {Around(0, area.x), Around(0, area.y)},
                           .velocity = Vec2(std::cos(angle), std::sin(angle)) * Within(speed),
                           .rotation = start_rotation + Vec3(0, 0, Random::Real(0, rotation_spread)),
                           .origin = GetNode().WorldPosition()});
}

float ParticleSystem::AlphaAt(float share_of_life) const {
    // With a fade_out of 0.5, a particle at 0.75 of its life has half its alpha. The smaller fade
    // wins where both apply.
    const float appeared = fade_in > 0 ? share_of_life / fade_in : 1;
    const float left = fade_out > 0 ? (1 - share_of_life) / fade_out : 1;
    return std::min({appeared, left, 1.0f});
}

void ParticleSystem::Build(MeshBuilder& builder, const View& view, const Surface& surface) const {
    const Matrix to_local = GetNode().ToLocal();
    Matrix facing;
    if (faces_camera) {
        const Matrix camera = to_local * view.to_world;
        // Normalizing takes out the scale, and the empty origin leaves only a turn.
        facing = {camera.x_axis.Normalized(), camera.y_axis.Normalized(), camera.z_axis.Normalized(), {}};
    }

    for (const Particle& particle : m_particles) {
        const float age = particle.age;
        const float share = age / particle.lifetime;
        Vec3 place((particle.start + particle.velocity * age + gravity * (age * age / 2)) * magnify);
        // The origin was noted in the world, so taking it into the node's present space cancels
        // the node's movement since.
        if (trails) place += to_local.Point(particle.origin);
        const Rotation turn = Rotation::FromAngles(particle.rotation + rotation_over_life * age);
        const float size = particle.size * Lerp(1.0f, growth, share) * magnify;

        const Color tint = color.WithAlpha(color.a * AlphaAt(share)) * surface.tint;
        Quad quad = QuadOf(Rect::Around({}, {size, size}), surface.uv, tint);
        // The particle's own turn comes first, about its centre, and then the turn to the camera.
        for (Corner& corner : quad) corner.position = place + facing.Direction(turn * corner.position);
        builder.Add(quad, surface.texture);
    }
}
