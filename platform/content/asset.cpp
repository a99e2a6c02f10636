/*
 * Keeps the makers of all asset kinds and a list of the living assets, and counts the handles on
 * each asset. Decode makes an asset by its kind and has Read fill it. Once the last handle lets
 * go, or Release is called, the asset leaves the list, is marked gone and is handed to Discard.
 */
#include "platform/content/asset.h"

#include <algorithm>
#include <vector>

#include "base/log.h"
#include "base/registry.h"
#include "platform/content/outline.h"

namespace {

// Made on first use, because kinds register while static variables are initialized, in no fixed
// order across source files.
Registry<Asset* (*)()>& Kinds() {
    static Registry<Asset* (*)()> kinds;
    return kinds;
}

// Never destroyed: handles in static variables may outlive everything else.
std::vector<Asset*>& Living() {
    static auto& assets = *new std::vector<Asset*>;
    return assets;
}

}  // namespace

AssetRef<Asset> Asset::Decode(std::string_view kind, std::string name, std::string bytes, const Links& links) {
    try {
        const auto* make = Kinds().Find(kind);
        // The handle owns the asset from here on, so if Read throws, its destructor releases the
        // half-filled asset.
        const AssetRef<Asset> asset = make ? (*make)() : nullptr;
        if (!asset) throw ContentError("there is no such kind of asset");
        asset->m_name = name;
        asset->Read(std::move(bytes), links);
        return asset;
    } catch (const std::exception& error) {
        Log::Error("The {0} {1} can't be loaded: {2}", kind, name, error.what());
        return nullptr;
    }
}

AssetRef<Asset> Asset::FindLoaded(std::string_view name) {
    const auto found = std::ranges::find(Living(), name, &Asset::m_name);
    return found == Living().end() ? nullptr : *found;
}

// Release takes the asset off the list and may set off further releases, so the loop looks at the
// list afresh each time.
void Asset::ReleaseAll() {
    while (!Living().empty()) Living().back()->Release();
}

bool Asset::RegisterKind(std::string_view kind, Asset* (*make)()) {
    return Kinds().Add(kind, make);
}

void Asset::Release() {
    if (IsGone()) return;
    std::erase(Living(), this);
    // Comes before OnRelease, so that a Release called again from there returns at once.
    MarkGone();
    OnRelease();
    Discard(std::unique_ptr<Object>(this));
}

Asset::Asset() {
    Living().push_back(this);
}

Asset::~Asset() {
    // Only an asset whose constructor has failed comes here without having been released.
    if (!IsGone()) std::erase(Living(), this);
}

void Asset::Read(std::string, const Links&) {
    throw ContentError("this kind has no stored form");
}

void Asset::Hold(ObjectId id) {
    if (auto* asset = static_cast<Asset*>(WithId(id))) ++asset->m_holders;
}

void Asset::LetGo(ObjectId id) {
    auto* asset = static_cast<Asset*>(WithId(id));
    if (asset && --asset->m_holders == 0) asset->Release();
}
