#include "content/packer/sound_synth.h"

#include <algorithm>
#include <cmath>
#include <numbers>
#include <random>

#include "base/numbers.h"
#include "base/text.h"
#include "platform/content/authored.h"

namespace SoundSynth {
namespace {

constexpr double TURN = 2 * std::numbers::pi;
constexpr float SILENCE = 0.001f;

struct Piece {
    RECORD(Piece);

    // Beats per minute.
    float FIELD_DEFAULT(tempo, 120);
    // The share that comes back on the other side, and after how many beats.
    float FIELD(echo);
    float FIELD_DEFAULT(echo_beats, 0.75f);
    // The names of its parts in the order in which they are played. One may come again.
    std::vector<std::string> FIELD_DEFAULT(parts, std::vector<std::string>(1));
};

struct Voice {
    RECORD(Voice);

    // The strength of the note itself and of its multiples. The higher ones die away sooner.
    std::vector<float> FIELD_DEFAULT(overtones, std::vector<float>(1, 1));
    // The strength of a hiss that is as bright as the note is high.
    float FIELD(noise);
    // Seconds to swell; to fall to a third, where 0 holds the note; to fall silent once the note is over.
    float FIELD_DEFAULT(attack, 0.004f);
    float FIELD(decay);
    float FIELD_DEFAULT(release, 0.05f);
    // Semitones by which a note slides over its length.
    float FIELD(glide);
    float FIELD_DEFAULT(volume, 0.3f);
    // From -1 for left to 1.
    float FIELD(pan);
    // The length of a plain note, and how often all notes are played.
    float FIELD_DEFAULT(beats, 1);
    int FIELD_DEFAULT(repeat, 1);
};

size_t Frames(double seconds) {
    return std::max(0, RoundHalfEven(seconds * RATE));
}

template <class Settings>
Settings Read(const OutlineLine& line) {
    Settings settings;
    ReadFields(std::span(line.words).subspan(1), FieldsOf(settings), {});
    return settings;
}

double Hertz(std::string_view note, const Word& word) {
    constexpr std::string_view SCALE = "C D EF G A B";
    const size_t letter = note.size() < 2 ? SCALE.npos : SCALE.find(note.front());
    if (letter == SCALE.npos) word.Fail("is no note");
    const int shift = note[1] == '#' ? 1 : note[1] == 'b' ? -1 : 0;
    const std::optional<int> octave = Text::Parse<int>(note.substr(shift == 0 ? 1 : 2));
    if (!octave || *octave < 0 || *octave > 9) word.Fail("needs an octave from 0 to 9");
    const int above_a4 = (*octave - 4) * 12 + static_cast<int>(letter) + shift - 9;
    return 440 * std::exp2(above_a4 / 12.0);
}

double Envelope(const Voice& voice, double time, double length) {
    const double swell = time < voice.attack ? time / voice.attack : 1;
    const double fade = time > length ? 1 - (time - length) / voice.release : 1;
    return swell * fade * fade * (voice.decay > 0 ? std::exp(-time / voice.decay) : 1);
}

double Tone(const Voice& voice, double hertz, double phase, double time) {
    const double dulling = voice.decay > 0 ? std::exp(-time / voice.decay / 2) : 1;
    double sum = 0;
    double brightness = 1;
    for (size_t multiple = 1; multiple <= voice.overtones.size() && hertz * multiple < RATE / 2; ++multiple) {
        sum += voice.overtones[multiple - 1] * brightness * std::sin(phase * multiple);
        brightness *= dulling;
    }
    return sum;
}

// Plays a description into a track.
class Performance {
public:
    explicit Performance(std::string_view description) {
        const std::vector<OutlineLine> lines = ParseOutline(description);
        for (const OutlineLine& line : lines) {
            const Word& kind = line.words.front();
            if (kind.text == "piece") {
                m_piece = Read<Piece>(line);
                if (m_piece.tempo <= 0 || m_piece.echo_beats <= 0) kind.Fail("needs a tempo and echo beats above 0");
                if (std::abs(m_piece.echo) > 0.9f) kind.Fail("has an echo that never ends");
            } else if (kind.text != "voice") {
                kind.Fail("is neither piece nor voice");
            }
        }
        for (const std::string& part : m_piece.parts) {
            const double start = m_seconds;
            for (const OutlineLine& line : lines) {
                if (line.words.front().text == "voice") PlayVoice(Read<Voice>(line), line.children, part, start);
            }
        }
        if (Frames(m_seconds) == 0) throw ContentError("There are no notes");
        AddEcho();
    }

    // Until the last note of the longest voice is over, without what rings on.
    size_t WrittenFrames() const { return Frames(m_seconds); }

    Track track;

private:
    double BeatSeconds() const { return 60.0 / m_piece.tempo; }

    void PlayVoice(const Voice& voice, const std::vector<OutlineLine>& lines, std::string_view part, double start) {
        double time = start;
        for (int round = 0; round < voice.repeat; ++round) {
            for (const OutlineLine& line : lines) {
                if (line.children.empty()) {
                    time = PlayLine(voice, line, time);
                } else if (Names(line, part)) {
                    for (const OutlineLine& notes : line.children) time = PlayLine(voice, notes, time);
                }
            }
        }
        m_seconds = std::max(m_seconds, time);
    }

    bool Names(const OutlineLine& line, std::string_view part) const {
        for (const Word& name : line.words) {
            if (std::ranges::count(m_piece.parts, name.text) == 0) name.Fail("is no part of the piece");
        }
        return std::ranges::count(line.words, part, &Word::text) > 0;
    }

    // Gives the time at which the line is over.
    double PlayLine(const Voice& voice, const OutlineLine& line, double time) {
        for (const Word& word : line.words) time += PlayChord(voice, word, time);
        return time;
    }

    // Gives the seconds that the chord takes.
    double PlayChord(const Voice& voice, const Word& word, double start) {
        const std::vector<std::string_view> parts = Text::Split(word.text, ':');
        const std::optional<double> factor = parts.size() == 1 ? 1 : Text::Parse<double>(parts[1]);
        if (parts.size() > 2 || !factor || *factor <= 0) word.Fail("has no length");
        const double length = *factor * voice.beats * BeatSeconds();
        if (parts[0] == "-") return length;
        for (const std::string_view note : Text::Split(parts[0], '+')) {
            PlayNote(voice, Hertz(note, word), start, length);
        }
        return length;
    }

    void PlayNote(const Voice& voice, double first_hertz, double start, double length) {
        const size_t frames = Frames(length + voice.release);
        track.resize(std::max(track.size(), Frames(start) + frames));
        const Vec2 sides = Vec2(std::min(1 - voice.pan, 1.0f), std::min(1 + voice.pan, 1.0f)) * voice.volume;
        double phase = 0;
        double hiss = 0;
        for (size_t frame = 0; frame < frames; ++frame) {
            const double time = static_cast<double>(frame) / RATE;
            const double hertz = first_hertz * std::exp2(voice.glide * std::min(time / length, 1.0) / 12);
            phase += TURN * hertz / RATE;
            hiss += (White() - hiss) * std::min(TURN * hertz / RATE, 1.0);
            const double value = (Tone(voice, hertz, phase, time) + voice.noise * hiss) * Envelope(voice, time, length);
            track[Frames(start) + frame] += sides * static_cast<float>(value);
        }
    }

    void AddEcho() {
        if (m_piece.echo == 0) return;
        const size_t delay = Frames(m_piece.echo_beats * BeatSeconds());
        track.resize(track.size() + delay * RoundUp(std::log(SILENCE) / std::log(std::abs(m_piece.echo))));
        for (size_t frame = delay; frame < track.size(); ++frame) {
            track[frame] += Vec2(track[frame - delay].y, track[frame - delay].x) * m_piece.echo;
        }
    }

    double White() { return 2.0 * static_cast<double>(m_random()) / std::minstd_rand::max() - 1; }

    Piece m_piece;
    double m_seconds = 0;
    // Always the same numbers, so that every build makes the same file.
    std::minstd_rand m_random;
};

float Loudness(Vec2 frame) {
    return std::max(std::abs(frame.x), std::abs(frame.y));
}

Track Checked(Track track) {
    if (std::ranges::any_of(track, [](Vec2 frame) { return Loudness(frame) > 1; })) {
        throw ContentError("The voices together are too loud");
    }
    return track;
}

}  // namespace

Track Once(std::string_view description) {
    Performance performance(description);
    Track& track = performance.track;
    while (!track.empty() && Loudness(track.back()) < SILENCE) track.pop_back();
    track.resize(std::max(track.size(), performance.WrittenFrames()));
    return Checked(std::move(track));
}

Track Looped(std::string_view description) {
    const Performance performance(description);
    Track loop(performance.WrittenFrames());
    for (size_t frame = 0; frame < performance.track.size(); ++frame) {
        loop[frame % loop.size()] += performance.track[frame];
    }
    return Checked(std::move(loop));
}

}  // namespace SoundSynth
