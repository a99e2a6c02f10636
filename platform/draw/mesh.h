// Quads that are ready for the canvas.
#pragma once

#include <array>
#include <vector>

#include "platform/draw/canvas.h"
#include "platform/draw/look.h"
#include "platform/scene/ref.h"

class Texture;

// A list of quads in the pixels of one target, with the texture and look of each. Neighbours that share both are drawn
// in one go. A MeshBuilder fills it; it can be kept and drawn again for as long as nothing has changed.
class Mesh {
public:
    // Without a texture the quad is of plain colour.
    void Add(const std::array<Vertex, 4>& quad, Texture* texture, Finish finish);
    void Add(const Mesh& mesh);
    // Keeps the memory.
    void Clear();

    // Quads whose texture has gone since are left out.
    void Draw() const;
    // Four for each quad.
    std::span<const Vertex> Vertices() const { return m_vertices; }

private:
    struct Run {
        Ref<Texture> texture;
        Finish finish;
        size_t vertex_count = 0;
    };

    void Extend(const Run& run);

    std::vector<Vertex> m_vertices;
    std::vector<Run> m_runs;
};
