// Lets scenes behind a board follow the level: whether it's being played, how it has ended, and
// named places between which things move.
#pragma once
#include "foundation/events/event.h"
#include "foundation/values/vector.h"

#include <optional>
#include <string>

enum class BoardState;
struct ILevelAttempt;

struct ILevelCutscenesController {
    virtual ~ILevelCutscenesController() = default;
    Event<const std::string&> CutscenePausedAtPoint;
    Event<> ContinueCutscene;

    virtual bool IsReady() const = 0;  // an attempt is running
    // How the last attempt ended. BoardState::Running if the player gave up. Reset to Running when
    // the next session starts.
    virtual BoardState State() const = 0;
    virtual const std::optional<std::string>& CutscenePausedAt() const = 0;
    virtual ILevelAttempt* GetOngoingLevelAttempt() const = 0;  // or null
    // If there's no such point, returns false and sets the position to 0.
    virtual bool TryFindFocalPoint(const std::string& id, Vector3& worldPosition) const = 0;
    // Called by a scene that waits at a named point. It goes on after TriggerContinueCutscene.
    virtual void PauseCutsceneAt(const std::string& point) = 0;
    virtual void TriggerContinueCutscene() = 0;
};

struct ILevelCutsceneFocalPointRegistry {
    virtual ~ILevelCutsceneFocalPointRegistry() = default;
    virtual void RegisterFocalPoint(const std::string& id, Vector3 worldPosition) = 0;
};

// For components that need this controller. See ComponentInjector.
struct IInjectLevelCutscenesController {
    virtual ~IInjectLevelCutscenesController() = default;
    virtual void Inject(ILevelCutscenesController& levelCutscenesController) = 0;
};
