/*
 * Reads one described picture and paints it line by line, so that later lines lie over earlier
 * ones. Paint checks the size, draws the part on the picture's own line if there is one, and hands
 * each line below to DrawPart or DrawShape. A shape is a distance function with bounds: Cover
 * turns the distance into a share of the pixel, and InkAt gives the colour there. Colours stay
 * multiplied by their alpha until Finish divides it out again.
 */
#include "content/packer/painting.h"

#include <algorithm>
#include <cmath>

#include "base/numbers.h"
#include "content/packer/shape.h"
#include "platform/content/authored.h"

namespace {

// One line of a picture.
struct Stroke {
    RECORD(Stroke);

    float FIELD(round);
    float FIELD_DEFAULT(width, 2);
    Vec2 FIELD_DEFAULT(arc, Vec2(0, 360));
    int FIELD_DEFAULT(tips, 5);
    float FIELD(outline);
    float FIELD(soft);
    bool FIELD(cut);
    float FIELD_DEFAULT(angle, 180);
    bool FIELD(radial);
    // Kept as words, because only the kind of shape tells whether they are read as an area or as
    // points.
    std::vector<Word> measures;
    std::vector<Color> colors;
};

Stroke ReadStroke(std::span<const Word> words, Studio& studio) {
    Stroke stroke;
    for (const Word& word : words) {
        // Fields are tried before colours, so a bare word like `cut` is the field even if the
        // palette has a colour of that name.
        if (!word.key.empty() || FindField(FieldsOf(stroke), word.text)) {
            ReadFields({&word, 1}, FieldsOf(stroke), {});
        } else if (word.text.find_first_of("-.0123456789") == 0) {
            // A word that starts like a number is a measure, so no colour can be used whose name
            // starts that way.
            stroke.measures.push_back(word);
        } else if (const std::optional<Color> color = studio.FindColor(word.text)) {
            stroke.colors.push_back(*color);
        } else {
            word.Fail("is no colour");
        }
    }
    // InkAt relies on at least one colour.
    if (stroke.colors.empty()) stroke.colors.push_back(Color::White());
    return stroke;
}

Shape ShapeOf(const Word& kind, const Stroke& stroke, Rect whole) {
    const std::vector<Word>& measures = stroke.measures;
    if (kind.text == "box" && measures.size() <= 1) {
        return Shape::Box(measures.empty() ? whole : ReadAs<Rect>(measures[0]), stroke.round);
    }
    std::vector<Vec2> pairs;
    for (const Word& word : measures) pairs.push_back(ReadAs<Vec2>(word));
    if (kind.text == "polygon" && pairs.size() >= 3) return Shape::Polygon(pairs, stroke.round);
    if (kind.text == "line" && pairs.size() >= 2) return Shape::Line(pairs, stroke.width);
    // The shapes below take a centre and positive radii. Whatever meets none of the conditions
    // ends at the one complaint below.
    if (pairs.size() == 2 && pairs[1].x > 0 && pairs[1].y > 0) {
        const auto [center, radii] = std::pair(pairs[0], pairs[1]);
        if (kind.text == "circle") return Shape::Ellipse(center, radii);
        if (kind.text == "ring") return Shape::Ring(center, radii.x, stroke.width, stroke.arc.x, stroke.arc.y);
        if (kind.text == "star" && stroke.tips > 1) {
            return Shape::Star(center, radii.x, radii.y, stroke.tips, stroke.round);
        }
    }
    kind.Fail("is no shape, or has the wrong measures");
}

Color Multiplied(Color color) {
    return (color * color.a).WithAlpha(color.a);
}

// The colour of a stroke at a point, multiplied by its alpha.
Color InkAt(const Stroke& stroke, Rect bounds, Vec2 point) {
    const std::vector<Color>& stops = stroke.colors;
    if (stops.size() == 1) return Multiplied(stops[0]);
    // Measured in halves of the bounds, so that the edges lie at -1 and 1 whatever the shape's
    // proportions.
    const Vec2 offset = (point - bounds.Center()) * Vec2(2 / bounds.width, 2 / bounds.height);
    // As y grows downward, 180 degrees gives (0, 1), which runs down, and 90 gives (1, 0), which
    // runs right.
    const Vec2 way(std::sin(stroke.angle * RADIANS_PER_DEGREE), -std::cos(stroke.angle * RADIANS_PER_DEGREE));
    const float share =
        stroke.radial ? offset.Length() : (Dot(offset, way) / (std::abs(way.x) + std::abs(way.y)) + 1) / 2;
    const float place = std::clamp(share, 0.0f, 1.0f) * (stops.size() - 1);
    // With three colours, a share of 0.75 gives place 1.5: halfway from the second to the third.
    // At share 1 the place is 2, and the limit keeps the last pair, blended fully to its end.
    const size_t stop = std::min<size_t>(Truncate(place), stops.size() - 2);
    return Lerp(Multiplied(stops[stop]), Multiplied(stops[stop + 1]), place - stop);
}

// How much of a pixel a shape covers whose edge lies at a distance from the pixel's middle.
float Cover(float distance, float softness) {
    // The distance is negative inside. A hard edge fades over one pixel: 1 at -0.5, a half at 0
    // and nothing at 0.5. With softness 6 the fade runs from -3 to 3 and is eased at both ends.
    const float share = std::clamp(0.5f - distance / std::max(softness, 1.0f), 0.0f, 1.0f);
    return softness > 1 ? share * share * (3 - 2 * share) : share;
}

// A picture under way, in colours that are multiplied by their alpha.
class Easel {
public:
    Easel(int width, int height, Studio& studio)
        : m_width(width), m_height(height), m_inks(width * height, Color::Clear()), m_studio(studio) {}

    // The words name a part, perhaps its area, and what its names stand for.
    void DrawPart(std::span<const Word> words) {
        const Rect whole(0, 0, m_width, m_height);
        // A second word with a key is already a meaning for a name, not an area.
        const Rect area = words.size() > 1 && words[1].key.empty() ? ReadAs<Rect>(words[1]) : whole;
        Image image;
        try {
            // The image is as large as the whole picture, with the part fitted into its area, so
            // the loop below can pair pixels by index.
            image = m_studio.Draw(Studio::Fitted(words[0].text, area), whole, whole.Size(), ReadMeanings(words));
        } catch (const ContentError& mistake) {
            words[0].Fail(std::string("can't be drawn: ") + mistake.what());
        }
        for (size_t i = 0; i < m_inks.size(); ++i) {
            const Pixel pixel = image.Pixels()[i];
            const Color ink = Multiplied(Color::FromBytes(pixel.r, pixel.g, pixel.b, pixel.a));
            m_inks[i] = m_inks[i] * (1 - ink.a) + ink;
        }
    }

    void DrawShape(const OutlineLine& line) {
        const Rect whole(0, 0, m_width, m_height);
        const Stroke stroke = ReadStroke(std::span(line.words).subspan(1), m_studio);
        Shape shape = ShapeOf(line.words[0], stroke, whole);
        if (stroke.outline > 0) shape = shape.Outline(stroke.outline);

        // A soft edge reaches half its width beyond the shape. The margin is shared by both sides:
        // soft=6 adds 4 pixels to each, where the fade needs 3.
        const Vec2 margin = Vec2(1, 1) * (stroke.soft + 2);
        const Rect reach = Rect::Around(shape.bounds.Center(), shape.bounds.Size() + margin).Overlap(whole);
        for (int y = Truncate(reach.y); y < reach.y + reach.height && y < m_height; ++y) {
            for (int x = Truncate(reach.x); x < reach.x + reach.width && x < m_width; ++x) {
                const Vec2 point(x + 0.5f, y + 0.5f);
                const float cover = Cover(shape.distance(point), stroke.soft);
                if (cover == 0) continue;
                const Color ink = InkAt(stroke, shape.bounds, point) * cover;
                Color& there = m_inks[y * m_width + x];
                // A cut only fades what is there, by its own alpha, so a half transparent one
                // leaves half.
                there = there * (1 - ink.a) + (stroke.cut ? Color::Clear() : ink);
            }
        }
    }

    Image Finish() const {
        Image image(m_width, m_height);
        for (int y = 0; y < m_height; ++y) {
            for (int x = 0; x < m_width; ++x) {
                const Color own = m_inks[y * m_width + x];
                const Color hue = own.a > 0 ? own : SumAround(x, y);
                // Dividing by the summed alpha gives the mean hue, in which opaque neighbours
                // weigh more. The pixel keeps its own alpha, so a borrowed hue stays invisible.
                if (hue.a > 0) image.At(x, y) = ToPixel((hue * (1 / hue.a)).WithAlpha(own.a));
            }
        }
        return image;
    }

private:
    // A clear pixel takes the hue of its neighbours, or stretching would mix black into every edge.
    Color SumAround(int x, int y) const {
        Color sum = Color::Clear();
        for (int row = std::max(y - 1, 0); row <= std::min(y + 1, m_height - 1); ++row) {
            for (int column = std::max(x - 1, 0); column <= std::min(x + 1, m_width - 1); ++column) {
                sum = sum + m_inks[row * m_width + column];
            }
        }
        return sum;
    }

    int m_width;
    int m_height;
    std::vector<Color> m_inks;
    Studio& m_studio;
};

}  // namespace

Image Paint(const OutlineLine& picture, Studio& studio) {
    if (picture.words.size() < 2) picture.words[0].Fail("needs a size");
    const Vec2 size = ReadAs<Vec2>(picture.words[1]);
    // Checked before the easel allocates a colour for every pixel.
    if (!Rect::FromCorners({1, 1}, {Image::MAX_SIDE, Image::MAX_SIDE}).Contains(size)) {
        picture.words[1].Fail("is no size for a picture");
    }
    Easel easel(Truncate(size.x), Truncate(size.y), studio);
    const std::span<const Word> rest = std::span(picture.words).subspan(2);
    // A word with a key, such as a sprite's `border=`, names no drawing, and BorderOf reads it
    // from the same line.
    if (!rest.empty() && rest[0].key.empty()) easel.DrawPart(rest);
    for (const OutlineLine& line : picture.children) {
        // A lone "draw" falls to DrawShape, which refuses it as no shape.
        if (line.words[0].text == "draw" && line.words.size() > 1) {
            easel.DrawPart(std::span(line.words).subspan(1));
        } else {
            easel.DrawShape(line);
        }
    }
    return easel.Finish();
}
