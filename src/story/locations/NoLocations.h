// Stands in until there are places.
#pragma once
#include "ILocationSwitcher.h"

// Answers like a story that is in no place: both places and their scenes are null, and no switch
// is running. The routines end at their first step without reporting progress, so code that waits
// for them simply goes on.
struct NoLocations : ILocationSwitcher {
    const Location* CurrentLocation() const override { return nullptr; }
    const Location* SecondaryLocation() const override { return nullptr; }
    bool IsSwitching() const override { return false; }
    Node* CurrentVellumScene() const override { return nullptr; }
    Node* SecondaryLocationVellumScene() const override { return nullptr; }
    Routine SwitchLocation(const Location*, DoTransitions, std::function<void(float)>) override {
        co_return;
    }
    Routine SetSecondaryLocation(const Location*) override { co_return; }
    void DisableSecondaryLocation() override {}
};
