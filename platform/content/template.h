// Templates: stored node trees. One is written as an outline with one node a line, children indented:
//
//     pnl_notice  Panel depth=10
//       back      Sprite 900x500 $atl_common:window color=#203040
//       caption   Label 800x80 @0,180 $fnt_main "Notice"
//       btn_ok    Sprite 240x90 @0,-160 $atl_common:button
//                 + Button target=btn_ok
//       badge     hidden scale=1.5
//
// A line opens with the node's name. Each word with a capital adds a component, and the words after it set its fields:
//
//     name=value       any field; see outline.h and authored.h for the values
//     name             sets a flag; `disabled` switches the component off
//     900x500          the fields `width` and `height`, or else `size`
//     "text"           the field `text`
//     $asset           the first field that can hold this asset
//     $atlas:sprite    the same, and the field `sprite`
//
// These words are the node's own, unless the component before them has a field of that name:
//
//     @x,y  @x,y,z     the local position
//     scale=  turn=    the local scale and rotation
//     layer=           a name or a number; children inherit it
//     hidden           the own flag is off
//
// A reference to a node or component is written as a node's name, and means the nearest node of that name: below the
// referring node, else below its parent, and so on. A path with slashes may follow; "." is the node itself.
#pragma once

#include <string>
#include <string_view>

#include "platform/content/asset.h"
#include "platform/scene/node.h"

// A tree that stands in no scene and never wakes. Its instances are copies, and outlive it.
class Template : public Asset {
public:
    ASSET(Template, Asset, "template");

    // Reads a template from text. Its assets come from the open bundles and the built-in resources.
    static AssetRef<Template> FromText(std::string text, std::string name = "text");
    ~Template() override;

    const Node& Root() const { return *m_root; }
    // Makes an instance under a parent, or at the top of the scene. With `active` off nothing in it wakes.
    Ref<Node> Instantiate(Node* parent = nullptr, bool active = true) const { return m_root->Copy(parent, active); }

private:
    class Reader;

    void Read(std::string bytes, const Links& links) override;

    Ref<Node> m_root;
};
