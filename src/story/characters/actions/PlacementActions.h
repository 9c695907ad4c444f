// Records that place and remove people.
#pragma once
#include "CharacterActionData.h"
#include "story/actions/ActionLogic.h"

class Node;
struct ICharacterOffsetPositionController;
struct ICharacterPlacementController;
struct IMoveableController;

// Passes ICharacterAnimationAction as the marker in place of the default ICharacterAction, because
// this record also names animations. Position and rotation come from the other two bases.
struct PlaceCharacterActionData : CharacterActionDataOf<ActionData, ICharacterAnimationAction>,
                                  ISerializablePositionalAction,
                                  ISerializableRotationalAction {
    bool Persist = false;  // only for old documents; the person is always removed after the scene
    bool ResetAnimations = true;
    std::string IdleAnimation, IdleAnimationFace;  // empty: sets none

    // The list has two entries even if no animation is set, so callers must expect empty strings
    // in it.
    std::vector<std::string> AnimationIds() const override {
        return {IdleAnimation, IdleAnimationFace};
    }
    void Members(MemberList& m) override;
};

// Needs nothing but the person's id from the base.
struct RemovePlacedCharacterActionData : CharacterActionDataOf<ActionData> {};

struct DisableCharacterOffsetPositionActionData : CharacterActionDataOf<ActionData> {
    // The default of false makes the record switch the offset on, not leave it as it was.
    bool DisableOffset = false;
    void Members(MemberList& m) override;
};

// ---------------------------------------------------------------- logics
// Stops the person's walk first.
class PlaceCharacterLogic final : public ActionLogic<PlaceCharacterActionData> {
public:
    PlaceCharacterLogic(ICharacterPlacementController& placementController,
                        IMoveableController& moveableController)
        : placementController_(placementController), moveableController_(moveableController) {}
    Routine Run(const PlaceCharacterActionData& data, ActionRun& run) override;
    // Removes the person by id, so a placement lasts no longer than until this call.
    void Cleanup(const PlaceCharacterActionData& data, ActionRun& run) override;

private:
    ICharacterPlacementController& placementController_;
    IMoveableController& moveableController_;
};

// Declares no Cleanup: this class doesn't bring the person back.
class RemovePlacedCharacterLogic final : public ActionLogic<RemovePlacedCharacterActionData> {
public:
    RemovePlacedCharacterLogic(ICharacterPlacementController& placementController,
                               IMoveableController& moveableController)
        : placementController_(placementController), moveableController_(moveableController) {}
    Routine Run(const RemovePlacedCharacterActionData& data, ActionRun& run) override;

private:
    // Both controllers are needed, because a move is stopped through one and the person is removed
    // through the other. They must outlive the logic.
    ICharacterPlacementController& placementController_;
    IMoveableController& moveableController_;
};

// Declares no Cleanup, so this class doesn't switch the offset back. Another record with the
// opposite flag does that.
class DisableCharacterOffsetPositionLogic final
    : public ActionLogic<DisableCharacterOffsetPositionActionData> {
public:
    explicit DisableCharacterOffsetPositionLogic(ICharacterOffsetPositionController& controller)
        : controller_(controller) {}
    Routine Run(const DisableCharacterOffsetPositionActionData& data, ActionRun& run) override;

private:
    ICharacterOffsetPositionController& controller_;
};
