/*
 * Keeps the corners of all quads in one list, and beside it runs that tell which texture and
 * finish the next so many corners have. Both ways of adding append corners and then go through
 * Extend, so the runs stay in the order of the corners and their counts add up to the whole list.
 */
#include "platform/draw/mesh.h"

#include "platform/draw/texture.h"

namespace {

Blend BlendOf(Look look) {
    if (look == Look::Additive) return Blend::Add;
    return look == Look::Solid ? Blend::Replace : Blend::Over;
}

}  // namespace

void Mesh::Add(const std::array<Vertex, 4>& quad, Texture* texture, Finish finish) {
    m_vertices.insert(m_vertices.end(), quad.begin(), quad.end());
    Extend({texture, finish, quad.size()});
}

void Mesh::Add(const Mesh& mesh) {
    m_vertices.insert(m_vertices.end(), mesh.m_vertices.begin(), mesh.m_vertices.end());
    for (const Run& run : mesh.m_runs) Extend(run);
}

void Mesh::Clear() {
    m_vertices.clear();
    m_runs.clear();
}

void Mesh::Draw() const {
    size_t first = 0;
    for (const Run& run : m_runs) {
        const std::span<const Vertex> quads = Vertices().subspan(first, run.vertex_count);
        // Moves on even when the run is then left out, or later runs would take its corners.
        first += run.vertex_count;
        if (Texture* texture = run.texture) {
            Canvas::Draw(quads, &texture->OnCanvas(run.finish), BlendOf(run.finish.look));
        } else if (run.texture.Id() == ObjectId()) {
            Canvas::Draw(quads, nullptr, BlendOf(run.finish.look));
        }
    }
}

void Mesh::Extend(const Run& run) {
    if (!m_runs.empty() && m_runs.back().texture == run.texture && m_runs.back().finish == run.finish) {
        m_runs.back().vertex_count += run.vertex_count;
    } else {
        m_runs.push_back(run);
    }
}
