// Settings of the boosters.
#pragma once
#include "CellsFinder.h"
#include "board/definitions/GameBoardSettings.h"

// Times in seconds, speeds in cells a second.
struct BoosterSettings final : SettingsBlock {
    // The hammer: until it hits, until the stars fly off, and how long it then stays. The values in
    // EngineSettings.json must match the clip ClearSingle in content/Figures/hammer.json.
    float hitSingleDelay = 0.7f, hitSingleParticlesDelay = 0, hitSingleAnimationDuration = 0;

    int hitColumnHitSpeed = 8;
    float hitColumnMoveToStartTime = 0.35f;  // from outside the screen
    float hitColumnWarmUpTime = 0.1f;        // then, until it hits the first cell
    float hitColumnDelayAfterAnimation = 0, hitColumnBlockGravityTime = 1;

    int hitRowHitSpeed = 8;
    float hitRowMoveToStartTime = 0.35f, hitRowWarmUpTime = 0.15f;
    float hitRowDelayAfterAnimation = 0, hitRowBlockGravityTime = 0.3f;

    float shuffleBoosterDelay = 0.3f, shuffleVisualBoosterDelay = 0.65f;

    CellsFinderFilters cellsFinderFilters;  // where power pieces may be placed

    void Members(MemberList& m) override {
        m("hitSingleDelay", hitSingleDelay);
        m("hitSingleParticlesDelay", hitSingleParticlesDelay);
        m("hitSingleAnimationDuration", hitSingleAnimationDuration);
        m("hitColumnHitSpeed", hitColumnHitSpeed, AtLeast(1));
        m("hitColumnMoveToStartTime", hitColumnMoveToStartTime);
        m("hitColumnWarmUpTime", hitColumnWarmUpTime);
        m("hitColumnDelayAfterAnimation", hitColumnDelayAfterAnimation);
        m("hitColumnBlockGravityTime", hitColumnBlockGravityTime);
        m("hitRowHitSpeed", hitRowHitSpeed, AtLeast(1));
        m("hitRowMoveToStartTime", hitRowMoveToStartTime);
        m("hitRowWarmUpTime", hitRowWarmUpTime);
        m("hitRowDelayAfterAnimation", hitRowDelayAfterAnimation);
        m("hitRowBlockGravityTime", hitRowBlockGravityTime);
        m("shuffleBoosterDelay", shuffleBoosterDelay);
        m("shuffleVisualBoosterDelay", shuffleVisualBoosterDelay);
        m("cellsFinderFilters", cellsFinderFilters.filters);
    }
};
