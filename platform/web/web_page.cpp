/*
 * Lays out HTML with litehtml as a column of fixed width and draws it into a MeshBuilder. The
 * library calls back into the document: while it reads the page it asks for fonts and names the
 * pictures, which are listed without textures. Each texture that comes later causes a new layout,
 * as it changes heights and places. For drawing, a Sheet travels through the library as a plain
 * handle, and the drawing callbacks turn it back to place their quads. References are made
 * absolute against the page's address before they are stored or compared.
 */
#include "platform/web/web_page.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include <litehtml/litehtml.h>
#include <litehtml/url.h>

#include "base/numbers.h"
#include "base/text.h"
#include "platform/widgets/glyph_painter.h"
#include "platform/widgets/row_breaks.h"
#include "platform/widgets/text_layout.h"

using litehtml::uint_ptr;

namespace {

constexpr int DEFAULT_FONT_SIZE = 28;
// CSS counts 400 as normal and 700 as bold. There is one bold style here, so 500 is drawn plain
// and 600 bold.
constexpr int FIRST_BOLD_WEIGHT = 600;
// How far above and below its point a finger still finds a link.
constexpr int FINGER = 24;
// In characters. A longer word, such as an address, may break after so many.
constexpr int LONGEST_WORD = 24;

// What is kept of a font that the page asks for. Family and slant are dropped, since the whole
// page is set in one font.
struct Face {
    int size = 0;
    bool bold = false;
    bool is_underlined = false;
};

struct Picture {
    // Absolute, and the key by which layout, drawing and SetPicture find this entry.
    std::string address;
    // None before it has come.
    AssetRef<Texture> texture;
};

// Whether a character is never seen, but only tells where a row may break or how its neighbours go together.
bool IsUnseen(char32_t code) {
    return code == 0xAD || (code >= 0x200B && code <= 0x200F) || (code >= 0x2028 && code <= 0x202E) || code == 0x2060 ||
           (code >= 0xFE00 && code <= 0xFE0F) || code == 0xFEFF;
}

// What the library draws on.
struct Sheet {
    MeshBuilder& builder;
    Vec2 corner;
    float alpha = 1;
    bool is_zooming = false;

    // Turns the y axis round, as the page counts downward and the node upward. With the corner at
    // (10, 100), an area at x 5 and y 20 that is 30 wide and 40 high ends at 60 on the page, and
    // so becomes a rectangle from (15, 40) of the same size.
    Rect Place(const litehtml::position& area) const {
        return Rect(corner.x + area.x, corner.y - area.bottom(), area.width, area.height);
    }
    Color Tint(litehtml::web_color color) const {
        return Color::FromBytes(color.red, color.green, color.blue, color.alpha) * Color(1, 1, 1, alpha);
    }
    // Boxes without a background come with a transparent colour, so this check keeps them from
    // adding quads that nobody sees.
    void Fill(const litehtml::position& area, litehtml::web_color color) const {
        if (color.alpha > 0 && area.width > 0 && area.height > 0)
            builder.Add(QuadOf(Place(area), {}, Tint(color)), nullptr);
    }
};

// The handle is the address of the Sheet that Document::Draw holds, so it is valid only while that
// call runs.
Sheet& SheetOf(uint_ptr handle) {
    return *reinterpret_cast<Sheet*>(handle);
}

}  // namespace

// Answers what the library asks while it reads, measures and draws.
class WebPage::Document final : litehtml::document_container {
public:
    Document(const std::string& html, const std::string& address, AssetRef<Font> font, const std::string& style,
             int width)
        : m_address(address), m_font(font), m_width(width) {
        // The style sheet has to be in the context before the page is read, since styles are
        // applied while the document is created. That step already calls create_font and
        // load_image on this object, so the members they use must be set by then.
        m_context.load_master_stylesheet(style.c_str());
        m_html = litehtml::document::createFromUTF8(html.c_str(), this, &m_context);
        LayOut();
    }

    void LayOut() { m_html->render(m_width); }
    int Height() const { return m_html->height(); }
    const std::vector<Picture>& Pictures() const { return m_pictures; }

    // The address must be one that Pictures() lists, exactly as written there, for the entry found
    // is used at once.
    void SetPicture(const std::string& address, AssetRef<Texture> texture) {
        std::ranges::find(m_pictures, address, &Picture::address)->texture = texture;
        LayOut();
    }

    // The selector is put together from parts instead of being read from CSS text, so an id with
    // dots or quotes needs no escaping. If several elements share the id, the first one counts.
    int PlaceOf(const std::string& id) const {
        litehtml::css_attribute_selector has_id;
        has_id.attribute = "id";
        has_id.val = id;
        has_id.condition = litehtml::select_equal;
        litehtml::css_selector selector(nullptr, "");
        selector.m_right.m_attrs = {has_id};
        const litehtml::element::ptr element = m_html->root()->select_one(selector);
        return element ? element->get_placement().y : 0;
    }

    // Plays a whole tap to the library. Moving over the point picks the element, the release makes
    // litehtml call on_anchor_click if a link is there, and that fills m_link. Leaving at the end
    // takes back the hover state. Both pairs of coordinates are the same, because the library
    // knows nothing of scrolling.
    std::string LinkAt(int x, int y) {
        m_link.clear();
        litehtml::position::vector redrawn;
        m_html->on_mouse_over(x, y, x, y, redrawn);
        m_html->on_lbutton_down(x, y, x, y, redrawn);
        m_html->on_lbutton_up(x, y, x, y, redrawn);
        m_html->on_mouse_leave(redrawn);
        return std::exchange(m_link, {});
    }

    void Draw(Sheet sheet, int top, int bottom) {
        // The library passes over elements that don't meet this part. One that crosses its edge is
        // drawn whole, as nothing here cuts quads.
        const litehtml::position part(0, top, m_width, bottom - top);
        m_html->draw(reinterpret_cast<uint_ptr>(&sheet), 0, 0, &part);
    }

private:
    // On a page at /a/b.html, the reference c.png becomes /a/c.png on the same host.
    std::string Absolute(const std::string& reference) const {
        return litehtml::resolve(litehtml::url(m_address), litehtml::url(reference)).string();
    }

    // Handle 1 is m_faces[0]; create_font never gives out 0.
    const Face& FaceOf(uint_ptr handle) const { return m_faces[handle - 1]; }

    // Both text_width and draw_text go through here, so the glyphs fit the width that the layout
    // kept for them.
    TextLayout LayOut(const char* text, const Face& face) const {
        return TextLayout(Markup::ReadPlain(text), *m_font, {.size = static_cast<float>(face.size), .bold = face.bold});
    }

    uint_ptr create_font(const char*, int size, int weight, litehtml::font_style, unsigned decoration,
                         litehtml::font_metrics* metrics) override {
        metrics->height = RoundHalfEven(size * TextLayout::ROW_HEIGHT);
        // The base line lies BASE_LINE_DROP times the size below the middle of a row, just as
        // draw_text places it. What remains of the lower half is the descent. The ascent is then
        // taken as the rest, so that rounding can't make the two differ from the height.
        metrics->descent = RoundHalfEven(size * (TextLayout::ROW_HEIGHT / 2 - TextLayout::BASE_LINE_DROP));
        metrics->ascent = metrics->height - metrics->descent;
        metrics->x_height = size / 2;
        m_faces.push_back({size, weight >= FIRST_BOLD_WEIGHT, (decoration & litehtml::font_decoration_underline) != 0});
        return m_faces.size();
    }
    // Faces stay as long as the document, since removing one would shift the places that other
    // handles stand for.
    void delete_font(uint_ptr) override {}

    int text_width(const char* text, uint_ptr font) override {
        // The library counts in whole units. Rounding down would let a word run into what follows
        // it.
        return static_cast<int>(std::ceil(LayOut(text, FaceOf(font)).Width()));
    }

    void draw_text(uint_ptr handle, const char* text, uint_ptr font, litehtml::web_color color,
                   const litehtml::position& area) override {
        const Sheet& sheet = SheetOf(handle);
        const Face& face = FaceOf(font);
        GlyphPainter glyphs(*m_font, face.bold, face.size, sheet.builder, sheet.is_zooming);
        const Rect place = sheet.Place(area);
        const Vec2 pen(place.x, place.Center().y - face.size * TextLayout::BASE_LINE_DROP);
        const TextLayout layout = LayOut(text, face);
        // One row is enough: split_text leaves no blanks or line breaks inside a word, and the
        // layout is given no width to break at.
        for (const PlacedCharacter& placed : layout.Rows().front().characters) {
            glyphs.Add(placed.character.code, pen + Vec2(placed.x, 0), 0, sheet.Tint(color));
        }
        // In a box that ends at 40, the line covers 37 to 39, which leaves one unit free below it.
        if (face.is_underlined) sheet.Fill({area.x, area.bottom() - 3, area.width, 2}, color);
    }

    // Numbers come as texts; what is left are lists' other marks, which are all a small diamond here.
    void draw_list_marker(uint_ptr handle, const litehtml::list_marker& marker) override {
        const Sheet& sheet = SheetOf(handle);
        // Only the middle of the marker's box is used; the diamond is 14 units across at any font
        // size.
        const Rect area = Rect::Around(sheet.Place(marker.pos).Center(), Vec2(14, 14));
        const Color color = sheet.Tint(marker.color);
        const auto corner = [&](Vec2 point) { return Corner{Vec3(point, 0), {}, color}; };
        sheet.builder.Add({corner({area.Center().x, area.Bottom()}), corner({area.Right(), area.Center().y}),
                           corner({area.Center().x, area.Top()}), corner({area.Left(), area.Center().y})},
                          nullptr);
    }

    // Resolves the source just as load_image does, so that both arrive at the same key. The result
    // is none for an unlisted picture as well as for one that is still on its way.
    AssetRef<Texture> TextureOf(const std::string& source) const {
        const auto picture = std::ranges::find(m_pictures, Absolute(source), &Picture::address);
        return picture == m_pictures.end() ? AssetRef<Texture>() : picture->texture;
    }

    void load_image(const char* source, const char*, bool) override {
        const std::string address = Absolute(source);
        const bool is_new = std::ranges::find(m_pictures, address, &Picture::address) == m_pictures.end();
        if (is_new) m_pictures.push_back({address, {}});
    }

    void get_image_size(const char* source, const char*, litehtml::size& size) override {
        const AssetRef<Texture> texture = TextureOf(source);
        // The size stays as the library passed it until the texture is there; SetPicture then has
        // the page laid out anew.
        if (!texture) return;
        size.width = texture->Width();
        size.height = texture->Height();
    }

    // The library draws img elements through this too, as a background with an image.
    void draw_background(uint_ptr handle, const litehtml::background_paint& background) override {
        const Sheet& sheet = SheetOf(handle);
        sheet.Fill(background.clip_box, background.color);
        if (background.image.empty()) return;
        const AssetRef<Texture> texture = TextureOf(background.image);
        // The picture is stretched over the whole box; how a style would repeat or position it is
        // not read. White keeps its own colours, and only the alpha of the page is applied.
        const Quad quad = QuadOf(sheet.Place(background.clip_box), {0, 0, 1, 1}, Color(1, 1, 1, sheet.alpha));
        if (texture) sheet.builder.Add(quad, texture);
    }

    void draw_borders(uint_ptr handle, const litehtml::borders& borders, const litehtml::position& area,
                      bool) override {
        // The names bind by the order of the members in litehtml::borders, not by name. The radius
        // is not used, so corners are square.
        const auto& [left, top, right, bottom, radius] = borders;
        const Sheet& sheet = SheetOf(handle);
        const auto fill = [&](const litehtml::border& border, const litehtml::position& part) {
            // The styles none and hidden come first in the enumeration. Those after them, dotted
            // and double included, are drawn as solid bars.
            if (border.style > litehtml::border_style_hidden) sheet.Fill(part, border.color);
        };
        fill(top, {area.x, area.y, area.width, top.width});
        fill(bottom, {area.x, area.bottom() - bottom.width, area.width, bottom.width});
        fill(left, {area.x, area.y, left.width, area.height});
        fill(right, {area.right() - right.width, area.y, right.width, area.height});
    }

    // Only notes the link for LinkAt, which is still waiting for the release to return; nothing is
    // opened here.
    void on_anchor_click(const char* reference, const litehtml::element::ptr&) override {
        m_link = Absolute(reference);
    }

    // Rows break where they do in labels.
    void split_text(const char* text, const std::function<void(const char*)>& on_word,
                    const std::function<void(const char*)>& on_space) override {
        std::string word;
        int length = 0;
        const auto end_word = [&] {
            // The length is 0 at the start and between two blanks, where there is no word to hand
            // over. The old text lives until on_word returns, while the next word already starts
            // empty.
            if (length > 0) on_word(std::exchange(word, {}).c_str());
            length = 0;
        };
        char32_t before = 0;
        for (std::string_view rest = text; !rest.empty();) {
            const char32_t character = Text::TakeCharacter(rest);
            // Only ASCII blanks count, so a no-break space is handled like a letter and does not
            // become an ordinary space.
            const bool is_blank = character < 0x80 && Text::IsSpace(character);
            if (is_blank || IsUnseen(character)) {
                end_word();
                if (is_blank) on_space(" ");
                continue;
            }
            // The length counts characters, not bytes: 60 letters without a place to break go out
            // as 24, 24 and 12. After a blank, `before` still holds the end of the last word, so
            // it is looked at only inside a word.
            if (length == LONGEST_WORD || (length > 0 && MayBreakBetween(before, character))) end_word();
            Text::AppendCharacter(word, character);
            ++length;
            before = character;
        }
        end_word();
    }

    // CSS has 96 pixels to 72 points, so 12 points give 16; 10 points give 13, as the fraction is
    // dropped.
    int pt_to_px(int points) const override { return points * 4 / 3; }
    int get_default_font_size() const override { return DEFAULT_FONT_SIZE; }
    const char* get_default_font_name() const override { return ""; }
    // The column grows with its content and has no window height, so the width serves for that
    // too.
    void get_client_rect(litehtml::position& area) const override { area = {0, 0, m_width, m_width}; }
    void get_media_features(litehtml::media_features& media) const override {
        media.type = litehtml::media_type_screen;
    }

    void set_caption(const char*) override {}
    // References are resolved against m_address, whatever base the page names.
    void set_base_url(const char*) override {}
    void link(const std::shared_ptr<litehtml::document>&, const litehtml::element::ptr&) override {}
    void set_cursor(const char*) override {}
    void transform_text(std::string&, litehtml::text_transform) override {}
    void import_css(std::string&, const std::string&, std::string&) override {}
    void set_clip(const litehtml::position&, const litehtml::border_radiuses&, bool, bool) override {}
    void del_clip() override {}
    void get_language(std::string&, std::string&) const override {}
    std::shared_ptr<litehtml::element> create_element(const char*, const litehtml::string_map&,
                                                      const std::shared_ptr<litehtml::document>&) override {
        // Null leaves it to the library to make its own element for the tag.
        return nullptr;
    }

    std::string m_address;
    AssetRef<Font> m_font;
    int m_width;
    // A handle of the library is a place in this list, counted from 1.
    std::vector<Face> m_faces;
    std::vector<Picture> m_pictures;
    // Filled by on_anchor_click during LinkAt and emptied again before that returns.
    std::string m_link;
    litehtml::context m_context;
    // Goes first, since it still asks the others.
    litehtml::document::ptr m_html;
};

WebPage::WebPage(const std::string& plain_html, const std::string& address, AssetRef<Font> font,
                 const std::string& style, int width)
    : m_document(std::make_unique<Document>(plain_html, address, font, style, width)) {}

// It stands here because Document is incomplete in the header, where the unique_ptr could not
// delete it.
WebPage::~WebPage() = default;

int WebPage::Height() const {
    return m_document->Height();
}

std::vector<std::string> WebPage::PictureAddresses() const {
    std::vector<std::string> addresses;
    for (const Picture& picture : m_document->Pictures()) addresses.push_back(picture.address);
    return addresses;
}

void WebPage::SetPicture(const std::string& address, AssetRef<Texture> picture) {
    m_document->SetPicture(address, picture);
}

std::string WebPage::LinkAt(Vec2 point) const {
    // The point itself goes first, so a direct hit wins over a near one. For a tap at height 100
    // the order is 100, 76 and 124.
    for (const int reach : {0, -FINGER, FINGER}) {
        const std::string link = m_document->LinkAt(Truncate(point.x), Truncate(point.y) + reach);
        if (!link.empty()) return link;
    }
    return {};
}

int WebPage::PlaceOf(const std::string& id) const {
    return m_document->PlaceOf(id);
}

void WebPage::Draw(MeshBuilder& builder, Vec2 corner, int top, int bottom, float alpha, bool is_zooming) const {
    m_document->Draw({builder, corner, alpha, is_zooming}, top, bottom);
}
