/*
 * Moves the children by hand, without physics. The list of chunks is filled once at creation, so
 * children added later stay put. Enabling sets the velocities that each frame then changes and
 * applies.
 */
#include "core/dormant/exploder.h"

#include <algorithm>

#include "platform/loop/clock.h"

REGISTER_COMPONENT(Exploder);

namespace {

constexpr Vec3 GRAVITY(0, -9.81f);

}  // namespace

void Exploder::OnCreate() {
    for (Node* child : GetNode().Children()) m_l_chunks.push_back({child, child->LocalPosition()});
}

void Exploder::OnEnable() {
    for (Chunk& chunk : m_l_chunks) {
        const Vec3 away = chunk.m_tf_chunk->WorldPosition() - m_explosion_pos;
        // With a radius of 4, a chunk at distance 1 gets 0.75 of the power; from 4 on it gets none
        // and just falls.
        const float share = m_f_explosion_radius > 0 ? std::max(1 - away.Length() / m_f_explosion_radius, 0.0f) : 1;
        chunk.m_velocity = away.Normalized() * (m_f_explosion_power * share * Clock::FIXED_STEP);
    }
}

void Exploder::OnDisable() {
    for (const Chunk& chunk : m_l_chunks) {
        if (!chunk.m_tf_chunk) continue;
        chunk.m_tf_chunk->SetLocalPosition(chunk.m_org_local_pos);
        chunk.m_tf_chunk->SetLocalRotation({});
    }
}

void Exploder::OnFrame() {
    for (Chunk& chunk : m_l_chunks) {
        if (!chunk.m_tf_chunk) continue;
        chunk.m_velocity += GRAVITY * Clock::Delta();
        chunk.m_tf_chunk->SetWorldPosition(chunk.m_tf_chunk->WorldPosition() + chunk.m_velocity * Clock::Delta());
    }
}
