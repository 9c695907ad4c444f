#include "SpinningActions.h"

#include "ICharacterSpinnerController.h"
#include "SpinnerPivotControllerRegistry.h"
#include "story/characters/loading/ICharacterPlacementController.h"

void EnableCharacterSpinningActionData::Members(MemberList& m) {
    ActionData::Members(m);
    m("id", CharacterId);
}

Routine EnableCharacterSpinningLogic::Run(const EnableCharacterSpinningActionData&,
                                          ActionRun& run) {
    const auto placed = characterPlacementController_.IterateCharacters();
    if (placed.empty()) co_return;
    run.State<Created>().pivot = characterSpinnerController_.TryCreateSpinnerPivot(*placed.front());
}

void EnableCharacterSpinningLogic::Cleanup(const EnableCharacterSpinningActionData&,
                                           ActionRun& run) {
    characterSpinnerController_.RemoveSpinnerPivot(
        std::exchange(run.State<Created>().pivot, nullptr));
}

void SetSpinnerPivotRotationActionData::Members(MemberList& m) {
    ActionData::Members(m);
    m("rotation", Rotation);
}

Routine SetSpinnerPivotRotationLogic::Run(const SetSpinnerPivotRotationActionData& data,
                                          ActionRun&) {
    for (SpinnerPivotController* const one : registry_.Controllers())
        one->SetRotation(data.Rotation);
    co_return;
}

void SetSpinnerPivotRotationLogic::Cleanup(const SetSpinnerPivotRotationActionData&, ActionRun&) {
    for (SpinnerPivotController* const one : registry_.Controllers()) one->Reset();
}
