// For tests: a story that happens in one place.
#pragma once
#include "story/locations/ILocationSwitcher.h"

struct OnePlace final : ILocationSwitcher {
    Node* place = nullptr;
    const Location* CurrentLocation() const override { return nullptr; }
    const Location* SecondaryLocation() const override { return nullptr; }
    bool IsSwitching() const override { return false; }
    Node* CurrentVellumScene() const override { return place; }
    Node* SecondaryLocationVellumScene() const override { return nullptr; }
    Routine SwitchLocation(const Location*, DoTransitions, std::function<void(float)>) override {
        co_return;
    }
    Routine SetSecondaryLocation(const Location*) override { co_return; }
    void DisableSecondaryLocation() override {}
};
