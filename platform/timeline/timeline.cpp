// Reads timelines.
#include "platform/timeline/timeline.h"

#include <algorithm>

REGISTER_ASSET(Timeline);

namespace {

std::unique_ptr<TimelineClip> ReadClip(const OutlineLine& line, const Links& links) {
    std::unique_ptr<TimelineClip> clip = MakeByName<TimelineClip>(line.words[0].text);
    if (!clip) line.words[0].Fail("is no class of clip");
    ReadFields(std::span(line.words).subspan(1), clip->Fields(), links);
    // Written as a negation so that a value that is not a number fails as well. A length above 0
    // also means that there is a moment which the clip covers.
    if (!(clip->at >= 0 && clip->length > 0)) line.words[0].Fail("needs a length, and can't begin before 0");
    return clip;
}

TimelineTrack ReadTrack(const OutlineLine& line, const Links& links) {
    const std::vector<Word>& words = line.words;
    // "track Lens binding=lens" has three words and is bound; "track Lens" has two and is not. Any
    // other count, or another key on the third word, is refused.
    const bool is_bound = words.size() == 3 && words[2].key == "binding";
    if (words[0].text != "track" || (words.size() != 2 && !is_bound)) words[0].Fail("must be a track with its name");
    TimelineTrack track{words[1].text, is_bound ? words[2].text : "", {}};
    for (const OutlineLine& clip : line.children) track.clips.push_back(ReadClip(clip, links));
    return track;
}

}  // namespace

void Timeline::Read(std::string bytes, const Links& links) {
    const std::vector<OutlineLine> lines = ParseOutline(bytes);
    const OutlineLine& top = OnlyLine(lines, KIND);
    ReadFields(std::span(top.words).subspan(1), FieldsOf(*this), links);
    for (const OutlineLine& line : top.children) m_tracks.push_back(ReadTrack(line, links));

    // A written length wins, even over clips that end later. Otherwise clips ending at 1.2 and 1.4
    // give 1.4, and a timeline without clips stays at 0.
    if (m_length > 0) return;
    for (const TimelineTrack& track : m_tracks) {
        for (const auto& clip : track.clips) m_length = std::max(m_length, clip->End());
    }
}
