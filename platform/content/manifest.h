// The list of all bundles, which the packer writes and the client reads.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "base/optional.h"
#include "base/record.h"

// One bundle under its key, such as "pnl/pnl_lobby.bndl", with the keys of all bundles that must be open for it.
struct RootDnaInfo {
    RECORD(RootDnaInfo);

    std::string FIELD(asset_name);
    // Every entry has them, if only an empty list.
    Optional<std::vector<std::string>> FIELD(m_l_dependency);
};

// The manifest. It lies beside the bundles, as JSON.
struct RootDna {
    static constexpr std::string_view FILE_NAME = "Android.dna";
    static constexpr std::string_view BUNDLE_EXTENSION = ".bndl";

    // The key of a bundle: its kind prefix, which is the text before the first "_", a slash and its file name.
    static std::string KeyOf(const std::string& bundle_name) {
        return bundle_name.substr(0, bundle_name.find('_')) + '/' + bundle_name + std::string(BUNDLE_EXTENSION);
    }

    RECORD(RootDna);

    std::vector<RootDnaInfo> FIELD(m_l_assets);
};
