/*
 * Turns the stored bytes of a sound into 16-bit samples, or tells only how long it lasts. Data
 * that opens with "OggS" goes to vorbisfile, anything else to SDL's WAV loader. Both decoders
 * check rate and channels before they fill in values, and failures surface as ContentError. The
 * length of an Ogg file comes without decoding it, while a WAV file is decoded in full for it.
 */
#include "platform/sound/samples.h"

#include <algorithm>
#include <memory>

#include <SDL.h>
#define OV_EXCLUDE_STATIC_CALLBACKS
#include <vorbis/vorbisfile.h>

#include "platform/content/outline.h"

namespace {

using Stream = std::unique_ptr<SDL_RWops, decltype(&SDL_RWclose)>;

// The stream reads the stored bytes in place, so they must outlive it.
Stream StreamOf(std::string_view stored) {
    Stream stream(SDL_RWFromConstMem(stored.data(), static_cast<int>(stored.size())), SDL_RWclose);
    if (!stream) throw ContentError("The sound is empty");
    return stream;
}

Samples Empty(long rate, int channels) {
    // Later code divides by the rate, and the mixer reads the first and last channel as left and
    // right.
    if (rate <= 0 || rate > 384'000 || channels < 1 || channels > 2) throw ContentError("Unusable rate or channels");
    return {.rate = static_cast<int>(rate), .channels = channels, .values = {}};
}

Samples DecodeWav(std::string_view stored) {
    SDL_AudioSpec form{};
    Uint8* data = nullptr;
    Uint32 size = 0;
    // `false` leaves closing to the temporary stream, which lives until the end of this condition.
    if (!SDL_LoadWAV_RW(StreamOf(stored).get(), false, &form, &data, &size)) throw ContentError(SDL_GetError());
    const std::unique_ptr<Uint8, decltype(&SDL_FreeWAV)> owner(data, SDL_FreeWAV);

    Samples samples = Empty(form.freq, form.channels);
    // Rate and channels are the same on both sides, so only the sample format changes.
    const std::unique_ptr<SDL_AudioStream, decltype(&SDL_FreeAudioStream)> converter(
        SDL_NewAudioStream(form.format, form.channels, form.freq, AUDIO_S16SYS, form.channels, form.freq),
        SDL_FreeAudioStream);
    if (!converter || SDL_AudioStreamPut(converter.get(), data, static_cast<int>(size)) != 0) {
        throw ContentError(SDL_GetError());
    }
    // Without the flush the converter could hold back the last samples, and the count below would
    // miss them.
    SDL_AudioStreamFlush(converter.get());
    const int converted = SDL_AudioStreamAvailable(converter.get());
    samples.values.resize(converted / sizeof(int16_t));
    SDL_AudioStreamGet(converter.get(), samples.values.data(), converted);
    return samples;
}

// An open Ogg Vorbis file of one stream.
class Ogg {
public:
    static bool Holds(std::string_view stored) { return stored.starts_with("OggS"); }

    explicit Ogg(std::string_view stored) : m_stream(StreamOf(stored)) {
        // SDL's seek returns the new position, but vorbisfile expects 0 for success. There is no
        // close callback, because `m_stream` owns the stream.
        const ov_callbacks callbacks{
            [](void* out, size_t size, size_t count, void* in) { return SDL_RWread(From(in), out, size, count); },
            [](void* in, ogg_int64_t offset, int whence) { return SDL_RWseek(From(in), offset, whence) < 0 ? -1 : 0; },
            nullptr, [](void* in) { return static_cast<long>(SDL_RWtell(From(in))); }};
        if (ov_open_callbacks(m_stream.get(), &m_file, nullptr, 0, callbacks) != 0) throw ContentError(DAMAGED);
    }
    // Runs before the members are destroyed, so the stream is still open while vorbisfile cleans
    // up.
    ~Ogg() { ov_clear(&m_file); }

    double Seconds() { return ov_time_total(&m_file, -1); }

    Samples Decode() {
        // Chained streams may differ in rate or channels, and the result has room for one of each.
        if (ov_streams(&m_file) != 1) throw ContentError(DAMAGED);
        Samples samples = Empty(m_file.vi->rate, m_file.vi->channels);
        // The length that the file claims is not to be trusted beyond what its bytes could hold.
        const int64_t most = SDL_RWsize(m_stream.get()) * MOST_VALUES_PER_BYTE;
        // A negative error code becomes 0 here. For 1000 bytes at most 64000 values are reserved;
        // this is no limit on what is decoded.
        samples.values.reserve(std::clamp<int64_t>(ov_pcm_total(&m_file, -1) * samples.channels, 0, most));
        int16_t piece[4096];
        // The size is in bytes, so 4096 means 2048 values. Zero is the end, and a negative size is
        // an error.
        while (const long size = ov_read(&m_file, reinterpret_cast<char*>(piece), sizeof piece,
                                         SDL_BYTEORDER == SDL_BIG_ENDIAN, sizeof *piece, true, nullptr)) {
            if (size < 0) throw ContentError(DAMAGED);
            samples.values.insert(samples.values.end(), piece, piece + size / sizeof *piece);
        }
        return samples;
    }

private:
    static constexpr int MOST_VALUES_PER_BYTE = 64;
    static constexpr const char* DAMAGED = "The Ogg Vorbis data is damaged";

    static SDL_RWops* From(void* stream) { return static_cast<SDL_RWops*>(stream); }

    Stream m_stream;
    OggVorbis_File m_file{};
};

}  // namespace

Samples Samples::Decode(std::string_view stored) {
    return Ogg::Holds(stored) ? Ogg(stored).Decode() : DecodeWav(stored);
}

double Samples::SecondsOf(std::string_view stored) {
    return Ogg::Holds(stored) ? Ogg(stored).Seconds() : DecodeWav(stored).Seconds();
}
