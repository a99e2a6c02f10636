// The fixture for every test that needs the platform layer.
#pragma once

#include <chrono>
#include <functional>
#include <thread>

#include <gtest/gtest.h>

#include "platform/content/template.h"
#include "platform/loop/loop.h"
#include "tests/support/log_capture.h"
#include "tests/support/paths.h"
#include "tests/support/temp_dir.h"

// A fresh headless world with a clock that is stepped by hand and a data folder of its own. A test fails on every
// logged error that it has not taken.
class PlatformTest : public testing::Test {
protected:
    // One fixed step per frame.
    static constexpr double FRAME_SECONDS = 0.02;

    PlatformTest() { OpenWorld(); }
    ~PlatformTest() override {
        Loop::Close();
        EXPECT_EQ(log.errors, std::vector<std::string>()) << "Errors were logged.";
    }

    static void Step(int frames = 1) {
        for (int i = 0; i < frames; ++i) Loop::Step(FRAME_SECONDS);
    }
    static void StepSeconds(double seconds) { Step(static_cast<int>(std::lround(seconds / FRAME_SECONDS))); }
    // Steps until something has come about that takes real time, such as a transfer. The test fails if it never does.
    static void StepUntil(const std::function<bool()>& has_happened) {
        const auto deadline = std::chrono::steady_clock::now() + std::chrono::seconds(60);
        for (; !has_happened(); std::this_thread::sleep_for(std::chrono::milliseconds(1))) {
            if (std::chrono::steady_clock::now() > deadline) throw std::runtime_error("It never happened.");
            Step();
        }
    }
    // An instance of a template that is written in place.
    static Ref<Node> Build(std::string text, Node* parent = nullptr) {
        return Template::FromText(std::move(text))->Instantiate(parent);
    }

    // Ends the world and begins another on the same data folder, as a second run of the client would.
    void Restart() {
        Loop::Close();
        OpenWorld();
    }
    // The errors logged since the last call.
    std::vector<std::string> TakeErrors() { return std::exchange(log.errors, {}); }

    LogCapture log;
    TempDir data;

private:
    void OpenWorld() {
        Loop::Open({.headless = true, .data_folder = data.Path(), .builtin_folder = BuildDir() / "share/builtin"});
        Device::OverrideNetworkReachable(true);
    }
};

// The suite of the rules that are easiest to break, whichever module they belong to.
using Trap = PlatformTest;
