// Records by which people come and go.
#pragma once
#include "CharacterActionData.h"
#include "story/actions/ActionLogic.h"

class Node;
struct ICharacterOffsetPositionController;
struct ICharacterPlacementController;
struct IMoveableController;

struct PlaceCharacterActionData : CharacterActionDataOf<ActionData, ICharacterAnimationAction>,
                                  ISerializablePositionalAction,
                                  ISerializableRotationalAction {
    bool Persist = false;  // kept for documents that have it: she always goes with the scene
    bool ResetAnimations = true;
    std::string IdleAnimation, IdleAnimationFace;  // empty: as she stood before

    std::vector<std::string> AnimationIds() const override {
        return {IdleAnimation, IdleAnimationFace};
    }
    void Members(MemberList& m) override;
};

struct RemovePlacedCharacterActionData : CharacterActionDataOf<ActionData> {};

struct DisableCharacterOffsetPositionActionData : CharacterActionDataOf<ActionData> {
    bool DisableOffset = false;
    void Members(MemberList& m) override;
};

// ---------------------------------------------------------------- what they do
// Who still walks ends that first.
class PlaceCharacterLogic final : public ActionLogic<PlaceCharacterActionData> {
public:
    PlaceCharacterLogic(ICharacterPlacementController& placementController,
                        IMoveableController& moveableController)
        : placementController_(placementController), moveableController_(moveableController) {}
    Routine Run(const PlaceCharacterActionData& data, ActionRun& run) override;
    void Cleanup(const PlaceCharacterActionData& data, ActionRun& run) override;

private:
    ICharacterPlacementController& placementController_;
    IMoveableController& moveableController_;
};

class RemovePlacedCharacterLogic final : public ActionLogic<RemovePlacedCharacterActionData> {
public:
    RemovePlacedCharacterLogic(ICharacterPlacementController& placementController,
                               IMoveableController& moveableController)
        : placementController_(placementController), moveableController_(moveableController) {}
    Routine Run(const RemovePlacedCharacterActionData& data, ActionRun& run) override;

private:
    ICharacterPlacementController& placementController_;
    IMoveableController& moveableController_;
};

class DisableCharacterOffsetPositionLogic final
    : public ActionLogic<DisableCharacterOffsetPositionActionData> {
public:
    explicit DisableCharacterOffsetPositionLogic(ICharacterOffsetPositionController& controller)
        : controller_(controller) {}
    Routine Run(const DisableCharacterOffsetPositionActionData& data, ActionRun& run) override;

private:
    ICharacterOffsetPositionController& controller_;
};
