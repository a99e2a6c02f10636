// Loading from bundles, loose files and the built-in resources.
#include "core/settings/kiln_setting.h"
#include "platform/sound/sound_clip.h"
#include "tests/core/managers_test.h"

namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::StartsWith;

// Each test runs with loads at once and with loads over frames.
class Assets : public ManagersTest, public testing::WithParamInterface<bool> {
protected:
    // Both panels name atl_shared as their dependency, so a test can watch one shared bundle
    // through the loads and unloads of two assets.
    Assets() {
        Publish("atl_shared", "text", "picture");
        Publish("pnl_a", "text", "a", {"atl_shared"});
        Publish("pnl_b", "text", "b", {"atl_shared"});
    }

    // Without a bundle name the asset's own name serves for both. In the second mode the answer
    // must arrive exactly once within ten frames; at(0) throws if none came. The callback writes
    // into a local list, so a load that takes longer needs more steps here.
    AssetRef<Asset> Load(const std::string& name, const std::string& bundle = {}) {
        if (!GetParam()) return assets->GetAsset(name, bundle.empty() ? name : bundle);
        std::vector<AssetRef<Asset>> answers;
        assets->GetAssetAsync(name, bundle.empty() ? name : bundle, [&](auto asset) { answers.push_back(asset); });
        Step(10);
        EXPECT_EQ(answers.size(), 1u) << name;
        return answers.at(0);
    }

    // Only an open bundle can answer for an asset that nobody holds.
    static bool IsOpen(std::string_view name) { return static_cast<bool>(Bundle::FindAnywhere(name)); }
    // Deletes the file but leaves its manifest entry, which makes a bundle that is listed yet
    // missing.
    void Remove(const std::string& name) { std::filesystem::remove(data / (name + ".bndl")); }
};

// Bool() yields false and true, so each TEST_P below runs twice and has to hold in both modes.
INSTANTIATE_TEST_SUITE_P(AtOnceAndOverFrames, Assets, testing::Bool());

TEST_P(Assets, SomeKindsCloseAtOnceAndOthersStayOpen) {
    for (const std::string name : {"dat_x", "wdgt_x", "eff_x", "stage_x", "ruleless_x"}) Publish(name, "text", "");
    for (const std::string name : {"dat_x", "pnl_a", "wdgt_x", "eff_x", "stage_x", "ruleless_x"}) {
        // The upper-case bundle name must lead to the same bundle as the lower-case one used for
        // the second load.
        const AssetRef<Asset> held = Load(name, Text::Upper(name));
        EXPECT_TRUE(held) << name;
        Remove(name);
        // With the file gone, a second load can succeed only from a bundle that is still open. For
        // the kinds that close at once it comes back empty, which differs from held.
        EXPECT_EQ(Load(name) == held, name == "stage_x" || name == "ruleless_x") << name;
    }

    const AssetRef<Asset> kept = Load("stage_x"), dropped = Load("ruleless_x");
    // With false the bundle closes but the loaded asset lives on; with true the asset is destroyed
    // as well, even though dropped still refers to it.
    assets->UnLoadMainAssetBundle("stage_x", false);
    assets->UnLoadMainAssetBundle("ruleless_x", true);
    EXPECT_TRUE(kept && !dropped);
    EXPECT_FALSE(Load("stage_x"));
    // The bundle exists here but holds no asset of that name, and the answer is empty too.
    EXPECT_FALSE(Load("stranger", "pnl_b"));
}

TEST_P(Assets, ReportsAListedFileThatIsMissingOrDamagedButNoUnknownName) {
    Publish("pnl_c", "text", "c", {"atl_unlisted"});
    int reports = 0;
    assets->on_damaged_file.Add([&] { ++reports; });
    EXPECT_FALSE(Load("pnl_unknown"));
    EXPECT_EQ(reports, 0);

    Remove("pnl_a");
    EXPECT_FALSE(Load("pnl_a"));
    EXPECT_EQ(reports, 1);

    std::string bytes = Files::Read(data / "pnl_b.bndl").value();
    // Flipping one bit keeps the length as it was, so the damage can't be noticed by size.
    bytes.back() ^= 1;
    ASSERT_FALSE(Files::Write(data / "pnl_b.bndl", bytes));
    EXPECT_FALSE(Load("pnl_b"));
    EXPECT_EQ(reports, 2);

    WriteBundle("pnl_unlisted", {{"pnl_unlisted", "text", ""}});
    // The file is there but the manifest doesn't list it. Both loads fail, yet together they add a
    // single report.
    for (int times = 0; times < 2; ++times) EXPECT_FALSE(Load("pnl_unlisted"));
    EXPECT_EQ(reports, 3);
    // Its dependency has neither a file nor an entry. That adds a report but doesn't stop the
    // asset itself from loading.
    EXPECT_TRUE(Load("pnl_c"));
    EXPECT_EQ(reports, 4);

    // From here on names that begin with snd are read from loose files. A missing loose file is no
    // cause for a report, while one whose content can't be read is.
    Kiln::KilnSetting::inst()->m_l_bundle_process = {{"snd", true, false}};
    EXPECT_FALSE(Load("snd_efx_tap"));
    EXPECT_EQ(reports, 4);
    Write("snd_efx_tap.wav", "no sound");
    EXPECT_FALSE(Load("snd_efx_tap"));
    EXPECT_EQ(reports, 5);
    TakeErrors();
}

TEST_P(Assets, DependenciesAreCountedForEachLoad) {
    for (const char* name : {"pnl_a", "pnl_a", "pnl_b"}) Load(name);
    const AssetRef<Asset> picture = Bundle::FindAnywhere("atl_shared");
    // The three loads bring the count for atl_shared to 3, and the unloads, in another order, take
    // it to 2, 1 and 0. The picture is checked before each step, so it must last until the third,
    // which destroys it although it is still referred to here.
    for (const char* name : {"pnl_b", "pnl_a", "pnl_a"}) {
        EXPECT_TRUE(picture);
        assets->UnLoadDependencies(name);
    }
    EXPECT_FALSE(picture);
    EXPECT_FALSE(IsOpen("atl_shared"));

    // An unload too many must leave the count at zero. At minus one, the next load would only
    // bring it back to zero and the bundle would count as unused.
    assets->UnLoadDependencies("pnl_a");
    Load("pnl_b");
    EXPECT_TRUE(IsOpen("atl_shared"));
}

TEST_P(Assets, ADependencyThatNobodyIsOpeningIsOpenedAgain) {
    WriteBundle("atl_unlisted", {{"atl_unlisted", "text", ""}});
    Publish("pnl_c", "text", "c", {"atl_late", "atl_unlisted", "atl_shared"});
    // Listed without a file, so the first load of pnl_c logs an error for this dependency and
    // still succeeds.
    List("atl_late");
    EXPECT_TRUE(Load("pnl_c"));
    EXPECT_THAT(TakeErrors(), ElementsAre("Can't Load Dependency Bundle : atl_late.bndl"));

    WriteBundle("atl_late", {{"atl_late", "text", ""}});
    // Closes the shared bundle behind the back of the count. The next load has to look at what is
    // really open and open it again, together with atl_late, whose file exists by now.
    assets->UnLoadMainAssetBundle("atl_shared", true);
    EXPECT_TRUE(Load("pnl_c"));
    // Two loads need two unloads, also for atl_late, which failed to open the first time: all
    // three stay open after the first unload and close after the second.
    for (const bool is_needed : {true, false}) {
        assets->UnLoadDependencies("pnl_c");
        for (const char* name : {"atl_late", "atl_unlisted", "atl_shared"}) EXPECT_EQ(IsOpen(name), is_needed) << name;
    }
}

TEST_P(Assets, TheFirstEntryWinsAndItsFirstDynamicFontIsDropped) {
    for (const char* font : {"fnt_dyn_1", "fnt_dyn_2"}) Publish(font, "text", "");
    Publish("pnl_c", "text", "c", {"fnt_dyn_1", "fnt_dyn_2"});
    // A second entry under the same name, with other needs. Since the first one counts, atl_shared
    // must stay closed.
    List("pnl_c", {"atl_shared"});
    Load("pnl_c");
    EXPECT_EQ(std::tuple(IsOpen("fnt_dyn_1"), IsOpen("fnt_dyn_2"), IsOpen("atl_shared")),
              std::tuple(false, true, false));
}

TEST_P(Assets, ABadManifestIsReadAgainAtTheNextLoad) {
    std::filesystem::remove(data / "Android.dna");
    EXPECT_FALSE(Load("pnl_a"));
    // The first text breaks off in the middle; the second is complete JSON, but the key of its
    // dependency list differs from the m_l_dependency that List fills.
    for (const char* damaged :
         {"{\"m_l_assets\": [", R"({"m_l_assets":[{"asset_name":"pnl/pnl_a.bndl","m_l_dependenci":[]}]})"}) {
        Write("Android.dna", damaged);
        EXPECT_FALSE(Load("pnl_a"));
    }
    // One error for the missing manifest and one for each damaged text. The same manager then
    // recovers without being opened again.
    EXPECT_THAT(TakeErrors(), testing::SizeIs(3));
    Write("Android.dna", ToJson(manifest));
    EXPECT_TRUE(Load("pnl_a"));
}

TEST_P(Assets, RulesMakeKindsLooseOrSingle) {
    Kiln::KilnSetting::inst()->m_l_bundle_process = {{"snd", true, false}, {"map", false, true}};
    // Not added to the manifest: under the second rule a bundle loads without an entry.
    WriteBundle("map_one", {{"map_one", "text", ""}});
    const AssetRef<Asset> single = Load("map_one");
    EXPECT_TRUE(single);
    assets->UnLoadMainAssetBundle("map_one", true);
    EXPECT_FALSE(single);

    // Half a second is 4000 samples of two bytes at 8000 per second, so Length must find 8000 /
    // 16000 = 0.5.
    Write("snd_efx_tap.wav", Silence(0.5f));
    const AssetRef<SoundClip> clip = Load("snd_efx_tap").As<SoundClip>();
    EXPECT_FLOAT_EQ(clip->Length(), 0.5f);
    EXPECT_NE(clip->State(), SoundClip::DataState::Unloaded);
    // This name leads to an .ogg file, where snd_efx_tap led to a .wav. The reason after ERROR is
    // left open in the comparison.
    EXPECT_FALSE(Load("snd_bgm_tune"));
    EXPECT_THAT(TakeErrors(),
                ElementsAre(StartsWith("Can't Load File : file://" + (data / "snd_bgm_tune.ogg, ERROR : ").string())));
}

TEST_P(Assets, NamesNeverLeadOutOfTheFolder) {
    Kiln::KilnSetting::inst()->m_l_bundle_process = {{"snd", true, false}, {"in/map", false, true}};
    // Both files really exist and both bundle names match a rule, so an empty answer comes from
    // refusing the slash and not from a missing file.
    Write("in/tap.wav", Silence(0.1f));
    WriteBundle("in/map_one", {{"map_one", "text", ""}});
    EXPECT_FALSE(Load("in/tap", "snd_efx_tap"));
    EXPECT_FALSE(Load("map_one", "in/map_one"));
    EXPECT_EQ(TakeErrors().size(), 2u);
}

TEST_P(Assets, TheBuiltInResourcesIgnoreTheBundleName) {
    assets->m_location_type = Kiln::AssetMgr::AssetLocation::Resources;
    // No bundle is called "anything"; the asset is found by its own name alone. In turn pnl_a,
    // which exists only as a bundle, is not found.
    EXPECT_TRUE(Load("dat_locale_imported", "anything"));
    EXPECT_FALSE(Load("pnl_a"));
}

TEST_P(Assets, ALoadUnderWayIsNotDisturbedByAnother) {
    WriteBundle("wdgt_pair", {{"first", "text", ""}, {"second", "text", ""}});
    List("wdgt_pair", {"atl_shared"});
    // The second load begins 0 to 3 frames after the first, to meet it at different stages of its
    // work on the same bundle.
    for (int head_start = 0; head_start < 4; ++head_start) {
        AssetRef<Asset> first;
        assets->GetAssetAsync("first", "wdgt_pair", [&](auto asset) { first = asset; });
        Step(head_start);
        EXPECT_TRUE(Load("second", "wdgt_pair"));
        Step(5);
        // Takes the asset out of first as well as checking it. While first held it, IsOpen below
        // could find the asset without an open bundle.
        EXPECT_TRUE(std::exchange(first, nullptr)) << head_start;

        // Both loads counted atl_shared, so it takes two unloads to close it.
        for (int load = 0; load < 2; ++load) assets->UnLoadDependencies("wdgt_pair");
        EXPECT_FALSE(IsOpen("first") || IsOpen("atl_shared")) << head_start;
    }
}

TEST_P(Assets, AShortLivedBundleStaysForALoadThatDependsOnIt) {
    WriteBundle("eff_first", {{"eff_first", "text", ""}, {"mat_lent", "material", "material"}});
    List("eff_first");
    Publish("eff_second", "template", "root ParticleSystem materials=[$mat_lent]", {"eff_first"});
    // Loading eff_first by itself would close its bundle at once. Here eff_second is under way and
    // needs mat_lent from that bundle, so it must stay open whichever frame the other load falls
    // in.
    for (int head_start = 0; head_start < 3; ++head_start) {
        AssetRef<Asset> second;
        assets->GetAssetAsync("eff_second", "eff_second", [&](auto asset) { second = asset; });
        Step(head_start);
        const AssetRef<Asset> first = Load("eff_first");
        Step(5);
        EXPECT_TRUE(second && Asset::FindLoaded("mat_lent")) << head_start;

        assets->UnLoadDependencies("eff_second");
        // Giving up the dependency must not destroy an asset that was also loaded in its own
        // right.
        EXPECT_TRUE(first) << head_start;
        second = nullptr;
        Step();
    }
}

}  // namespace
