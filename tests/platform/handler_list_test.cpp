/*
 * Checks that a handler list copes with handlers that change it, throw, or destroy the list or a
 * later handler's owner, with letters appended to a string, or counters, as the record of what
 * ran.
 */
#include "platform/scene/handler_list.h"

#include "tests/support/platform_test.h"

namespace {

struct Listener : Object {
    void Add(int amount) { sum += amount; }
    void Count() { ++sum; }

    int sum = 0;
};

using Handlers = PlatformTest;

TEST_F(Handlers, MayAddRemoveAndClearDuringTheRun) {
    HandlerList<> list;
    std::string ran;
    HandlerId second{};
    list.AddOnce([&] {
        ran += 'a';
        list.Remove(second);
        // Handlers added during a run wait for the next one, so the first run gives "ac"; the
        // second calls c and then d, whose Clear drops e before its turn.
        list.Add([&] {
            list.Clear();
            ran += 'd';
        });
        list.Add([&] { ran += 'e'; });
    });
    second = list.Add([&] { ran += 'b'; });
    list.Add([&] { ran += 'c'; });

    for (const char* expected : {"ac", "cd", ""}) {
        list.Run();
        EXPECT_EQ(std::exchange(ran, {}), expected);
    }
    EXPECT_TRUE(list.IsEmpty());
}

TEST_F(Handlers, ARunOnceEntryIsRemovedBeforeItRuns) {
    HandlerList<> list;
    int runs = 0;
    list.AddOnce([&] {
        // The bound ends the recursion if the entry is still listed during its own call.
        if (++runs < 5) list.Run();
    });
    list.Run();
    EXPECT_EQ(runs, 1);
}

TEST_F(Handlers, GoneOwnersAndErrorsDoNotStopTheRest) {
    HandlerList<int> list;
    auto gone = std::make_unique<Listener>();
    Listener kept;
    list.Add([&] { gone.reset(); });
    list.Add(gone.get(), &Listener::Add);
    list.Add([] { throw std::runtime_error("broken"); });
    list.Add(&kept, &Listener::Count);
    list.Add(&kept, &Listener::Add);
    // With Count left in the list the sum would be 11.
    list.Remove(&kept, &Listener::Count);
    list.Run(10);
    EXPECT_EQ(kept.sum, 10);
    EXPECT_EQ(TakeErrors(), std::vector<std::string>{"broken"});
}

TEST_F(Handlers, AHandlerMayDestroyItsList) {
    auto list = std::make_unique<HandlerList<>>();
    std::string ran;
    // The handler reads its own capture after the list is gone, so the run has to keep the closure
    // alive until the call returns.
    list->Add([&, mark = std::string(100, 'a')] {
        list.reset();
        ran += mark[0];
    });
    list->Add([&] { ran += 'b'; });
    list->Run();
    EXPECT_EQ(ran, "a");
}

}  // namespace
