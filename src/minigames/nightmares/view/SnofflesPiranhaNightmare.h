// Snoffle drifts in a washtub, with cheeky fish all around.
#pragma once
#include "NightmareBackgroundContent.h"
#include "NightmareGameViewContent.h"
#include "foundation/fibers/fiber.h"

#include <deque>

class Figure;

class SnofflesPiranhaNightmareBackgroundContent final : public NightmareBackgroundContent {
public:
    void Members(MemberList& m) override;
    void OnDestroyed() override;
    Routine AnimateOut() override;
    void OnRescue() override { areFed_ = true; }

private:
    void OnSceneBegins() override;
    Routine RunPiranhaAnimation(Ref<Figure> piranha) const;

    std::vector<Ref<Figure>> piranhas_;
    std::vector<std::string> piranhasAnimations_;  // each fish plays random ones, one after another
    float minWaitTimeBetweenAnimations_ = 0, maxWaitTimeBetweenAnimations_ = 0;  // seconds
    std::deque<Fiber> skeldaFibers_;
    bool areFed_ = false;  // they don't snap any more
};

class SnofflesPiranhasNightmareGameViewContent final : public NightmareGameViewContent {};
