/*
 * Builds a tree of nodes from an outline, one node for each line. ReadShape makes the nodes and
 * their components; ReadValues then walks the same lines again and sets the fields. Short words,
 * such as a size or a bare asset name, are first spelled out as name=value by Spell, with the
 * fields of the component last named. Both walks must agree on which words name components, as the
 * second finds them by counting.
 */
#include "platform/content/template.h"

#include <algorithm>

#include "base/text.h"
#include "platform/content/bundle.h"

REGISTER_ASSET(Template);

namespace {

bool IsBare(const Word& word) {
    // A plain word is never empty, since the parser reads an empty one as an enclosed value or
    // fails. The callers below can look at its first letter.
    return word.form == Word::Form::Plain && word.key.empty();
}

bool NamesComponent(const Word& word) {
    // A bare word with a capital letter is always taken for a class, so such a text has to be
    // quoted or given a key.
    return IsBare(word) && word.text[0] >= 'A' && word.text[0] <= 'Z';
}

bool IsSize(const Word& word) {
    return IsBare(word) && word.text[0] >= '0' && word.text[0] <= '9';
}

// The long form of a short word, or of a part of it.
Word Spelled(Word word, std::string_view key, std::string_view text, Word::Form form = Word::Form::Plain) {
    // The rest of the copy stays as it was, above all the line number, so that errors point to the
    // word as it was written.
    word.form = form;
    word.key = key;
    word.text = text;
    return word;
}

std::vector<Word> SpellSize(const Word& word, const AuthoredFields& fields) {
    const std::vector<std::string_view> sides = Text::Split(word.text, 'x');
    if (sides.size() != 2) word.Fail("is no size such as 200x80");
    // 200x80 becomes size=200x80 for a component without a width field, and otherwise width=200
    // and height=80.
    if (!FindField(fields, "width")) return {Spelled(word, "size", word.text)};
    return {Spelled(word, "width", sides[0]), Spelled(word, "height", sides[1])};
}

std::vector<Word> SpellAsset(const Word& word, const AuthoredFields& fields, const Links& links) {
    std::vector<Word> words;
    if (const AssetRef<Asset> asset = links.FindAsset(word, TagOf<Asset>())) {
        // The first field whose type takes this kind of asset gets it, so the order of a class's
        // fields matters.
        const auto holder =
            std::ranges::find_if(fields, [&](const AuthoredField& field) { return asset->Is(field.type->asset_kind); });
        if (holder == fields.end()) word.Fail(Text::Fill("is a {0}, which does not fit here", asset->Kind()));
        words.push_back(Spelled(word, holder->name, word.text, Word::Form::AssetName));
    }
    // $atlas:button sets the asset's field and also sprite=button. The second part is spelled even
    // when the asset wasn't found.
    const size_t colon = word.text.find(':');
    if (colon != word.text.npos) words.push_back(Spelled(word, "sprite", word.text.substr(colon + 1)));
    return words;
}

// The fields that one word sets, each as `name=value`.
std::vector<Word> Spell(const Word& word, const AuthoredFields& fields, const Links& links) {
    if (IsSize(word)) return SpellSize(word, fields);
    if (word.key.empty() && word.form == Word::Form::Quoted) return {Spelled(word, "text", word.text, word.form)};
    if (word.key.empty() && word.form == Word::Form::AssetName) return SpellAsset(word, fields, links);
    return {word};
}

}  // namespace

// Builds a tree from an outline in two passes, so that a field can refer to a node further down.
class Template::Reader {
public:
    static void ReadShape(const OutlineLine& line, Node& node) {
        const Word& name = line.words.front();
        if (!name.key.empty()) name.Fail("is no name for a node");
        ReadWord(name, node.m_name);
        for (const Word& word : std::span(line.words).subspan(1)) {
            if (NamesComponent(word)) AddComponent(word, node);
        }
        for (const OutlineLine& child_line : line.children) {
            Node& child = *new Node("");
            // Linked before its own line is read, so that the child already hangs from the root if
            // a later word fails.
            child.Link(node);
            ReadShape(child_line, child);
        }
    }

    static void ReadValues(const OutlineLine& line, Node& node, Links& links) {
        // The children point this at themselves, so a node's own words must all be read before
        // them.
        links.node = &node;
        size_t count = 0;
        AuthoredFields fields;
        for (const Word& word : std::span(line.words).subspan(1)) {
            if (NamesComponent(word)) {
                // The nth component word of the line belongs to the nth component, because
                // ReadShape added them in this order by the same test.
                Component& component = *node.m_components[count++];
                fields = component.GetClass().fields(component);
            } else if (count > 0 && IsBare(word) && word.text == "disabled") {
                node.m_components[count - 1]->m_enabled = false;
            } else if (FindField(fields, word.key.empty() ? word.text : word.key) || !ReadOwnWord(word, node)) {
                ReadFields(Spell(word, fields, links), fields, links);
            }
        }
        for (size_t i = 0; i < line.children.size(); ++i) {
            // The parent's layer is final by now, and the child's own layer word, read next, can
            // still replace it.
            node.m_children[i]->m_layer = node.m_layer;
            ReadValues(line.children[i], *node.m_children[i], links);
        }
    }

private:
    static void AddComponent(const Word& word, Node& node) {
        const ComponentClass* found = ComponentClass::Find(word.text);
        // A class without a make function is refused like an unknown one.
        if (!found || !found->make) word.Fail("is no component class");
        node.Hold(*found->make().release());
    }

    // False for a word that is not the node's own.
    static bool ReadOwnWord(const Word& word, Node& node) {
        if (IsBare(word) && word.text.starts_with('@')) {
            // @3,4 is read as 3,4 without a key.
            ReadWord(Spelled(word, "", word.text.substr(1)), node.m_position);
        } else if (IsBare(word) && word.text == "hidden") {
            node.m_active_self = false;
        } else if (word.key == "scale") {
            ReadWord(word, node.m_scale);
        } else if (word.key == "turn") {
            ReadWord(word, node.m_rotation);
        } else if (word.key == "layer") {
            node.m_layer = ReadLayer(word);
        } else {
            return false;
        }
        return true;
    }
};

AssetRef<Template> Template::FromText(std::string text, std::string name) {
    // The text belongs to no bundle, so its references go straight to FindAnywhere.
    return Decode(KIND, std::move(name), std::move(text), {.assets = Bundle::FindAnywhere}).As<Template>();
}

Template::~Template() {
    // The root is none if reading failed before it was made.
    if (m_root) m_root->Destroy();
}

void Template::Read(std::string bytes, const Links& links) {
    const std::vector<OutlineLine> lines = ParseOutline(bytes);
    if (lines.empty()) throw ContentError("it has no node");
    if (lines.size() > 1) lines[1].words.front().Fail("is a second root");
    // Stored before anything is read into it, so that the destructor finds the tree even when a
    // word raises an error.
    m_root = new Node("");
    Reader::ReadShape(lines.front(), *m_root);
    // ReadValues changes links.node as it goes, so it works on a copy.
    Links own_links = links;
    Reader::ReadValues(lines.front(), *m_root, own_links);
}
