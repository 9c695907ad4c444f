// A scene action that starts the next level. The scene continues when the player is back.
#pragma once
#include "story/actions/ActionLogic.h"

struct IFlowStack;
struct ILevelFlowStarter;
struct ILevelTransitionsController;
struct IMainProgressionModel;
struct ITransitionController;

struct PlayLevelActionData : ActionData {
    int MaxProgression = -1;  // players with more progress don't play; below 0: everyone does
    void Members(MemberList& m) override;
};

// Starts the level even if the scene is being skipped.
class PlayLevelActionLogic final : public ActionLogic<PlayLevelActionData> {
public:
    PlayLevelActionLogic(ILevelFlowStarter& levelFlowStarter, IFlowStack& flowStack,
                         ITransitionController& transitionController,
                         ILevelTransitionsController& levelTransitionsController,
                         IMainProgressionModel& mainProgressionModel)
        : levelFlowStarter_(levelFlowStarter),
          flowStack_(flowStack),
          transitionController_(transitionController),
          levelTransitionsController_(levelTransitionsController),
          mainProgressionModel_(mainProgressionModel) {}
    Routine Run(const PlayLevelActionData& data, ActionRun& run) override;
    bool IsWaiting(const PlayLevelActionData&, ActionRun&) override { return true; }

private:
    ILevelFlowStarter& levelFlowStarter_;
    IFlowStack& flowStack_;
    ITransitionController& transitionController_;
    ILevelTransitionsController& levelTransitionsController_;
    IMainProgressionModel& mainProgressionModel_;
};
