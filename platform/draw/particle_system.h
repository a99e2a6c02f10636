// Particle effects.
#pragma once

#include <vector>

#include "platform/draw/renderer.h"

// Sends out small pictures that fly, turn, change colour and vanish. It starts afresh each time it is shown. Lengths
// are in the node's units, times in seconds and angles in degrees; a Vec2 that is no size is a range to draw from.
class ParticleSystem : public Renderer {
public:
    COMPONENT(ParticleSystem, Renderer);

    // Drops all particles and starts again from the delay.
    void Restart();
    // Moves this system and those below it on by a time, without a restart.
    void Simulate(float seconds);
    int ParticleCount() const { return static_cast<int>(m_particles.size()); }
    // Whether it has particles or will send out more.
    bool IsAlive() const;

    // One round lasts `duration`. It opens with a burst of particles, and `rate` more follow each second.
    float FIELD(delay);
    float FIELD_DEFAULT(duration, 1);
    bool FIELD(loop);
    int FIELD(burst);
    float FIELD(rate);
    int FIELD_DEFAULT(max_count, 500);
    bool FIELD(real_time);

    // They start anywhere in a box around the node, and fly off within `spread` around `direction`; 90 is upward.
    Vec2 FIELD(area);
    float FIELD_DEFAULT(direction, 90);
    float FIELD_DEFAULT(spread, 360);
    Vec2 FIELD(speed);
    Vec2 FIELD(gravity);
    Vec2 FIELD_DEFAULT(lifetime, Vec2(1, 1));
    // Whether they stay behind when the node moves.
    bool FIELD(trails);

    Vec2 FIELD_DEFAULT(start_size, Vec2(1, 1));
    // What the size has been multiplied by when life ends.
    float FIELD_DEFAULT(growth, 1);
    // Multiplies all lengths.
    float FIELD_DEFAULT(magnify, 1);
    Color FIELD(color);
    // The shares of life over which they appear and vanish.
    float FIELD(fade_in);
    float FIELD_DEFAULT(fade_out, 0.5f);
    // About x, y and z. Each particle starts up to `rotation_spread` further about z.
    Vec3 FIELD(start_rotation);
    float FIELD(rotation_spread);
    // Per second.
    Vec3 FIELD(rotation_over_life);
    // Whether they face the camera instead of lying in the node's plane.
    bool FIELD(faces_camera);

private:
    struct Particle {
        float age = 0;
        float lifetime = 0;
        float size = 0;
        Vec2 start;
        Vec2 velocity;
        Vec3 rotation;
        // Where in the world the node stood.
        Vec3 origin;
    };

    void OnEnable() override;
    void OnFrame() override;
    void OnLateFrame() override;
    void Build(MeshBuilder& builder, const View& view, const Surface& surface) const override;

    void Advance(float seconds);
    void EmitBetween(float from, float to, float now);
    void SendBurst(float age);
    void Emit(float age);
    float AlphaAt(float share_of_life) const;

    std::vector<Particle> m_particles;
    // Within the present round; below zero during the delay.
    float m_time = 0;
    // The fraction of a particle that the rate has left over.
    float m_owed = 0;
    // The present round has not opened yet.
    bool m_burst_due = true;
};
