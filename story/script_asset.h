// The assets that hold the scripts of all stories, all manuals and all tutorials.
#pragma once

#include <string_view>

#include "base/log.h"
#include "base/record_graph.h"
#include "core/assets/asset_mgr.h"
#include "platform/content/text_asset.h"

// Gives what a function reads from such an asset, and lets go of it; none for a missing one.
template <class Read>
std::invoke_result_t<Read, std::string_view> ReadTextAsset(std::string_view asset_name, Read read) {
    const AssetRef<TextAsset> asset = Kiln::AssetMgr::inst()->GetAsset(asset_name, asset_name).As<TextAsset>();
    if (!asset) return std::nullopt;
    auto value = read(asset->Contents());
    asset->Release();
    return value;
}

// The rows of one that pass a test. A missing or damaged one has no rows.
template <class File, class Test>
auto LoadScriptRows(std::string_view asset_name, Test wanted) {
    std::optional<File> file = ReadTextAsset(asset_name, [](std::string_view text) { return FromGraph<File>(text); });
    if (!file) {
        Log::Error("Can't Load Local GameData");
        file.emplace();
    }
    std::erase_if(file->m_rows, [&](const auto& row) { return !wanted(row); });
    return std::move(file->m_rows);
}
