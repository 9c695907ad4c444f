// A toolkit screen with 1000 × 1000 pixels and units, and functions that touch it.
#pragma once
#include "engine/input/input.h"
#include "engine/node/node_tree.h"
#include "foundation/call_log.h"
#include "foundation/fibers/fiber_ctrl.h"
#include "foundation/time/clock.h"
#include "ui/toolkit/elements/UIElement.h"
#include "ui/toolkit/input/UICamera.h"

#include <gtest/gtest.h>

// Logs the input messages that its node gets, so that TakeLog() returns them.
struct Ears : Component, IUIInputHandler {
    void OnPress(bool down) override { LogEvent(down ? "press" : "release"); }
    void OnReleaseAtPos(Vector2) override { LogEvent("at"); }
    void OnClick() override { LogEvent("click"); }
    void OnDoubleClick() override { LogEvent("double"); }
    void OnDrag(Vector2 moved) override {
        LogEvent("drag" + ToText(moved.x));
        if (whileDragged) UICamera::currentTouch->clickNotification = *whileDragged;
    }
    void OnDrop(const Node& what) override { LogEvent("drop" + what.name); }
    void OnHover(bool over) override { LogEvent(over ? "over" : "left"); }
    void OnSelect(bool selected) override { LogEvent(selected ? "selected" : "deselected"); }
    void OnInput(std::string_view typed) override { LogEvent("typed=" + std::string(typed)); }
    void OnScroll(float steps) override { LogEvent("scroll" + ToText(steps)); }
    void OnKey(Key) override { LogEvent("key"); }
    void LogEvent(const std::string& what) const { AddToLog(Owner().name + "." + what); }
    static std::string ToText(float number) { return std::to_string(int(number)); }
    std::optional<UICamera::ClickNotification> whileDragged;
};

struct TouchScreen : testing::Test {
    TouchScreen() {
        FiberCtrl::Begin();
        input = {};
        screenSize = {1000, 1000};
        frameClock = {.step = 0.05f};
        UICamera::ResetState();
        TakeLog();
    }
    ~TouchScreen() override {
        FiberCtrl::AbandonAll();
        tree.Close();
    }

    UICamera& AddCamera(int order, std::uint32_t layers = ~0u) {
        Camera& camera = tree.CurrentScene().AddChild("Camera").Add<Camera>();
        camera.height = 1000;
        camera.near = -300;
        camera.far = 300;
        camera.order = order;
        camera.layers = layers;
        return camera.Owner().Add<UICamera>();
    }

    template <class T = Ears>
    T& Add(const std::string& name, Vector2 place, Vector2 size, int layer = 0) {
        Node& node = tree.CurrentScene().AddChild(name);
        node.position = Vector3(place);
        node.layer = layer;
        node.Add<UIElement>().SetSize(size);
        return node.Add<T>();
    }

    void Frame(int count = 1) {
        for (; count > 0; --count) {
            input.NextFrame();
            frameClock.unscaledTime += 1;
            frameClock.time += 1;
            ++frameClock.frame;
            FiberCtrl::Step();
            tree.FixedStep();
            tree.Update();
            tree.EndOfFrame();
            tree.LayOut();
            tree.DeleteDestroyed();
        }
    }
    // The place is in units from the middle of the screen.
    static void Point(Vector2 place) { input.MovePointer(place + Vector2{500, 500}); }
    void Press(Vector2 place) {
        Point(place);
        input.PressButton(PointerButton::Left);
        Frame();
    }
    void Release(Vector2 place) {
        Point(place);
        input.PressButton(PointerButton::Left, false);
        Frame();
        if (input[PointerButton::Left].held) Frame();  // moving and releasing take a frame each
    }
    void Tap(Vector2 place) {
        Press(place);
        Release(place);
    }

    NodeTree tree;
};
