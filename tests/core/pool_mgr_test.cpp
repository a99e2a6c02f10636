// The pools and their cache.
#include "platform/loop/clock.h"
#include "platform/sound/sound_source.h"
#include "tests/core/managers_test.h"
#include "tests/support/allocations.h"

namespace {

using testing::ElementsAre;

// Longer than a text that needs no memory of its own.
const std::string SPARK = "eff_spark_with_a_long_name";

// Publishes an effect, an interface panel and a sound, since the pools treat names by their kind.
class Pools : public ManagersTest {
protected:
    Pools() {
        PublishTemplate(SPARK, "turn=90\n  child ParticleSystem");
        PublishTemplate("pnl_box");
        Publish("snd_efx_tap", "sound", Silence(0.1f));
        // The name is listed but has no bundle yet, so loading it fails until a test writes one.
        List("eff_late");
    }

    Ref<Node> Spawn(std::string_view name, Node* parent = nullptr) {
        return pools->Spawn(name, {.position = {1, 2, 3}, .parent = parent});
    }
    // Notes who was answered, with "+" for an object and "-" for none, so that a test can check
    // the order of the answers.
    void SpawnLater(std::string_view name, std::string who) {
        pools->SpawnAsync(std::string(name)).Then([=, this](Ref<Node> object) {
            answers.push_back(who + (object ? "+" : "-"));
        });
    }

    Ref<Node> stage = Build("stage @5,5 scale=2");
    std::vector<std::string> answers;
};

TEST_F(Pools, ReuseTheObjectThatHasBeenIdleLongest) {
    const Ref<Node> first = Spawn(SPARK), second = Spawn(SPARK), third = Spawn(SPARK);
    second->SetName("renamed");
    // Returning second twice must count once, so the idle ones are second, first, third. A double
    // entry would shift the turns checked below.
    for (const Ref<Node> object : {second, second, first, third}) pools->Despawn(object);

    EXPECT_EQ(Spawn(SPARK, stage), second);
    EXPECT_EQ(std::tuple(second->Path(), second->LocalPosition(), second->IsActive()),
              std::tuple("/stage/" + SPARK, Vec3(1, 2, 3), true));

    // Destroyed while it is idle. Its turn gives a fresh object, and third keeps its place for the
    // spawn after that.
    first->Destroy();
    // Without a rotation the object keeps the 90 degrees of its template.
    const Ref<Node> fresh = pools->Spawn(SPARK, {.rotation = std::nullopt, .active = false});
    EXPECT_TRUE(fresh && fresh != third && !fresh->IsActive());
    EXPECT_NEAR(fresh->LocalRotation().Angles().z, 90, 0.01);
    EXPECT_EQ(Spawn(SPARK), third);
    EXPECT_FALSE(Spawn("eff_unknown"));
    EXPECT_THAT(TakeErrors(), ElementsAre("There is no asset eff_unknown."));
}

TEST_F(Pools, InterfaceObjectsKeepTheirParentAndPassTheHooks) {
    pools->m_on_after_load_gui_objs.Add([&](Node& object) { answers.push_back("placed " + object.Name()); });
    pools->m_on_after_despawn_gui_objs.Add([&](Node& object) { answers.push_back("returned " + object.Name()); });
    const Ref<Node> panel = Spawn("pnl_box", stage), spark = Spawn(SPARK, stage);
    // The panel's own scale stays 1 although the stage is scaled by 2.
    EXPECT_EQ(panel->LocalScale(), Vec3::All(1));
    for (const Ref<Node> object : {panel, spark}) {
        object->SetLocalScale(Vec3::All(3));
        pools->Despawn(object);
        EXPECT_TRUE(!object->IsActive() && object->LocalScale() == Vec3::All(1));
    }
    // The panel stays under its parent while idle. The effect passes no hook, so the answers name
    // just the panel.
    EXPECT_EQ(panel->Parent(), stage);
    EXPECT_EQ(Idle(SPARK), 1);
    EXPECT_THAT(answers, ElementsAre("placed pnl_box", "returned pnl_box"));
}

TEST_F(Pools, SoundNamesMakeAudioAndCreatedObjectsAreTheCallers) {
    const Ref<SoundSource> source = Spawn("snd_efx_tap")->Get<SoundSource>();
    EXPECT_TRUE(source->clip && !source->IsPlaying());

    const Ref<Node> own = pools->Create(SPARK);
    // An object from Create does not belong to the pools, so neither this nor ClearAll touches it,
    // and its asset is not cached.
    pools->Despawn(own);
    EXPECT_FALSE(pools->GetAsset(SPARK));
    pools->ClearAll();
    EXPECT_TRUE(own->IsActive() && !source);
    EXPECT_FALSE(pools->GetAsset("snd_efx_tap"));
}

TEST_F(Pools, ASharedLoadAnswersItsStarterLast) {
    for (const char* who : {"a", "b", "c"}) SpawnLater(SPARK, who);
    EXPECT_TRUE(answers.empty());
    Step(5);
    SpawnLater(SPARK, "cached");
    // Those who joined the load are answered before a, who started it. Once the asset is cached,
    // the answer comes within the call.
    EXPECT_THAT(answers, ElementsAre("b+", "c+", "a+", "cached+"));
    EXPECT_EQ(Shown(SPARK), 4);
}

TEST_F(Pools, AFailedLoadAnswersAllAndCanBeTriedAgain) {
    SpawnLater("eff_late", "a");
    pools->CreateAsync("eff_late").Then([&](Ref<Node> object) {
        // Runs while the failed load is still being answered. Asking again must start a new load,
        // which now finds the bundle, and the exception must not keep a from its answer.
        answers.push_back(object ? "b+" : "b-");
        WriteBundle("eff_late", {{"eff_late", "template", "root"}});
        SpawnLater("eff_late", "again");
        throw std::runtime_error("careless");
    });
    SpawnLater("eff_unknown", "unknown");
    Step(10);
    EXPECT_THAT(answers, ElementsAre("unknown-", "b-", "a-", "again+"));
    EXPECT_THAT(TakeErrors(), testing::Contains("careless"));
}

TEST_F(Pools, PreSpawningMakesSureThatSoManyAreIdle) {
    pools->Despawn(Spawn(SPARK));
    // One is idle already, so the first call adds two and the second none. The count is a target,
    // not a number to add.
    for (const int count : {3, 2}) pools->PreSpawn(SPARK, count);
    EXPECT_EQ(Idle(SPARK), 3);
}

TEST_F(Pools, ADelayedReturnCountsGameTimeAndHitsAReusedObject) {
    const Ref<Node> spark = Spawn(SPARK);
    // Neither the return at once nor the reuse cancels this. At half speed 1.9 seconds are 0.95 of
    // game time, and 0.2 more make 1.05, past the delay of 1.
    pools->Despawn(spark, 1);
    pools->Despawn(spark);
    EXPECT_EQ(Spawn(SPARK), spark);
    Clock::SetTimeScale(0.5f);
    StepSeconds(1.9);
    EXPECT_TRUE(spark->IsActive());
    StepSeconds(0.2);
    EXPECT_FALSE(spark->IsActive());
}

TEST_F(Pools, EachUnloadTakesWhatItNames) {
    // In the first row the panel keeps everything while the others lose their idle object and
    // cached asset. "eff_" changes nothing, because UnLoadSingleAsset wants the whole name.
    const std::pair<std::function<void()>, std::string> CASES[] = {
        // What is left of each name: its object in use, its idle one, its cached asset.
        {[&] { pools->UnLoadDeactives(); }, "u-- uic u-- "},
        {[&] { pools->UnLoadSingleAsset(SPARK); }, "--- uic uic "},
        {[&] { pools->UnLoadSingleAsset("eff_"); }, "uic uic uic "},
        {[&] { pools->UnLoadEfxSoundAsset(); }, "uic uic --- "},
        {[&] { pools->UnLoadAsset("pnl_box"); }, "uic ui- uic "},
        {[&] { pools->ClearAll(); }, "--- --- --- "},
    };
    const std::vector<std::string> names{SPARK, "pnl_box", "snd_efx_tap"};
    for (const auto& [unload, expected] : CASES) {
        pools->ClearAll();
        for (const std::string& name : names) {
            // Makes two, of which the next line takes one, so each name starts as "uic".
            pools->PreSpawn(name, 2);
            Spawn(name);
        }
        unload();
        std::string left;
        for (const std::string& name : names) {
            left += {Shown(name) ? 'u' : '-', Idle(name) ? 'i' : '-', pools->GetAsset(name) ? 'c' : '-', ' '};
        }
        EXPECT_EQ(left, expected);
    }
}

TEST_F(Pools, AWarmPoolAllocatesNothing) {
    const auto round = [&] {
        std::array<Ref<Node>, 30> objects;
        for (size_t i = 0; i < objects.size(); ++i) {
            // Ten objects of each kind. The effect's name is too long for a string's inner buffer,
            // so a lookup that copied it would show up in the count.
            objects[i] = Spawn(i % 3 == 0 ? std::string_view(SPARK) : i % 3 == 1 ? "pnl_box" : "snd_efx_tap", stage);
        }
        for (const Ref<Node> object : objects) pools->Despawn(object);
    };
    // The first round may allocate, as it fills the pools and the cache.
    round();
    const size_t before = AllocationCount();
    for (int i = 0; i < 20; ++i) round();
    EXPECT_EQ(AllocationCount(), before);
}

}  // namespace
