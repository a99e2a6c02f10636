// The step for .figure files; cast_member.h tells how one is written. Each gives the template of a paper figure, and in
// the same bundle the atlas of its pieces, a clip for each move, and its state machines for the battle and for screens.
#include <algorithm>

#include "base/text.h"
#include "content/packer/cast_member.h"
#include "content/packer/figure_clips.h"
#include "content/packer/imposter_sheets.h"
#include "content/packer/sprite_sheet.h"
#include "platform/animation/animation_clip.h"
#include "platform/animation/state_machine.h"
#include "platform/content/template.h"
#include "platform/draw/material.h"

namespace {

// The names after "$" must match what AddMachine and AddClips store, and skull_piece is the name
// that PiecesOf gives the piece of a bone called skull.
constexpr std::string_view ROOT = R"({0} CharPrfData ator=model skinned_mesh=skull_piece {1}
    + tf_dummy_eff_head=over_head tf_dummy_eff_body=chest tf_dummy_eff_etc=chest tf_bided_head=skull
    + tf_dummy_eff_weapon_right=weapon_tip tf_dummy_eff_weapon_left=shield
    + battle_anim_controller=${0}_battle ui_anim_controller=${0}_ui l_animation_clip_datas=[{2}]
  paper Paper SortingGroup
    model Animator ${0}_battle scale={3}
)";
// Holds the idle state itself, which is why AddMachine leaves that move out of its loop. The state
// named in {2} has to come from the character's moves.
constexpr std::string_view MACHINE = R"(states
  real idle_speed_mul 1
  trigger emotionTrigger
  state idle ${0}_idle speed=idle_speed_mul behaviours=[{1}]
    on emotionTrigger to={2} fade=0.1
)";

// A face sheet has four cells. Each shows this area about the face's joint.
constexpr int FACE_CELL = 512;
// Face cells share this one area instead of being cut to their ink, so that all faces sit alike
// about the joint when the cell is switched.
constexpr Rect FACE_AREA = Rect::Around({}, {200, 200});

// Makes all assets of one figure. The steps in Make depend on each other: AddClips gathers the
// clip list that AddTemplate writes out, and AddTemplate draws the pieces into m_sheet, so the
// atlas can be stored only at the end.
class FigureMaker {
public:
    FigureMaker(const Source& source, const OutlineLine& figure, PackOutput& output)
        : m_name(source.name), m_output(output), m_studio(source), m_character(source, figure, m_studio) {}

    void Make() {
        AddClips();
        AddMachine("battle", "emotion");
        AddMachine("ui", "emotion_ui");
        AddTemplate();
        m_output.Add("atl_" + m_name, Atlas::KIND, m_sheet.Store());
    }

private:
    void AddClips() {
        for (const auto& [name, move] : m_character.moves) {
            // A still move gets no clip, so neither the clip list nor the state machines may name
            // it.
            if (move.still) continue;
            m_output.Add(m_name + '_' + name, AnimationClip::KIND, WriteClip(m_character, move));
            // Doubled braces stand for single ones. For a figure "hero" the move slash adds
            // "{atype=slash clip=$hero_slash} ".
            m_clip_list += Text::Fill("{{atype={1} clip=${0}_{1}}} ", m_name, name);
        }
        // The type idle_ui has no clip of its own and shares that of idle, so a character needs an
        // idle move that isn't still.
        m_clip_list += Text::Fill("{{atype=idle_ui clip=${0}_idle}}", m_name);
    }

    void AddMachine(std::string_view use, std::string_view emotion) {
        std::string text = Text::Fill(MACHINE, m_name, m_character.traits.idler, emotion);
        for (const auto& [name, move] : m_character.moves) {
            if (move.still || name == "idle") continue;
            text += Text::Fill("  state {1} ${0}_{1} {2}\n", m_name, name, move.stays ? "stays" : "");
        }
        m_output.AddOutline(Text::Fill("{0}_{1}", m_name, use), StateMachine::KIND, text);
    }

    void AddTemplate() {
        const Traits& traits = m_character.traits;
        const Rig& rig = m_character.rig;
        const Stance rest = Stance::AtRest(rig);
        // The trailing blank parts this from the renderer's entry when a figure has both.
        std::string extras = traits.imposter ? "sprite_anim=imposter " : "";
        if (traits.face_sheet) extras.append("face_mesh_renderer=").append(FACE_SHEET_NODE);
        std::string text = Text::Fill(ROOT, m_name, extras, m_clip_list, traits.scale);
        for (size_t i = 0; i < rig.bones.size(); ++i) {
            const Bone& bone = rig.bones[i];
            // Indentation makes the tree. The model stands at 4 blanks, so a bone of depth 0 at 6
            // becomes its child, one of depth 1 stands at 8, and pieces go 2 deeper than their
            // bone.
            const std::string indent(6 + 2 * bone.depth, ' ');
            text += Text::Fill("{0}{1} @{2} turn={3} {4}\n", indent, bone.name, InWorld(bone.place),
                               rest.TurnOf(rig, i), bone.kind == BoneKind::Flash ? "hidden" : "");
            for (const std::string& line : PiecesOf(bone)) text += Text::Fill("{0}  {1}\n", indent, line);
        }
        // Two blanks put the imposter beside the paper node, not below it.
        if (traits.imposter) text += "  " + AddImposter(m_name, m_character, m_studio, m_output);
        m_output.AddOutline(m_name, Template::KIND, text);
    }

    // The lines of the nodes that draw a bone's paper.
    std::vector<std::string> PiecesOf(const Bone& bone) {
        const std::vector<std::string>& faces = m_character.rig.faces;
        // For the face's bone the first face decides: if nothing is worn for it, the bone gets no
        // nodes at all. Other bones ignore the face.
        if (m_character.Piece(bone, faces.front()).empty()) return {};
        if (bone.kind != BoneKind::Face) return {AddPiece(bone.name + "_piece", bone, "")};
        if (m_character.traits.face_sheet) return {AddFaceSheet(bone)};
        std::vector<std::string> lines;
        // Only the first face starts visible; clips switch the others on. Each face needs
        // something to show, or InkOf raises an error.
        for (const std::string& face : faces)
            lines.push_back(AddPiece(face, bone, face) + (face == faces.front() ? "" : " hidden"));
        return lines;
    }

    std::string AddPiece(const std::string& name, const Bone& bone, std::string_view face) {
        const std::string markup = m_character.Piece(bone, face);
        // Cut to the ink, so the atlas carries no empty margins. Ink of 80 by 40 units at a
        // sharpness of 1.25 becomes 100 by 50 pixels.
        const Rect ink = InkOf(m_studio, markup, m_character.meanings);
        m_sheet.Add(name, m_studio.Draw(markup, ink, ink.Size() * m_character.traits.sharpness, m_character.meanings));
        // The joint is at 0,0 of the drawing, and the pivot says where that falls within the cut
        // piece: ink from -20 with a width of 80 gives 20 / 80 = 0.25 across.
        return Text::Fill(
            "{0} QuadRenderer $atl_{1}:{0} size={2} pivot={3:0.####},{4:0.####} sorting_order={5} "
            "materials=[$mat_figure]",
            name, m_name, InWorld(ink.Size()), -ink.x / ink.width, ink.Top() / ink.height, bone.order);
    }

    std::string AddFaceSheet(const Bone& bone) {
        Image sheet(2 * FACE_CELL, 2 * FACE_CELL);
        // Fills the cells row by row: faces 0 and 1 go to 0,0 and 512,0, faces 2 and 3 to 0,512
        // and 512,512. The rig must have at least four faces, as at() throws otherwise.
        for (int i = 0; i < FACES_ON_SHEET; ++i) {
            const std::string markup = m_character.Piece(bone, m_character.rig.faces.at(i));
            sheet.Paste(m_studio.Draw(markup, FACE_AREA, {FACE_CELL, FACE_CELL}, m_character.meanings),
                        i % 2 * FACE_CELL, i / 2 * FACE_CELL);
        }
        m_output.Add("tex_" + m_name + "_faces", Texture::KIND, PackedImage(sheet).Bytes());
        // The scale of 0.5 shows one cell, a quarter of the sheet, at a time.
        m_output.AddOutline(
            "mat_" + m_name + "_faces", Material::KIND,
            Text::Fill("material queue=2000 texture=$tex_{0}_faces texture_scale=0.5 texture_offset=0,0.5", m_name));
        return Text::Fill("{0} QuadRenderer size={1} sorting_order={2} materials=[$mat_{3}_faces] SetCharFaceByIndex",
                          FACE_SHEET_NODE, InWorld(FACE_AREA.Size()), bone.order, m_name);
    }

    const std::string& m_name;
    PackOutput& m_output;
    // Must be declared before m_character, whose constructor already uses the studio; members are
    // built in the order they stand here.
    Studio m_studio;
    CastMember m_character;
    SpriteSheet m_sheet;
    std::string m_clip_list;
};

void PackFigure(const Source& source, PackOutput& output) {
    const std::vector<OutlineLine> lines = ParseOutline(source.bytes);
    FigureMaker(source, OnlyLine(lines, "figure"), output).Make();
}

// This object ties the ending to PackFigure; nothing else here refers to it.
const PackStep FIGURES(".figure", PackFigure);

}  // namespace
