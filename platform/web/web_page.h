// Pages that are laid out and drawn.
#pragma once

#include <memory>
#include <string>

#include "platform/draw/mesh_builder.h"
#include "platform/widgets/font.h"

// A page as a column of a fixed width. Points count in units from its top left corner, with y downward; addresses are
// absolute.
class WebPage {
public:
    // What `style`, a style sheet, says for the tags and classes that PlainHtml keeps is all that shapes it.
    WebPage(const std::string& plain_html, const std::string& address, AssetRef<Font> font, const std::string& style,
            int width);
    WebPage(const WebPage&) = delete;
    WebPage& operator=(const WebPage&) = delete;
    ~WebPage();

    int Height() const;
    // The pictures that it wants, each once.
    std::vector<std::string> PictureAddresses() const;
    // Makes room for a picture and shows it.
    void SetPicture(const std::string& address, AssetRef<Texture> picture);
    // Where the link below a finger at a point leads; empty beside all links.
    std::string LinkAt(Vec2 point) const;
    // How far down the element with an id begins; 0 without one.
    int PlaceOf(const std::string& id) const;

    // Adds what lies between two heights. `corner` is the place of its top left corner in the node's space.
    void Draw(MeshBuilder& builder, Vec2 corner, int top, int bottom, float alpha, bool is_zooming) const;

private:
    class Document;

    std::unique_ptr<Document> m_document;
};
