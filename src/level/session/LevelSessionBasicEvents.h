/*
 * Listens for a session's FinalResult and answers it with OnLevelWon, OnLevelLost or, if
 * undecided, nothing.
 */
#pragma once
#include "ILevelSessionBasicEvents.h"

struct ILevelSessionData;
struct ILevelSessionEvents;

class LevelSessionBasicEvents : public ILevelSessionBasicEvents {
public:
    explicit LevelSessionBasicEvents(ILevelSessionEvents& events);

private:
    void RaiseResult(const ILevelSessionData& session) const;

    const Connection finalResult_;
};
