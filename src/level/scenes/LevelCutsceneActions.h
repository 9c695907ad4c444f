// Simple records of scenes that follow a level.
#pragma once
#include "engine/node/object.h"
#include "story/actions/ActionLogic.h"

struct ICharacterPlacementController;
struct ILevelCutsceneFocalPointRegistry;
struct ILevelCutscenesController;
struct IMoveableController;

// The scene waits here until whoever shows it lets it go on.
struct LevelCutscenePauseData : ActionData {
    std::string PausedAtId;
    bool IgnoreWaitForLevelAttempt = false;  // also while no level is played
    void Members(MemberList& m) override;
};

// A place between which things move later.
struct LevelCutsceneFocalPointData : ActionData, ISerializablePositionalAction {
    std::string Id;
    void Members(MemberList& m) override;
};

// Hides a part of a thing until the scene is over, or shows it again before that.
struct LevelCutsceneDisableObjectData : ActionData {
    std::string CharcterID, ObjectName;  // the thing's id; a path below its node
    bool IsShown = false;
    void Members(MemberList& m) override;
};

// Somebody wears what she came with, whatever the player has chosen.
struct LevelCharacterLoadoutLogicData : ActionData {
    std::string CharacterId;
    std::string LoadoutId;  // nobody reads it
    void Members(MemberList& m) override;
};

// Names a level, for those who look into the document.
struct LevelCutsceneBeginLevelData : ActionData, IActionHasNoLogic {
    std::string ResourcesLevelPath;
    void Members(MemberList& m) override;
};

// ---------------------------------------------------------------- what they do
class LevelCutscenePauseLogic final : public ActionLogic<LevelCutscenePauseData> {
public:
    explicit LevelCutscenePauseLogic(ILevelCutscenesController& controller)
        : controller_(controller) {}
    Routine Run(const LevelCutscenePauseData& data, ActionRun& run) override;

private:
    ILevelCutscenesController& controller_;
};

class LevelCutsceneFocalPointLogic final : public ActionLogic<LevelCutsceneFocalPointData> {
public:
    explicit LevelCutsceneFocalPointLogic(ILevelCutsceneFocalPointRegistry& focalPoints)
        : focalPoints_(focalPoints) {}
    Routine Run(const LevelCutsceneFocalPointData& data, ActionRun& run) override;

private:
    ILevelCutsceneFocalPointRegistry& focalPoints_;
};

class LevelCutsceneDisableObjectLogic final : public ActionLogic<LevelCutsceneDisableObjectData> {
public:
    explicit LevelCutsceneDisableObjectLogic(IMoveableController& moveables)
        : moveables_(moveables) {}
    Routine Run(const LevelCutsceneDisableObjectData& data, ActionRun& run) override;
    void Cleanup(const LevelCutsceneDisableObjectData& data, ActionRun&) override {
        SetState(data, true);
    }

private:
    void SetState(const LevelCutsceneDisableObjectData& data, bool enable) const;
    IMoveableController& moveables_;
};

class LevelCharacterLoadoutLogic final : public ActionLogic<LevelCharacterLoadoutLogicData> {
public:
    explicit LevelCharacterLoadoutLogic(const ICharacterPlacementController& placement)
        : placement_(placement) {}
    Routine Run(const LevelCharacterLoadoutLogicData& data, ActionRun& run) override;

private:
    const ICharacterPlacementController& placement_;
};
