/*
 * Reduces the sprint events to one signal: false when a sprint starts, true when it ends, whether
 * lost or won.
 */
#pragma once
#include "IFloorIsLavaEvents.h"
#include "social/challenges/elimination/BattleRoyaleData.h"
#include "social/challenges/elimination/IBattleRoyale.h"

class FloorIsLavaEvents : public IFloorIsLavaEvents {
public:
    FloorIsLavaEvents(IBattleRoyaleEvents& events, const IBattleRoyaleProgression& progression)
        : started_(events.SprintStarted.Connect([this] { FloorIsLavaFinished.Raise(false); })),
          failed_(events.SprintFailed.Connect([this] { FloorIsLavaFinished.Raise(true); })),
          updated_(events.SprintUpdated.Connect([this, &progression] {
              /* A win in the middle of a sprint raises nothing; only the one that completes it
                 counts as the end. */
              if (progression.ProgressionState() == BattleRoyaleProgressionState::Completed)
                  FloorIsLavaFinished.Raise(true);
          })) {}

private:
    const Connection started_, failed_, updated_;
};
