// The motions that take a node along a way of their own: shakes, jumps and paths.
#include <algorithm>
#include <cmath>

#include "base/numbers.h"
#include "platform/device/random.h"
#include "platform/scene/node.h"
#include "platform/tween/launch.h"
#include "platform/tween/tweens.h"

namespace {

// Which of so many equal stretches a share lies in, and how far into it.
std::pair<int, float> StretchAt(float share, int stretches) {
    const int stretch = std::clamp(Truncate(share * stretches), 0, stretches - 1);
    return {stretch, share * stretches - stretch};
}

class Shaking : public Motion {
public:
    Shaking(float seconds, Node* node, Vec3 strength, int vibrato, float randomness) : Motion(seconds), m_node(node) {
        ease = Ease::Linear;
        const int throws = std::max(Truncate(vibrato * seconds), 2);
        float degrees = Random::Real(0, 360);
        m_offsets.resize(throws + 1);
        for (int i = 1; i < throws; ++i) {
            degrees += 180 + Random::Real(-randomness, randomness);
            const float angle = degrees * RADIANS_PER_DEGREE;
            const float left = 1 - static_cast<float>(i - 1) / throws;
            m_offsets[i] = Vec3(std::cos(angle), std::sin(angle), Random::Real(-1, 1)) * strength * left;
        }
    }

private:
    void Begin() override { m_from = m_node->LocalPosition(); }

    void Show(float share) override {
        const auto [index, part] = StretchAt(share, static_cast<int>(m_offsets.size()) - 1);
        m_node->SetLocalPosition(m_from + Lerp(m_offsets[index], m_offsets[index + 1], Eased(Ease::QuadOut, part)));
    }

    Node* m_node;
    Vec3 m_from;
    // Where it turns round. The first and the last are zero.
    std::vector<Vec3> m_offsets;
};

// A Catmull-Rom curve through two or more points, measured in straight segments.
class Curve {
public:
    Curve() = default;
    explicit Curve(std::vector<Vec3> points) : m_points(std::move(points)), m_lengths{0} {
        for (size_t segment = 0; segment < (m_points.size() - 1) * SEGMENTS; ++segment) {
            m_lengths.push_back(m_lengths.back() + (AtSegment(segment + 1) - AtSegment(segment)).Length());
        }
    }

    // Both count in shares of the whole length.
    bool HasReached(size_t point, float share) const { return share * m_lengths.back() >= m_lengths[point * SEGMENTS]; }
    Vec3 At(float share) const {
        const float length = std::max(share, 0.0f) * m_lengths.back();
        const auto after = std::ranges::upper_bound(m_lengths, length);
        if (after == m_lengths.end()) return m_points.back();
        return AtSegment(after - 1 - m_lengths.begin() + (length - after[-1]) / (*after - after[-1]));
    }

private:
    static constexpr int SEGMENTS = 5;

    // Beyond its ends it goes on straight.
    Vec3 Point(int index) const {
        const int last = static_cast<int>(m_points.size()) - 1;
        if (index < 0) return m_points[0] * 2 - m_points[1];
        return index > last ? m_points[last] * 2 - m_points[last - 1] : m_points[index];
    }

    Vec3 AtSegment(float segment) const {
        const int index = Truncate(segment / SEGMENTS);
        const float t = segment / SEGMENTS - index;
        const Vec3 a = Point(index - 1), b = Point(index), c = Point(index + 1), d = Point(index + 2);
        return b + ((c - a) + ((a * 2 - b * 5 + c * 4 - d) + ((b - c) * 3 + d - a) * t) * t) * (t / 2);
    }

    std::vector<Vec3> m_points;
    // From the start to the end of each segment, after a 0.
    std::vector<float> m_lengths;
};

class Travelling : public Motion {
public:
    Travelling(float seconds, Node* node, std::vector<Vec3> points, Tweens::PathOptions options)
        : Motion(seconds), m_node(node), m_points(std::move(points)), m_options(std::move(options)) {}

private:
    static constexpr float LOOK_AHEAD = 0.001f;
    // A node this near to the first point sets out from that point.
    static constexpr float NEAR = 1e-3f;

    void Begin() override {
        std::vector<Vec3> points = m_points;
        m_has_lead_in = points.size() < 2 || (points[0] - m_node->WorldPosition()).Length() > NEAR;
        if (m_has_lead_in) points.insert(points.begin(), m_node->WorldPosition());
        if (points.size() < 2) points.push_back(points[0]);
        m_curve = Curve(std::move(points));
    }

    void Show(float share) override {
        m_node->SetWorldPosition(m_curve.At(share));
        if (m_options.turns) Turn(std::clamp(share, 0.0f, 1 - LOOK_AHEAD));
        Report(share);
    }

    void ShowStart() override {
        m_node->SetWorldPosition(m_curve.At(0));
        m_reached = 0;
    }

    void Turn(float share) const {
        const Vec3 ahead = m_curve.At(share + LOOK_AHEAD) - m_curve.At(share);
        if (ahead != Vec3()) m_node->SetWorldRotation(Rotation::Looking(ahead));
    }

    void Report(float share) {
        const uint32_t orders = Orders();
        while (orders == Orders() && m_reached < m_points.size() &&
               m_curve.HasReached(m_reached + m_has_lead_in, share)) {
            const int point = static_cast<int>(m_reached++);
            if (m_options.on_point) m_options.on_point(point, Tween(this));
        }
    }

    Node* m_node;
    std::vector<Vec3> m_points;
    Tweens::PathOptions m_options;
    Curve m_curve;
    // Whether the curve has the node's own place before the first point.
    bool m_has_lead_in = false;
    size_t m_reached = 0;
};

}  // namespace

namespace Tweens {

Tween Shake(Node* node, Vec3 strength, float seconds, int vibrato, float randomness) {
    return Launch<Shaking>(node, seconds, node, strength, vibrato, randomness);
}

Tween Path(Node* node, std::vector<Vec3> points, float seconds, PathOptions options) {
    return Launch<Travelling>(node, seconds, node, std::move(points), std::move(options));
}

}  // namespace Tweens
