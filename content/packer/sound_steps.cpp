// Packs sound descriptions: a ".sound" plays once and is stored as WAV, a ".music" loops and is stored as Ogg Vorbis.

#include <algorithm>
#include <span>

#include <vorbis/vorbisenc.h>

#include "base/numbers.h"
#include "content/packer/ogg_pages.h"
#include "content/packer/pack_step.h"
#include "content/packer/sound_synth.h"
#include "platform/content/outline.h"
#include "platform/sound/sound_clip.h"

namespace {

constexpr int CHANNELS = 2;

// Writes the lowest byte first, as WAV wants it. Negative samples wrap to two's complement: -32767
// in two bytes becomes 01 80.
void PutNumber(std::string& bytes, uint32_t number, int size) {
    for (int place = 0; place < size; ++place) bytes += static_cast<char>(number >> 8 * place);
}

// The size counts the contents alone, without the name and the size itself. RIFF pads contents of
// odd length, which ToWav never makes: its format takes 16 bytes and each frame 4.
std::string Chunk(std::string name, const std::string& contents) {
    PutNumber(name, static_cast<uint32_t>(contents.size()), 4);
    return name + contents;
}

std::string ToWav(const SoundSynth::Track& track) {
    constexpr int PLAIN_NUMBERS = 1;
    constexpr int VALUE_SIZE = 2;
    std::string form;
    PutNumber(form, PLAIN_NUMBERS, 2);
    PutNumber(form, CHANNELS, 2);
    PutNumber(form, SoundSynth::RATE, 4);
    PutNumber(form, SoundSynth::RATE * CHANNELS * VALUE_SIZE, 4);
    PutNumber(form, CHANNELS * VALUE_SIZE, 2);
    PutNumber(form, 8 * VALUE_SIZE, 2);

    std::string data;
    for (const Vec2 frame : track) {
        // SoundSynth refuses tracks that go beyond -1 to 1, so the scaled value fits into 16 bits.
        for (const float value : {frame.x, frame.y}) PutNumber(data, RoundHalfEven(value * INT16_MAX), VALUE_SIZE);
    }
    // "WAVE" belongs to the contents of the outer chunk and so counts in its size.
    return Chunk("RIFF", "WAVE" + Chunk("fmt ", form) + Chunk("data", data));
}

// Encodes one track into one Ogg stream. The block refers to the state and the state to the info,
// so they are set up in that order and cleared in reverse. Write ends the stream, so each track
// needs a writer of its own.
class OggWriter {
public:
    OggWriter() {
        vorbis_info_init(&m_info);
        if (vorbis_encode_init_vbr(&m_info, CHANNELS, SoundSynth::RATE, QUALITY) != 0) {
            throw ContentError("The Vorbis encoder can't be set up");
        }
        vorbis_analysis_init(&m_state, &m_info);
        vorbis_block_init(&m_state, &m_block);
    }
    ~OggWriter() {
        vorbis_block_clear(&m_block);
        vorbis_dsp_clear(&m_state);
        vorbis_info_clear(&m_info);
    }

    std::string Write(std::span<const Vec2> track) {
        WriteHeaders();
        for (size_t at = 0; at < track.size(); at += PIECE) {
            // The last piece may be shorter: 5000 frames go in as 4096 and 904.
            Encode(track.subspan(at, std::min(PIECE, track.size() - at)));
        }
        // An empty piece ends the stream.
        Encode({});
        return m_pages.Take();
    }

private:
    static constexpr float QUALITY = 0.5f;
    static constexpr size_t PIECE = 4096;

    void WriteHeaders() {
        vorbis_comment comment{};
        ogg_packet headers[3];
        vorbis_analysis_headerout(&m_state, &comment, &headers[0], &headers[1], &headers[2]);
        for (ogg_packet& header : headers) m_pages.Add(header);
        // Ogg Vorbis wants the sound to begin on a fresh page after the three headers.
        m_pages.EndPage();
    }

    void Encode(std::span<const Vec2> frames) {
        // Asks for room for a full piece each time; the count given to vorbis_analysis_wrote tells
        // how much of it is filled. A count of 0 marks the end of the sound.
        float** channels = vorbis_analysis_buffer(&m_state, PIECE);
        std::ranges::transform(frames, channels[0], &Vec2::x);
        std::ranges::transform(frames, channels[1], &Vec2::y);
        vorbis_analysis_wrote(&m_state, static_cast<int>(frames.size()));
        // The encoder gathers frames until a block is full, so one piece may yield several packets
        // or none. The loop has to drain them all, and after the empty piece it fetches what was
        // still held back.
        for (ogg_packet packet; vorbis_analysis_blockout(&m_state, &m_block) == 1;) {
            vorbis_analysis(&m_block, &packet);
            m_pages.Add(packet);
        }
    }

    vorbis_info m_info;
    vorbis_dsp_state m_state;
    vorbis_block m_block;
    OggPages m_pages;
};

void PackSound(const Source& source, PackOutput& output) {
    output.Add(source.name, SoundClip::KIND, ToWav(SoundSynth::Once(source.bytes)));
}

void PackMusic(const Source& source, PackOutput& output) {
    output.Add(source.name, SoundClip::KIND, OggWriter().Write(SoundSynth::Looped(source.bytes)));
}

const PackStep SOUNDS(".sound", PackSound);
const PackStep MUSIC(".music", PackMusic);

}  // namespace
