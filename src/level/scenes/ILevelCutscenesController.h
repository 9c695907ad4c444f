// Scenes that play behind a board follow the level by this: whether it is played, how it ended, and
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

    virtual bool IsReady() const = 0;  // an attempt is under way
    // How the last attempt has ended; Running from the start of the next session on.
    virtual BoardState State() const = 0;
    virtual const std::optional<std::string>& CutscenePausedAt() const = 0;
    virtual ILevelAttempt* GetOngoingLevelAttempt() const = 0;  // or null
    // Without such a point the place is 0 0 0.
    virtual bool TryFindFocalPoint(const std::string& id, Vector3& worldPosition) const = 0;
    // A scene waits at a point that it names, until whoever shows it lets it go on.
    virtual void PauseCutsceneAt(const std::string& point) = 0;
    virtual void TriggerContinueCutscene() = 0;
};

struct ILevelCutsceneFocalPointRegistry {
    virtual ~ILevelCutsceneFocalPointRegistry() = default;
    virtual void RegisterFocalPoint(const std::string& id, Vector3 worldPosition) = 0;
};

// For components that want it: see ComponentInjector.
struct IInjectLevelCutscenesController {
    virtual ~IInjectLevelCutscenesController() = default;
    virtual void Inject(ILevelCutscenesController& levelCutscenesController) = 0;
};
