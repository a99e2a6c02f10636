#include "content/checker/check_templates.h"

#include <fstream>
#include <map>
#include <regex>

#include "base/locale_ruler.h"
#include "base/log.h"
#include "core/caption.h"
#include "platform/content/bundle_file.h"
#include "platform/content/manifest.h"
#include "platform/content/template.h"
#include "platform/draw/atlas.h"
#include "platform/sound/sound_clip.h"
#include "platform/widgets/label.h"

namespace fs = std::filesystem;

namespace {

// Where an asset lies.
struct Stored {
    // Opens the bundle anew on each call, so the index holds only positions and no contents.
    std::string Bytes() const {
        std::ifstream stream(file, std::ios::binary);
        return BundleFile::ReadBytes(stream, entry);
    }

    fs::path file;
    BundleFile::Entry entry;
};

// "file:line" for a line of a stored template, from the comments that the packer has left in it.
std::string SourceOf(const std::string& name, std::string_view text, size_t line) {
    const std::vector<std::string_view> lines = Text::Split(text, '\n');
    const size_t comment = line >= 1 && line <= lines.size() ? lines[line - 1].rfind(" // ") : text.npos;
    if (!text.starts_with("// ") || comment == text.npos) return Text::Fill("{0}:{1}", name, line);
    return Text::Fill("{0}:{1}", lines[0].substr(3), lines[line - 1].substr(comment + 4));
}

class Checker {
public:
    explicit Checker(const fs::path& share) {
        for (const fs::path& file : fs::recursive_directory_iterator(share)) {
            if (file.extension() != RootDna::BUNDLE_EXTENSION) continue;
            std::ifstream stream(file, std::ios::binary);
            for (const BundleFile::Entry& entry : BundleFile::ReadIndex(stream)) {
                // The key drops the folders, because references are looked up by bare file name.
                // Of two entries with the same file name, the later one read stays.
                m_stored[fs::path(entry.name).filename()] = {file, entry};
            }
        }
    }

    std::vector<std::string> Check(fs::file_time_type since) {
        for (const auto& [name, stored] : m_stored) {
            // Only templates are filtered by age. The index keeps old bundles as well, since a new
            // template may refer to an asset in one of them.
            if (stored.entry.kind == Template::KIND && fs::last_write_time(stored.file) >= since) Check(name, stored);
        }
        return m_mistakes;
    }

private:
    void Check(const std::string& name, const Stored& stored) {
        const std::string text = stored.Bytes();
        // It has to outlive both the decoding and CheckCaptions below, whose errors reach
        // m_mistakes only through it.
        const Log::Listener listener([&](const Log::Entry& entry) {
            if (!Log::IsFailure(entry.kind)) return;
            static const std::regex WITH_LINE("line (\\d+): (.*)");
            std::smatch parts;
            const bool has_line = std::regex_search(entry.message, parts, WITH_LINE);
            m_mistakes.push_back(has_line ? SourceOf(name, text, std::stoul(parts[1])) + ": " + parts[2].str()
                                          : name + ": " + entry.message);
        });
        const Links links{.assets = [this](std::string_view needed) { return StandInFor(std::string(needed)); }};
        int line = 1;
        if (const auto read = Asset::Decode(Template::KIND, name, text, links).As<Template>()) {
            CheckCaptions(read->Root(), line);
        }
    }

    // The nodes stand in the text in tree order, one a line.
    static void CheckCaptions(const Node& node, int& line) {
        ++line;
        if (const Ref<Caption> caption = node.Get<Caption>()) {
            if (!Kiln::LocaleRuler::Shared().Get(caption->Sheet(), caption->Key())) {
                Log::Error("line {0}: there is no text {1} in {2}", line, caption->Key(), caption->Sheet());
            }
            if (!node.GetBelow<Label>()) Log::Error("line {0}: the Caption has no label", line);
        }
        for (const Node* child : node.Children()) CheckCaptions(*child, line);
    }

    // Only its kind counts here, so what is slow to read is left empty.
    AssetRef<Asset> StandInFor(const std::string& name) {
        // The empty entry goes in before anything is decoded, so assets that refer to each other
        // in a circle find it and the recursion ends. References into a std::map survive
        // insertions, so known stays valid while nested calls add entries. A name that no bundle
        // has stays empty.
        const auto [known, is_new] = m_assets.try_emplace(name);
        const auto stored = m_stored.find(name);
        if (!is_new || stored == m_stored.end()) return known->second;
        const std::string& kind = stored->second.entry.kind;
        if (kind == Atlas::KIND) return known->second = MakeAsset<Atlas>();
        if (kind == Font::KIND) return known->second = MakeAsset<Font>();
        if (kind == SoundClip::KIND) return known->second = MakeAsset<SoundClip>();
        // A nested template needs no reading here: Check decodes it in its own turn if its bundle
        // is recent enough.
        if (kind == Template::KIND) return known->second = MakeAsset<Template>();
        if (kind == Texture::KIND) return known->second = MakeAsset<Texture>();
        const Links links{.assets = [this](std::string_view needed) { return StandInFor(std::string(needed)); }};
        // Other kinds are really decoded, and their own references come back through this method.
        return known->second = Asset::Decode(kind, name, stored->second.Bytes(), links);
    }

    std::map<std::string, Stored> m_stored;
    std::map<std::string, AssetRef<Asset>> m_assets;
    std::vector<std::string> m_mistakes;
};

}  // namespace

std::vector<std::string> CheckTemplates(const fs::path& share, fs::file_time_type since) {
    // The caller gets the mistakes as a list, so the log's echo is off meanwhile and then set back
    // to what it was.
    const bool echoed = Log::SetEcho(false);
    std::vector<std::string> mistakes = Checker(share).Check(since);
    Log::SetEcho(echoed);
    return mistakes;
}
