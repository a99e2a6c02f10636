// The step for .video files: pictures that move over one another, from back to front.
//
//     video 640x360 seconds=3
//       place 640x360 arena
//       wren 200x200 portrait_whole role=char_wren
//         at 0    -100,220
//         at 1.5  240,220 scale=1.2 alpha=0.5
//
// A picture is written as in an atlas (painting.h), or with a role as in a .portraits file. Each `at` tells where its
// middle is at a time; it eases from one to the next, and rests before the first and after the last. Without any it
// stands in the middle. A negative scale mirrors it.
//
// A built-in video becomes an asset. Any other is a loose file, which the patch brings into the data folder.
#include <algorithm>
#include <cmath>

#include "base/numbers.h"
#include "content/packer/painting.h"
#include "content/packer/portrait_step.h"
#include "content/packer/theora_writer.h"
#include "platform/content/authored.h"
#include "platform/tween/ease.h"
#include "platform/video/video_clip.h"

namespace {

struct Reel {
    RECORD(Reel);

    float FIELD_DEFAULT(seconds, 2);
    int FIELD_DEFAULT(rate, 30);
};

struct Key {
    RECORD(Key);

    float time = 0;
    Vec2 place;
    float FIELD_DEFAULT(scale, 1);
    float FIELD_DEFAULT(alpha, 1);
};

struct Layer {
    Image image;
    std::vector<Key> keys;
};

Key ReadKey(const OutlineLine& line) {
    if (line.words.size() < 3) line.words[0].Fail("needs a time and a place");
    Key key{.time = ReadAs<float>(line.words[1]), .place = ReadAs<Vec2>(line.words[2])};
    ReadFields(std::span(line.words).subspan(3), FieldsOf(key), {});
    return key;
}

Layer ReadLayer(const OutlineLine& line, Vec2 middle, const Source& source, Studio& studio) {
    Layer layer;
    OutlineLine picture{line.words, {}};
    for (const OutlineLine& child : line.children) {
        child.words[0].text == "at" ? layer.keys.push_back(ReadKey(child)) : picture.children.push_back(child);
    }
    if (layer.keys.empty()) layer.keys.push_back({.place = middle});
    if (!std::ranges::is_sorted(layer.keys, {}, &Key::time)) line.words[0].Fail("goes back in time");
    const bool is_character = std::ranges::count(line.words, "role", &Word::key) > 0;
    layer.image = is_character ? PaintPortrait(picture, source) : Paint(picture, studio);
    return layer;
}

Key KeyAt(const std::vector<Key>& keys, float time) {
    const auto next = std::ranges::upper_bound(keys, time, {}, &Key::time);
    if (next == keys.begin()) return keys.front();
    if (next == keys.end()) return keys.back();
    const Key &from = next[-1], &to = *next;
    const float share = Eased(Ease::SineInOut, (time - from.time) / (to.time - from.time));
    return {time, Lerp(from.place, to.place, share), Lerp(from.scale, to.scale, share),
            Lerp(from.alpha, to.alpha, share)};
}

// The colour between four pixels, multiplied by its alpha. Outside the picture it is clear.
Color Sample(const Image& image, Vec2 point) {
    const int left = Truncate(std::floor(point.x)), top = Truncate(std::floor(point.y));
    Color sum = Color::Clear();
    for (int y = std::max(top, 0); y <= std::min(top + 1, image.Height() - 1); ++y) {
        for (int x = std::max(left, 0); x <= std::min(left + 1, image.Width() - 1); ++x) {
            const Pixel pixel = image.At(x, y);
            const float weight = (1 - std::abs(point.x - x)) * (1 - std::abs(point.y - y)) * pixel.a / 255;
            sum = sum + Color::FromBytes(pixel.r, pixel.g, pixel.b) * weight;
        }
    }
    return sum;
}

void Lay(Image& frame, const Image& image, const Key& key) {
    if (key.alpha <= 0 || key.scale == 0) return;
    const Vec2 size(image.Width(), image.Height());
    const Vec2 shrink(1 / key.scale, 1 / std::abs(key.scale));
    const Rect reach =
        Rect::Around(key.place, size * std::abs(key.scale)).Overlap(Rect(0, 0, frame.Width(), frame.Height()));
    for (int y = Truncate(reach.y); y < reach.y + reach.height && y < frame.Height(); ++y) {
        for (int x = Truncate(reach.x); x < reach.x + reach.width && x < frame.Width(); ++x) {
            const Vec2 point = (Vec2(x + 0.5f, y + 0.5f) - key.place) * shrink + size / 2 - Vec2(0.5f, 0.5f);
            const Color ink = Sample(image, point) * key.alpha;
            Pixel& there = frame.At(x, y);
            there = ToPixel(Color::FromBytes(there.r, there.g, there.b) * (1 - ink.a) + ink);
        }
    }
}

void PackVideo(const Source& source, PackOutput& output) {
    const std::vector<OutlineLine> lines = ParseOutline(source.bytes);
    const OutlineLine& video = OnlyLine(lines, "video");
    if (video.words.size() < 2) video.words[0].Fail("needs a size");
    const Vec2 size = ReadAs<Vec2>(video.words[1]);
    const int width = Truncate(size.x), height = Truncate(size.y);
    Reel reel;
    ReadFields(std::span(video.words).subspan(2), FieldsOf(reel), {});

    Studio studio(source);
    std::vector<Layer> layers;
    for (const OutlineLine& line : video.children) layers.push_back(ReadLayer(line, size / 2, source, studio));
    std::string bytes = EncodeVideo(width, height, reel.rate, RoundHalfEven(reel.seconds * reel.rate), [&](int number) {
        Image frame(width, height, ToPixel(Color::Black()));
        for (const Layer& layer : layers) Lay(frame, layer.image, KeyAt(layer.keys, float(number) / reel.rate));
        return frame;
    });

    if (source.builtin) return output.Add(source.name, VideoClip::KIND, std::move(bytes));
    output.loose_files.push_back({source.name + std::string(VideoClip::EXTENSION), std::move(bytes)});
}

const PackStep VIDEO(".video", PackVideo);

}  // namespace
