/*
 * Tests the tree of nodes and their components: switching, destroying, searching, moving, copying,
 * loading and pooling. Probes on the nodes write their hooks into one shared journal, which a test
 * takes and compares as a line, so the order of the entries is the order in which the handlers
 * ran. The helpers that build a family empty the journal afterwards, which leaves a test with what
 * its own calls cause. Switching off shows inside the call, while destroy hooks wait for a later
 * step.
 */
#include "platform/scene/scene.h"

#include <gmock/gmock.h>

#include "platform/routine/wait.h"
#include "platform/scene/layers.h"
#include "tests/platform/scene_probe.h"
#include "tests/support/allocations.h"
#include "tests/support/platform_test.h"

namespace {

class DerivedProbe : public SceneProbe {
public:
    COMPONENT(DerivedProbe, SceneProbe);
};
REGISTER_COMPONENT(DerivedProbe);

class MoveCounter : public Component {
public:
    COMPONENT(MoveCounter, Component);

    int moves = 0;
    int parents = 0;

private:
    void OnMoved() override { ++moves; }
    void OnParentChanged() override { ++parents; }
};
REGISTER_COMPONENT(MoveCounter);

class Pointing : public Component {
public:
    COMPONENT(Pointing, Component);

    void Count() { ++counted; }

    Ref<Node> FIELD(inside);
    Ref<Node> FIELD(outside);
    std::vector<Ref<Pointing>> FIELD(others);
    HandlerList<> FIELD(handlers);
    // Not marked as a FIELD, so a copy does not take it over and starts at 0.
    int counted = 0;
};
REGISTER_COMPONENT(Pointing);

class PooledThing : public Component {
public:
    COMPONENT(PooledThing, Component);

    int frames = 0;

private:
    void OnFrame() override { ++frames; }
};
REGISTER_COMPONENT(PooledThing);

// Four hidden probes: a holds b and d, and b holds c.
Ref<Node> MakeFamily() {
    // Hidden from the start, so no probe has woken yet and the first showing brings the wake
    // hooks.
    const Ref<Node> a = Template::FromText(R"(
a SceneProbe hidden
  b SceneProbe
    c SceneProbe
  d DerivedProbe)")
                            ->Instantiate();
    SceneProbe::Take();
    return a;
}

Ref<Node> MakeShownFamily() {
    const Ref<Node> a = MakeFamily();
    a->SetActive(true);
    SceneProbe::Take();
    return a;
}

Ref<SceneProbe> Probe(std::string_view name) {
    return Scene::Find(name)->Get<SceneProbe>();
}

void ExpectNear(Vec3 actual, Vec3 expected) {
    EXPECT_LT((actual - expected).Length(), 1e-3f) << actual.x << ", " << actual.y << ", " << actual.z;
}

using SceneTree = PlatformTest;

TEST_F(Trap, SwitchingRunsAllHandlersInsideTheCall) {
    const Ref<Node> a = MakeFamily();
    Probe("d")->SetEnabled(false);
    a->SetActive(true);
    // The whole family wakes before anything goes on. The disabled d wakes too, but is not
    // switched on.
    EXPECT_EQ(SceneProbe::Take(), "a.wake b.wake c.wake d.wake a.on b.on c.on");
    a->SetActive(true);
    EXPECT_EQ(SceneProbe::Take(), "");
    a->SetActive(false);
    EXPECT_EQ(SceneProbe::Take(), "a.off b.off c.off");
    a->Find("b/c")->SetActive(false);
    Probe("d")->SetEnabled(true);
    a->SetActive(true);
    // Waking happens once; c is now hidden by itself and stays out.
    EXPECT_EQ(SceneProbe::Take(), "a.on b.on d.on");
}

TEST_F(Trap, ADestroyedObjectReadsAsNoneWhileItsMemoryLives) {
    const Ref<Node> a = MakeShownFamily();
    const Ref<Node> b = a->Find("b");
    const Ref<SceneProbe> c = Probe("c");
    std::vector<Ref<Node>> list{a, b};
    // A plain reference does not turn to none as a Ref does, so it can still look at the object
    // after the destroying.
    SceneProbe& running = *c;

    b->Destroy();
    EXPECT_EQ(SceneProbe::Take(), "b.off c.off");
    EXPECT_FALSE(b);
    EXPECT_FALSE(c);
    EXPECT_FALSE(Scene::Find("c"));
    EXPECT_EQ(a->ChildCount(), 1);
    EXPECT_EQ(running.GetNode().Name(), "c");
    running.GetNode().Destroy();
    running.Destroy();

    Step();
    EXPECT_EQ(SceneProbe::Take(), "b.destroy c.destroy");
    const Ref<Node> successor = Node::Create("b");
    EXPECT_FALSE(b);
    EXPECT_NE(b, successor);
    // A Ref that reads as none still compares by the object it pointed to, so just one entry goes
    // and a stays.
    EXPECT_EQ(std::erase(list, b), 1u);
}

TEST_F(SceneTree, AChangeInsideAHandlerIsFinishedFirst) {
    // Each change runs from within a hook while SetActive is still on its way through the family.
    // In the second row b's handler hides a: c and d no longer get "on", and only a and b, which
    // had theirs, get "off". In the third, a is shown again before b, c and d have heard, so they
    // hear nothing.
    const struct {
        bool shown;
        const char* node;
        const char* hook;
        void (*change)();
        const char* journal;
    } cases[] = {
        {false, "a", "wake", [] { Scene::Find("b")->Destroy(); }, "a.wake d.wake a.on d.on"},
        {false, "b", "on", [] { Scene::Find("a")->SetActive(false); },
         "a.wake b.wake c.wake d.wake a.on b.on a.off b.off"},
        {true, "a", "off", [] { Scene::Find("a")->SetActive(true); }, "a.off a.on"},
        {true, "a", "off", [] { Scene::Find("b")->SetParent(nullptr); }, "a.off d.off"},
        {true, "a", "off", [] { Scene::Find("d")->Destroy(); }, "a.off d.off b.off c.off"},
        {true, "b", "off", [] { Scene::Find("a")->Destroy(); }, "a.off b.off c.off d.off"},
        {true, "b", "off", [] { Probe("b")->Destroy(); }, "a.off b.off c.off d.off"},
    };
    for (const auto& each : cases) {
        const Ref<Node> a = each.shown ? MakeShownFamily() : MakeFamily();
        Probe(each.node)->When(each.hook, each.change);
        a->SetActive(!each.shown);
        EXPECT_EQ(SceneProbe::Take(), each.journal);
        // The rows look nodes up by name, so no family of an earlier row may remain.
        Restart();
    }
}

TEST_F(SceneTree, AnErrorEndsOnlyItsHandler) {
    const Ref<Node> a = MakeShownFamily();
    // The empty Ref makes the handler fail, yet the switching off goes on through c and d.
    Probe("b")->When("off", [] { Ref<SceneProbe>()->SetEnabled(true); });
    a->SetActive(false);
    EXPECT_EQ(SceneProbe::Take(), "a.off b.off c.off d.off");
    EXPECT_THAT(TakeErrors(),
                testing::ElementsAre(testing::HasSubstr(Device::IsDebugBuild() ? "used at scene_test.cpp:" : "used.")));
}

TEST_F(SceneTree, WhatNeverWokeRunsNoHandler) {
    MakeFamily()->Destroy();
    Step();
    EXPECT_EQ(SceneProbe::Take(), "");
}

TEST_F(SceneTree, SearchesFindInactiveNodesAndDerivedKinds) {
    const Ref<Node> a = MakeFamily();
    const Ref<Node> c = a->FindBelow("c");
    EXPECT_EQ(c->Path(), "/a/b/c");
    // A leading or doubled slash makes no difference, and the path counts from a.
    EXPECT_EQ(a->Find("/b//c"), c);
    // FindBelow begins with the node itself, while FindChild looks only at direct children.
    EXPECT_EQ(a->FindBelow("a"), a);
    EXPECT_FALSE(a->FindChild("c"));
    EXPECT_FALSE(a->Parent());
    EXPECT_EQ(Scene::GetAll<SceneProbe>().size(), 4u);
    EXPECT_EQ(a->GetBelow<DerivedProbe>(), Probe("d"));
    EXPECT_TRUE(a->GetAllBelow<SceneProbe>(Among::Active).empty());

    Probe("c")->Destroy();
    EXPECT_EQ(c->GetAbove<SceneProbe>(), Probe("b"));
    EXPECT_EQ(c->Add("DerivedProbe"), Probe("c"));
    EXPECT_FALSE(c->Add("NoSuchClass"));
    EXPECT_EQ(TakeErrors().size(), 1u);
}

TEST_F(SceneTree, NothingHappensToNoneOrInACircle) {
    const Ref<Node> a = MakeShownFamily();
    const Ref<Node> none = a->Find("typo/deeper");
    none->SetActive(true);
    none->SetParent(a);
    none->SetLocalPosition({1, 2});
    EXPECT_FALSE(none->Add<SceneProbe>());
    EXPECT_FALSE(none->Copy());
    EXPECT_FALSE(none->IsActive());
    EXPECT_EQ(none->WorldPosition(), Vec3());
    // The number matches the five calls above that try to change or create something; the other
    // two only read.
    EXPECT_EQ(TakeErrors().size(), Device::IsDebugBuild() ? 5u : 0u);

    // A node below itself would close a circle, so the call is refused and the family stays as it
    // was.
    a->SetParent(a->Find("b/c"));
    EXPECT_EQ(TakeErrors().size(), 1u);
    EXPECT_EQ(a->ChildCount(), 2);
    EXPECT_EQ(SceneProbe::Take(), "");
}

TEST_F(SceneTree, ANewParentKeepsTheWorldOrTheLocalPlacement) {
    const Ref<Node> root = Build(R"(
root
  plain @10,0 scale=2 turn=90
    child @1,0 scale=3,1,1 turn=30
  mirrored @-5,7,2 scale=-4,4,4 turn=10,20,30
  flat scale=0)");
    const Ref<Node> child = root->FindBelow("child");
    // 1 along x is scaled by 2, turned by 90 degrees to (0, 2) and moved by 10. The turns add up
    // to 120, and the scales multiply to 6, 2, 2.
    ExpectNear(child->WorldPosition(), {10, 2});
    ExpectNear(child->WorldRotation().Angles(), {0, 0, 120});
    ExpectNear(child->WorldScale(), {6, 2, 2});

    // A point off the axes lands elsewhere when shift, turn or scale is wrong, so one comparison
    // covers all three.
    const Vec3 corner = child->ToWorld().Point({1, 2, 3});
    for (const char* parent : {"mirrored", "", "plain"}) {
        child->SetParent(root->Find(parent));
        ExpectNear(child->ToWorld().Point({1, 2, 3}), corner);
    }
    child->SetParentKeepingLocal(root);
    ExpectNear(child->WorldPosition(), {1, 0});
    EXPECT_EQ(child->SiblingIndex(), 3);

    child->SetParent(root->Find("flat"));
    // No scale can make up for a parent's 0, so the local one is kept.
    ExpectNear(child->LocalScale(), {3, 1, 1});
    // Four zeros are no rotation and cannot be normalised; the default takes their place.
    child->SetLocalRotation({0, 0, 0, 0});
    EXPECT_EQ(child->LocalRotation(), Rotation());
}

TEST_F(SceneTree, ComponentsHearOfMovesOnlyWhileSomebodyLooks) {
    const Ref<Node> root = Build("root hidden\n  child MoveCounter");
    const Ref<MoveCounter> counter = root->GetBelow<MoveCounter>();
    counter->GetNode().ToWorld();
    // The same place as before is no move.
    root->SetLocalPosition({});
    EXPECT_EQ(counter->moves, 0);
    root->SetLocalPosition({1, 0});
    root->SetLocalPosition({2, 0});
    // Reading the placement asks for one notice. The second move finds it used up, until
    // WorldPosition below asks again.
    EXPECT_EQ(counter->moves, 1);
    EXPECT_EQ(counter->GetNode().WorldPosition(), Vec3(2, 0));

    root->SetParent(Node::Create("other"));
    root->SetLayerOfSubtree(Layers::UI);
    EXPECT_EQ(counter->moves, 2);
    EXPECT_EQ(counter->parents, 2);
}

TEST_F(SceneTree, ACopyPointsIntoItselfAndKeepsItsHandlers) {
    const Ref<Node> source = Build("row Pointing inside=cell others=[cell .]\n  cell Pointing SceneProbe");
    const Ref<Pointing> original = source->Get<Pointing>();
    const Ref<Pointing> bystander = Node::Create("bystander")->Add<Pointing>();
    original->outside = bystander->GetNode();
    // A handler bound to the source has to move over to its twin, while one bound to an outsider
    // has to stay.
    original->handlers.Add(original.Get(), &Pointing::Count);
    original->handlers.Add(bystander.Get(), &Pointing::Count);
    original->counted = 10;
    SceneProbe::Take();

    const Ref<Node> copy = source->Copy(nullptr, false);
    const Ref<Pointing> twin = copy->Get<Pointing>();
    EXPECT_EQ(SceneProbe::Take(), "");
    EXPECT_EQ(copy->Name(), "row");
    EXPECT_EQ(twin->inside, copy->Find("cell"));
    EXPECT_EQ(twin->outside, original->outside);
    EXPECT_EQ(twin->others, (std::vector{copy->Find("cell")->Get<Pointing>(), twin}));

    twin->handlers.Run();
    EXPECT_EQ(twin->counted, 1);
    EXPECT_EQ(bystander->counted, 1);
    EXPECT_EQ(original->counted, 10);
}

TEST_F(SceneTree, LoadingASceneReplacesTheOldOne) {
    const Ref<Node> old = MakeShownFamily();
    Scene::Load(Template::FromText("arena\n  left Pointing inside=right\n  right SceneProbe")->Root());
    // The old family goes off before the new one wakes; its destroy hooks have not run yet.
    EXPECT_EQ(SceneProbe::Take(), "a.off b.off c.off d.off right.wake right.on");
    EXPECT_FALSE(old);
    EXPECT_EQ(Scene::Current().Name(), "arena");
    // The root of the template becomes the scene itself and is not part of paths.
    EXPECT_EQ(Scene::Get<Pointing>()->inside->Path(), "/right");
}

TEST_F(SceneTree, ReusingAWarmPooledObjectAllocatesNothing) {
    const Ref<Node> pool = Node::Create("pool"), stage = Node::Create("stage");
    const Ref<Node> thing = Build("thing PooledThing hidden\n  part PooledThing", pool);
    const auto use = [&] {
        thing->SetActive(true);
        thing->SetParent(stage);
        thing->SetName("an_effect_with_a_long_name");
        Step();
        thing->SetParent(pool);
        thing->SetActive(false);
        Step();
    };
    // The first round warms up whatever is kept for reuse, such as room for the long name; only
    // the second is measured.
    use();
    const size_t before = AllocationCount();
    use();
    EXPECT_EQ(AllocationCount(), before);
    // One frame per round, as a hidden thing gets none.
    EXPECT_EQ(thing->Get<PooledThing>()->frames, 2);
}

}  // namespace
