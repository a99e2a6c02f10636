// The assets that hold the rows of all stories and of all manuals.
#pragma once

#include <string_view>

#include "base/log.h"
#include "base/record_graph.h"
#include "core/assets/asset_mgr.h"
#include "platform/content/text_asset.h"

// Reads such an asset, lets go of it, and gives the rows that pass a test. A missing or damaged one has no rows.
template <class File, class Test>
auto LoadScriptRows(std::string_view asset_name, Test wanted) {
    File file;
    if (const AssetRef<TextAsset> asset =
            Kiln::AssetMgr::inst()->GetAsset(asset_name, asset_name).template As<TextAsset>()) {
        file = FromGraph<File>(asset->Contents()).value_or(File());
        asset->Release();
    } else {
        Log::Error("Can't Load Local GameData");
    }
    std::erase_if(file.m_rows, [&](const auto& row) { return !wanted(row); });
    return std::move(file.m_rows);
}
