// Runs the story's cameras in an empty place, with frames of a tenth of a second.
#pragma once
#include "CustomizableMarker.h"
#include "engine/draw/cameras/camera.h"
#include "engine/node/node_tree.h"
#include "engine/node/templates.h"
#include "foundation/fibers/fiber_ctrl.h"
#include "foundation/time/clock.h"
#include "story/cameras/CameraRegistries.h"
#include "story/cameras/LocationCamera.h"
#include "story/cameras/moves/CamerasSystem.h"

#include <gtest/gtest.h>

// Sets up a scene tree, a camera and the camera system, and drives them by hand, so that a test
// decides when time passes. Frames() moves the clock on and then lets fibers, nodes and cameras
// take their turn, in that order. The clock, the screen size and the fibers are global, so the
// constructor sets them up and the destructor resets them for the next test.
struct PlaceWithCamera : testing::Test {
    PlaceWithCamera() {
        FiberCtrl::Begin();
        frameClock = {};
        frameClock.step = 0.1f;
        screenSize = {500, 1000};
        camera.SetActive(true);
    }
    ~PlaceWithCamera() override {
        FiberCtrl::AbandonAll();
        tree.Close();
        frameClock = {};
        screenSize = {1080, 1920};
    }

    void Frames(int count = 1) {
        for (; count > 0; --count) {
            ++frameClock.frame;
            frameClock.time += double(frameClock.step);
            FiberCtrl::Step();
            tree.Update();
            tree.EndOfFrame();
            DrawCameras();
            // Deletion comes last, after the fibers, the tree and the cameras have had their turn.
            // A test that relies on it must run a frame after Destroy().
            tree.DeleteDestroyed();
        }
    }

    struct Visualizers : ICustomizableVisualizerRegistry {
        std::vector<ICustomizableVisualizer*> all;
        void Add(ICustomizableVisualizer& one) override { all.push_back(&one); }
        void Remove(ICustomizableVisualizer& one) override { std::erase(all, &one); }
        ICustomizableVisualizer* TryGetVisualizer(const std::string& id) const override {
            for (ICustomizableVisualizer* const one : all)
                if (one->CustomizableId() == id) return one;
            return nullptr;
        }
        std::vector<ICustomizableVisualizer*> IterateAll() const override { return all; }
    };

    NodeTree tree;
    Templates templates{[](const std::string& path) -> std::expected<std::string, std::string> {
        return path == HandHeldJitterSetup::path ? "{ rotationFrequency: 99 }"
                                                 : "{ strictness: 2 }";
    }};
    Visualizers visualizers;
    CameraFactoryRegistry factories;
    LocationCamera camera{factories};
    // Built last, from the three members above it, and so destroyed before them.
    CamerasSystem system{camera, factories, visualizers};
};
