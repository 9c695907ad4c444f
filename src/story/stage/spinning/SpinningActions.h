// Records of scenes about turning people.
#pragma once
#include "story/actions/ActionLogic.h"

class SpinnerPivotControllerRegistry;
struct ICharacterPlacementController;
struct ICharacterSpinnerController;
struct ISpinnerPivot;

// The player may turn somebody until the scene ends.
struct EnableCharacterSpinningActionData : ActionData {
    std::string CharacterId;  // tells readers who; it's whoever was placed first
    void Members(MemberList& m) override;
};

class EnableCharacterSpinningLogic final : public ActionLogic<EnableCharacterSpinningActionData> {
public:
    EnableCharacterSpinningLogic(const ICharacterPlacementController& characterPlacementController,
                                 ICharacterSpinnerController& characterSpinnerController)
        : characterPlacementController_(characterPlacementController),
          characterSpinnerController_(characterSpinnerController) {}
    Routine Run(const EnableCharacterSpinningActionData& data, ActionRun& run) override;
    void Cleanup(const EnableCharacterSpinningActionData& data, ActionRun& run) override;

private:
    struct Created {
        ISpinnerPivot* pivot = nullptr;
    };
    const ICharacterPlacementController& characterPlacementController_;
    ICharacterSpinnerController& characterSpinnerController_;
};

// Everybody who can be turned now looks there, and comes back to it.
struct SetSpinnerPivotRotationActionData : ActionData {
    float Rotation = 0;  // degrees
    void Members(MemberList& m) override;
};

class SetSpinnerPivotRotationLogic final : public ActionLogic<SetSpinnerPivotRotationActionData> {
public:
    explicit SetSpinnerPivotRotationLogic(SpinnerPivotControllerRegistry& registry)
        : registry_(registry) {}
    Routine Run(const SetSpinnerPivotRotationActionData& data, ActionRun& run) override;
    void Cleanup(const SetSpinnerPivotRotationActionData& data, ActionRun& run) override;

private:
    SpinnerPivotControllerRegistry& registry_;
};
