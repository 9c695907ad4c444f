// Items on a canvas, written as in templates, and an inventory for them. A frame takes a quarter of
// a second.
#pragma once
#include "economy/items/OwnedItems.h"
#include "economy/visuals/GameItemVisualsSystem.h"
#include "engine/canvas/image.h"
#include "engine/canvas/text.h"
#include "engine/draw/picture.h"
#include "ui/views/WrittenScreen.h"

void RegisterItemVisualsClasses();

struct ShownItems : OwnedItems, WrittenScreen {
    static void SetUpTestSuite() {
        static bool registered = false;
        if (std::exchange(registered, true)) return;
        RegisterOnce({RegisterItemVisualsClasses});
        ASSERT_TRUE(OpenPictures(CONTENT_FOLDER "/pictures"));
    }

    ShownItems() { frameClock.step = 0.25f; }

    static std::string TextOf(Node& node) { return node.Find<Text>()->Get(); }
};
