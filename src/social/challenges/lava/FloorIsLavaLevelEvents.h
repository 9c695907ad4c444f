// Updates the sprint after each main level. A win brings the player further. A loss ends the
// sprint, and so does a win without a connection.
#pragma once
#include "foundation/events/event.h"

class FloorIsLavaEliminationAlgorithm;
struct IBattleRoyaleProgression;
struct IBattleRoyaleSprintAggregate;
struct IFloorIsLavaReadyQuery;
struct IFloorIsLavaViewAnimationState;
struct IInternetConnectionStatus;
struct ILevelSessionData;
struct ILevelSessionEvents;

class FloorIsLavaLevelEvents {
public:
    FloorIsLavaLevelEvents(ILevelSessionEvents& levelSessionEvents,
                           IBattleRoyaleSprintAggregate& sprints,
                           const IBattleRoyaleProgression& progression,
                           const IFloorIsLavaReadyQuery& readyQuery,
                           IFloorIsLavaViewAnimationState& animationState,
                           const FloorIsLavaEliminationAlgorithm& elimination,
                           const IInternetConnectionStatus& connectionStatus);

private:
    void OnFinalResult(const ILevelSessionData& session);

    IBattleRoyaleSprintAggregate& sprints_;
    const IBattleRoyaleProgression& progression_;
    const IFloorIsLavaReadyQuery& readyQuery_;
    IFloorIsLavaViewAnimationState& animationState_;
    const FloorIsLavaEliminationAlgorithm& elimination_;
    const IInternetConnectionStatus& connectionStatus_;
    const Connection finalResult_;
};
