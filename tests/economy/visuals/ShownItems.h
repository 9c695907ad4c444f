// Items on a canvas, written as in templates, and an inventory behind them.
#pragma once
#include "economy/items/OwnedItems.h"
#include "economy/visuals/GameItemVisualsSystem.h"
#include "engine/canvas/canvas.h"
#include "engine/canvas/image.h"
#include "engine/canvas/register.h"
#include "engine/canvas/text.h"
#include "engine/draw/picture.h"
#include "engine/node/node_tree.h"
#include "engine/node/rectangle.h"
#include "foundation/time/clock.h"

#include <gtest/gtest.h>

void RegisterItemVisualsClasses();

struct ShownItems : testing::Test, OwnedItems {
    static void SetUpTestSuite() {
        static bool registered = false;
        if (std::exchange(registered, true)) return;
        RegisterCanvas();
        RegisterItemVisualsClasses();
        ASSERT_TRUE(OpenPictures(CONTENT_FOLDER "/pictures"));
    }

    ShownItems() {
        frameClock.step = 0.25f;
        screen.AddRectangle().SetSize({1000, 1000});
        screen.Add<Canvas>();
    }

    ~ShownItems() override {
        FiberCtrl::LetGo();
        tree.Close();
    }

    Node& Show(std::string text) {
        const std::string path = std::to_string(files.size());
        files[path] = std::move(text);
        return *templates.Copy(path, screen);
    }

    void Frames(int count) {
        for (; count > 0; --count) {
            FiberCtrl::Step();
            tree.Update();
            tree.EndOfFrame();
            tree.Bury();
        }
    }

    static std::string TextOf(Node& node) { return node.Find<Text>()->Get(); }

    std::map<std::string, std::string> files;  // others are those that ship
    Templates templates{[this](const std::string& path) {
        const auto own = files.find(path);
        return own != files.end() ? own->second : ReadFilesBelow(SOURCE_FOLDER "/content")(path);
    }};
    NodeTree tree;
    Node& screen = tree.CurrentScene().AddChild("Screen");
};
