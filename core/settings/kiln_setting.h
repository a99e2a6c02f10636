// The framework's settings.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "base/record.h"

namespace Kiln {

// How the assets of one kind are stored.
struct BundleProcess {
    RECORD(BundleProcess);

    // The text before the first "_" of their names.
    std::string FIELD(m_asset_prefix);
    // They are loose files in the data folder.
    bool FIELD(m_b_not_zip_in_assetbundle);
    // Their bundles go by file name and need no entry in the manifest.
    bool FIELD(m_b_use_singly);
};

// The built-in record "KilnSetting". The client reads it and never changes it. It ships with every copy of the
// application, so whatever holds a password belongs in BuildSetting instead.
struct KilnSetting {
    RECORD(KilnSetting);

    // The settings, loaded on first use. Missing ones are logged and give none.
    static KilnSetting* inst();

    // The rule for a kind of asset. A kind without one lies in plain bundles, which the manifest lists.
    const BundleProcess& RuleFor(std::string_view kind) const;

    std::vector<BundleProcess> FIELD(m_l_bundle_process);
    // Where reports of exceptions go, and those of everything else. Empty means nowhere.
    std::string FIELD(m_exception_webhook, SECRET);
    std::string FIELD(m_error_webhook, SECRET);
};

}  // namespace Kiln
