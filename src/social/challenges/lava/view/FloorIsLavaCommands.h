// Console commands that play the jam challenge and print its state.
#pragma once
#include "FloorIsLavaAssetModel.h"

class Commands;
class FloorIsLavaFlows;
struct IBattleRoyaleActivator;
struct IBattleRoyaleFeatureDataRetriever;
struct IBattleRoyaleProgression;
struct IBattleRoyaleRewards;
struct IBattleRoyaleSprintAggregate;
struct IBattleRoyaleTime;
struct IFeatureSideButtonFactory;
struct IFloorIsLavaDropRateCalculator;
struct IFloorIsLavaViewAnimationState;
struct IFlowStack;

struct FloorIsLavaCheats {
    IFlowStack& flowStack;
    const FloorIsLavaFlows& mainFlow;
    const IBattleRoyaleActivator& activator;
    IBattleRoyaleSprintAggregate& sprints;
    const IFeatureSideButtonFactory& button;
    const IFloorIsLavaAssets& assets;
    IFloorIsLavaViewAnimationState& animationState;
    IFloorIsLavaDropRateCalculator& dropRates;
    const IBattleRoyaleFeatureDataRetriever& featureData;
    const IBattleRoyaleProgression& progression;
    const IBattleRoyaleRewards& rewards;
    const IBattleRoyaleTime& time;
};

class FloorIsLavaCommandHandler {
public:
    FloorIsLavaCommandHandler(Commands& commands, const FloorIsLavaCheats& cheats);

private:
    bool IsActive() const;  // if not, the command fails
    void StartSprint() const;
    void UpdateSprint() const;
    void Print() const;

    Commands& commands_;
    const FloorIsLavaCheats& services_;
};
