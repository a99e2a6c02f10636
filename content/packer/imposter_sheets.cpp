#include "content/packer/imposter_sheets.h"

#include "base/numbers.h"
#include "base/text.h"
#include "content/packer/figure_clips.h"
#include "platform/draw/material.h"

namespace {

constexpr const char* MOVES[] = {"idle", "hit_weak", "hit_strong", "normalattack", "active"};
constexpr int FRAMES_PER_SECOND = 10;
// What a frame shows about the feet, and its side in pixels.
constexpr Rect AREA(-380, -700, 800, 800);
constexpr int CELL = 256;
// The player counts as if every sheet were this wide and high.
constexpr int NOMINAL_SIDE = 2048;

// The player shows every cell, so a loop is spread over all of them, and any other move rests in the last ones.
Image DrawSheet(const CastMember& character, const Move& move, Studio& studio, int columns, int rows) {
    Image sheet(columns * CELL, columns * CELL);
    const int cells = columns * rows;
    const float step = move.loop ? 1.0f * move.FrameCount() / cells : Move::FRAMES_PER_SECOND / FRAMES_PER_SECOND;
    for (int i = 0; i < cells; ++i) {
        sheet.Paste(studio.Draw(character.Posed(move.PoseAt(i * step)), AREA, {CELL, CELL}, character.meanings),
                    i % columns * CELL, i / columns * CELL);
    }
    return sheet;
}

}  // namespace

std::string AddImposter(const std::string& name, const CastMember& character, Studio& studio, PackOutput& output) {
    std::string sheets;
    for (const char* kind : MOVES) {
        const Move& move = character.GetMove(kind);
        const int frames = RoundUp(move.FrameCount() / Move::FRAMES_PER_SECOND * FRAMES_PER_SECOND);
        const int columns = RoundUp(std::sqrt(frames));
        const int rows = (frames + columns - 1) / columns;
        const std::string texture = Text::Fill("tex_{0}_{1}", name, kind);
        output.AddToBundle("imp_" + name, texture, Texture::KIND,
                           PackedImage(DrawSheet(character, move, studio, columns, rows)).Bytes());
        sheets += Text::Fill("{{atype={0} texture=${1} scale={2} row={3} column={4} frameHeight={5} frameWidth={5}}} ",
                             kind, texture, 1.0f / columns, rows, columns, NOMINAL_SIDE / columns);
    }
    // A bundle beside the source's own can refer to no other, so it brings its material.
    const std::string material = "mat_" + name + "_imposter";
    output.AddToBundle("imp_" + name, material, Material::KIND, "material queue=2000");
    output.AddBundle("imp_" + name, "imposter",
                     Text::Fill("imposter material=${0} l_anim_tex_datas=[{1}]", material, sheets));
    return Text::Fill(
        "imposter hidden QuadRenderer size={0} pivot={1},{2} CharSpriteAnimation mFPS={3} CameraFacingBillboard",
        InWorld(AREA.Size() * character.traits.scale), -AREA.x / AREA.width, AREA.Top() / AREA.height,
        FRAMES_PER_SECOND);
}
