// Shows widgets and effects on a canvas of 1000 × 1000 units, from templates written in the tests.
#pragma once
#include "engine/canvas/canvas.h"
#include "engine/canvas/register.h"
#include "engine/draw/picture.h"
#include "engine/motion/register.h"
#include "engine/node/node_tree.h"
#include "engine/node/rectangle.h"
#include "engine/node/register.h"
#include "engine/node/templates.h"
#include "engine/text/typesetter.h"
#include "foundation/time/clock.h"

#include <gtest/gtest.h>
#include <map>

void RegisterViewEffects();
void RegisterLayoutWidgets();
void RegisterWidgets();

struct EffectsTest : testing::Test {
    static void SetUpTestSuite() {
        static bool registered = false;
        // More than one suite can use this setup in the same program. The flag outlives them, so
        // the classes are registered once and later suites return here.
        if (std::exchange(registered, true)) return;
        RegisterCanvas();
        RegisterLayoutGroups();
        RegisterMotion();
        RegisterViewEffects();
        RegisterLayoutWidgets();
        RegisterWidgets();
        ASSERT_TRUE(OpenPictures(CONTENT_FOLDER "/pictures"));
    }

    EffectsTest() {
        // Fifty frames a second; a speed of 100 per second thus means 2 in each frame.
        frameClock.step = 0.02f;
        screen.AddRectangle().SetSize({1000, 1000});
        screen.Add<Canvas>();
    }

    Node& Show(std::string text) {
        const std::string path = std::to_string(files.size());
        // The number of texts so far serves as the path, so "0" is followed by "1" and an earlier
        // template isn't overwritten.
        files[path] = std::move(text);
        return *templates.Copy(path, screen);
    }

    // Layout follows the updates, so it sees what they changed; destroyed nodes are deleted last.
    void Frame() {
        tree.CallFirstRuns();
        tree.Update();
        tree.EndOfFrame();
        tree.LayOut();
        tree.DeleteDestroyed();
    }

    // The order of these members matters: the templates read from the files, and the screen is
    // made from the tree.
    std::map<std::string, std::string> files;
    NodeTree tree;
    Templates templates{[this](const std::string& path) -> std::expected<std::string, std::string> {
        return files.at(path);
    }};
    Typesetter typesetter{CONTENT_FOLDER "/fonts"};
    Node& screen = tree.CurrentScene().AddChild("Screen");
};
