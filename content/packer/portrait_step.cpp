// The step for .portraits files, which paint the characters of cast/ for the screens. A line names an atlas, and below
// it stand its sprites, each for all characters of a role. A character's own name is a role too.
//
//     atl_char_illust_<id>
//       char_illust_<id> 720x1080 portrait_card role=character move=pose face=glad
//
// "<id>" and "<layout>" are the character's own. The third word is the part that is drawn. It may use the parts
// "figure", with the feet at 0,0, and "bust", with the face there.
// `move=`, `frame=` and `face=` choose the pose. Each atlas gets a bundle of its own name.
#include "content/packer/portrait_step.h"

#include <algorithm>
#include <map>

#include "base/text.h"
#include "content/packer/cast_member.h"
#include "content/packer/sprite_sheet.h"

namespace {

struct Sitting {
    RECORD(Sitting);

    std::string FIELD(role);
    std::string FIELD_DEFAULT(move, "idle");
    float FIELD(frame);
    std::string FIELD(face);
};

Sitting ReadSitting(const OutlineLine& sprite) {
    if (sprite.words.size() < 3) sprite.words[0].Fail("needs a size and a part");
    Sitting sitting;
    ReadFields(std::span(sprite.words).subspan(3), FieldsOf(sitting), {});
    return sitting;
}

std::string NameFor(const Word& pattern, const Traits& traits) {
    return Text::Replace(Text::Replace(pattern.text, "<id>", traits.id), "<layout>", traits.layout);
}

void DefineSitter(Studio& studio, const CastMember& character, const Sitting& sitting) {
    Stance pose = character.GetMove(sitting.move).PoseAt(sitting.frame);
    if (!sitting.face.empty()) pose.face = sitting.face;
    const Vec2 face = character.rig.RestPlaceOf("skull");
    studio.Parts().Define("figure", character.Posed(pose));
    studio.Parts().Define("bust", Text::Fill(R"svg(<use href="#figure" transform="scale({0}) translate({1} {2})"/>)svg",
                                             character.traits.zoom, -face.x, face.y));
}

CastMember ReadCharacter(const Source& source, const std::filesystem::path& file, Studio& studio) {
    std::optional<CastMember> character;
    InFile(file, [&] { character.emplace(source, OnlyLine(ParseOutline(source.Read(file)), "figure"), studio); });
    return std::move(*character);
}

Image Paint(const OutlineLine& sprite, const CastMember& character, Studio& studio) {
    DefineSitter(studio, character, ReadSitting(sprite));
    const Rect whole = Rect::FromCorners({}, ReadAs<Vec2>(sprite.words[1]));
    return studio.Draw(Studio::Fitted(sprite.words[2].text, whole), whole, whole.Size(), character.meanings);
}

void PackPortraits(const Source& source, PackOutput& output) {
    const std::vector<OutlineLine> atlases = ParseOutline(source.bytes);
    const std::vector<std::filesystem::path> figures = source.List("cast", ".figure");
    for (const OutlineLine& atlas : atlases) {
        for (const OutlineLine& sprite : atlas.children) {
            const std::string role = ReadSitting(sprite).role;
            const bool is_name =
                std::ranges::count(figures, std::filesystem::path(role), &std::filesystem::path::stem) > 0;
            if (!is_name && !ParseEnum<Role>(role))
                sprite.words[0].Fail(Text::Fill("has the role {0}, which nobody plays", role));
        }
    }

    Studio studio(source, "cast");
    std::map<std::string, SpriteSheet> sheets;
    for (const std::filesystem::path& file : figures) {
        const CastMember character = ReadCharacter(source, file, studio);
        const Traits& traits = character.traits;
        for (const OutlineLine& atlas : atlases) {
            for (const OutlineLine& sprite : atlas.children) {
                const std::string role = ReadSitting(sprite).role;
                if (role != file.stem() && !std::ranges::count(traits.roles, ParseEnum<Role>(role))) continue;
                sheets[NameFor(atlas.words[0], traits)].Add(NameFor(sprite.words[0], traits),
                                                            Paint(sprite, character, studio));
            }
        }
    }
    for (auto& [name, sheet] : sheets) output.AddBundle(name, Atlas::KIND, sheet.Store());
}

const PackStep PORTRAITS(".portraits", PackPortraits);

}  // namespace

Image PaintPortrait(const OutlineLine& sprite, const Source& source) {
    Studio studio(source, "cast");
    return Paint(sprite, ReadCharacter(source, "cast/" + ReadSitting(sprite).role + ".figure", studio), studio);
}
