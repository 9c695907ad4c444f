// Shows templates written in the tests on a canvas of 1000 × 1000 units, in frames of an eighth of
// a second.
#pragma once
#include "engine/canvas/canvas.h"
#include "engine/canvas/register.h"
#include "engine/node/content_check.h"
#include "engine/node/node_tree.h"
#include "engine/node/rectangle.h"
#include "engine/node/templates.h"
#include "foundation/fibers/fiber.h"
#include "foundation/fibers/fiber_ctrl.h"
#include "foundation/time/clock.h"

#include <gtest/gtest.h>
#include <map>
#include <set>

// A test derives from this, registers the classes its templates name, then shows templates and
// runs frames. Members are made in the order they're declared, so `screen` must stay below `tree`;
// both are ready when the constructor adds the canvas.
struct WrittenScreen : testing::Test {
    // The set is static and outlives each test, so a function given again by a later test isn't
    // called twice.
    static void RegisterOnce(std::initializer_list<void (*)()> others) {
        static std::set<void (*)()> registered;
        if (registered.insert(RegisterCanvas).second) RegisterCanvas();
        for (const auto& other : others)
            if (registered.insert(other).second) other();
    }

    WrittenScreen() {
        FiberCtrl::Begin();
        frameClock.step = 0.125f;
        screen.AddRectangle().SetSize({1000, 1000});
        screen.Add<Canvas>();
    }
    ~WrittenScreen() override {
        // Fibers are dropped first, while the nodes they may refer to still exist.
        FiberCtrl::AbandonAll();
        tree.Close();
    }

    Node& Show(std::string text) {
        // The number of files makes a new name: "0", then "1".
        const std::string path = std::to_string(files.size());
        files[path] = std::move(text);
        return *templates.Copy(path, screen);
    }

    // Eight frames make a second. Destroyed nodes are deleted last, after the fibers and updates
    // of the frame.
    void Frames(int count) {
        for (; count > 0; --count) {
            FiberCtrl::Step();
            tree.Update();
            tree.EndOfFrame();
            tree.DeleteDestroyed();
        }
    }

    std::map<std::string, std::string> files;  // written in the test; others are read from content/
    Templates templates{[this](const std::string& path) {
        const auto own = files.find(path);
        return own != files.end() ? own->second : ReadFilesBelow(SOURCE_FOLDER "/content")(path);
    }};
    NodeTree tree;
    Node& screen = tree.CurrentScene().AddChild("Screen");
};
