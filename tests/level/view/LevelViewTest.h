// For tests of the views around levels and their parts. Write adds a part from a template's text.
#pragma once
#include "engine/canvas/canvas.h"
#include "ui/views/canvas/canvas_views.h"

void RegisterLevelViewClasses();

struct LevelViewTest : CanvasViewsTest {
    LevelViewTest() {
        static const bool registered = (RegisterLevelViewClasses(), true);
        (void)registered;
        screen.AddRectangle().SetSize({1000, 1000});
        screen.Add<Canvas>();
    }

    Node& Write(std::string text) {
        const std::string path = "Written" + std::to_string(++templatesMade);
        files[path] = std::move(text);
        return *templates.Copy(path, screen);
    }

    void Frames(int count) {
        for (; count > 0; --count) Frame();
    }

    Node& screen = tree.CurrentScene().AddChild("Screen");
};
