/*
 * Turns the outline of the rig file into a flat list of bones for one build. The nested lines are
 * walked depth first, so a parent's index is known before its children are added. The build's
 * places are filled in last, because they name bones that must exist by then. Places are relative
 * to the parent, and a position from the feet is summed up along the parent indices.
 */
#include "content/packer/rig.h"

#include <algorithm>

namespace {

constexpr std::string_view RIG_FILE = "cast/figures.rig";

}  // namespace

Rig::Rig(const Source& source, const std::string& build) {
    InFile(RIG_FILE, [&] {
        const std::vector<OutlineLine> lines = ParseOutline(source.Read(RIG_FILE));
        for (const OutlineLine& line : lines) {
            if (line.words[0].text == "skeleton") AddBones(line.children, -1);
            if (line.words[0].text == "with") meanings.merge(ReadMeanings(line.words));
            if (line.words[0].text != "faces") continue;
            for (const Word& word : std::span(line.words).subspan(1)) faces.push_back(word.text);
        }
        if (bones.empty() || faces.empty()) throw ContentError("it needs a skeleton and faces");
        Place(lines, build);
    });
}

// Compares the word's key, so leg_far=18,88 finds leg_far. If two bones share a name, the first is
// meant.
size_t Rig::IndexOf(const Word& word) const {
    const auto bone = std::ranges::find(bones, word.key, &Bone::name);
    if (bone == bones.end()) word.Fail("names no bone");
    return bone - bones.begin();
}

Vec2 Rig::RestPlaceOf(std::string_view name) const {
    const auto bone = std::ranges::find(bones, name, &Bone::name);
    if (bone == bones.end()) throw ContentError("the rig has no bone " + std::string(name));
    Vec2 place;
    // Climbs from the bone to the root, whose parent is -1, and adds each place on the way. Angles
    // at rest don't count here.
    for (int at = bone - bones.begin(); at >= 0; at = bones[at].parent) place += bones[at].place;
    return place;
}

void Rig::AddBones(const std::vector<OutlineLine>& lines, int parent) {
    for (const OutlineLine& line : lines) {
        Bone bone;
        // Set before the fields are read, so that a written `shows=` replaces the default.
        bone.name = bone.shows = bone.path = line.words[0].text;
        ReadFields(std::span(line.words).subspan(1), FieldsOf(bone), {});
        if (parent >= 0) {
            bone.path = bones[parent].path + '/' + bone.name;
            bone.parent = parent;
            bone.depth = bones[parent].depth + 1;
        }
        bones.push_back(std::move(bone));
        // The parent is passed as an index, since a reference into the list would dangle once it
        // grows.
        AddBones(line.children, bones.size() - 1);
    }
}

void Rig::Place(const std::vector<OutlineLine>& lines, const std::string& build) {
    const auto line = std::ranges::find_if(lines, [&](const OutlineLine& each) {
        return each.words.size() > 1 && each.words[0].text == "build" && each.words[1].text == build;
    });
    if (line == lines.end()) throw ContentError("there is no build " + build);
    for (const Word& word : std::span(line->words).subspan(2)) {
        if (word.key == "like") {
            // Only the lines above this one are searched, so a build can't copy itself or a later
            // one, and the recursion ends. Words apply in order: "like=slim leg_far=26,88" first
            // takes slim's 18,88 and then replaces it. A `like=` behind other places would
            // overwrite them.
            Place({lines.begin(), line}, word.text);
        } else {
            bones[IndexOf(word)].place = ReadAs<Vec2>(word);
        }
    }
}
