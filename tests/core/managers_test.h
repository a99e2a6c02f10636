// The fixture for tests of what loads from bundles.
#pragma once

#include <gmock/gmock.h>

#include "base/files.h"
#include "base/record_json.h"
#include "core/assets/asset_mgr.h"
#include "core/assets/pool_mgr.h"
#include "platform/content/manifest.h"
#include "tests/support/platform_test.h"

// The asset manager and the pools, on a data folder that the test fills.
class ManagersTest : public PlatformTest {
protected:
    ManagersTest() { assets->Open(); }

    void Write(const std::string& file_name, std::string_view bytes) const {
        ASSERT_FALSE(Files::Write(data / file_name, bytes));
    }
    // Writes a bundle that the manifest does not know.
    void WriteBundle(const std::string& name, const std::vector<BundleFile::Item>& items) const {
        Write(name + ".bndl", BundleFile::Write(items));
    }
    // Adds an entry to the manifest.
    void List(const std::string& name, const std::vector<std::string>& needs = {}) {
        RootDnaInfo& info = manifest.m_l_assets.emplace_back();
        info.asset_name = RootDna::KeyOf(name);
        std::vector<std::string>& keys = info.m_l_dependency.emplace();
        for (const std::string& needed : needs) keys.push_back(RootDna::KeyOf(needed));
        Write("Android.dna", ToJson(manifest));
    }
    // Gives an asset a bundle of its own.
    void Publish(const std::string& name, const std::string& kind, const std::string& bytes,
                 const std::vector<std::string>& needs = {}) {
        WriteBundle(name, {{name, kind, bytes}});
        List(name, needs);
    }
    void PublishTemplate(const std::string& name, const std::string& words = "") {
        Publish(name, "template", "root " + words);
    }

    // A WAV file of silence.
    static std::string Silence(float seconds) {
        const auto number = [](uint32_t value) { return std::string(reinterpret_cast<const char*>(&value), 4); };
        const uint32_t rate = 8000, size = std::lround(seconds * rate) * 2;
        return "RIFF" + number(36 + size) + "WAVEfmt " + number(16) + number(0x10001) + number(rate) +
               number(2 * rate) + number(0x100002) + "data" + number(size) + std::string(size, '\0');
    }

    // The pool's own children of a name, shown or hidden.
    int CountBelowPool(std::string_view name, bool shown) const {
        return std::ranges::count_if(pools->GetNode().Children(), [&](const Node* child) {
            return child->Name() == name && child->IsActive() == shown;
        });
    }
    int Shown(std::string_view name) const { return CountBelowPool(name, true); }
    int Idle(std::string_view name) const { return CountBelowPool(name, false); }

    Ref<Kiln::AssetMgr> assets = Node::Create("AssetMgr")->Add<Kiln::AssetMgr>();
    Ref<Kiln::PoolMgr> pools = Node::Create("PoolMgr")->Add<Kiln::PoolMgr>();
    RootDna manifest;
};
