// Saves the game's data on this device at the end of frames, and tells the player if it can't be
// read or written.
#pragma once
#include "foundation/events/event.h"

class Host;
struct IConstantsProvider;

class StoredState {
public:
    StoredState(Host& host, const IConstantsProvider& constants);
    ~StoredState();

private:
    Connection frameEnded_, focusChanged_, pauseChanged_, saveFailed_;
};
