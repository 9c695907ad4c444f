// Records for turning people.
#pragma once
#include "story/actions/ActionLogic.h"

class SpinnerPivotControllerRegistry;
struct ICharacterPlacementController;
struct ICharacterSpinnerController;
struct ISpinnerPivot;

// Lets the player turn a person until the scene ends.
struct EnableCharacterSpinningActionData : ActionData {
    std::string CharacterId;  // only for readers: it's always the person who was placed first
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

// Turns everything that the player can spin. If the player spins it, it returns to this direction,
// until the scene ends.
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
