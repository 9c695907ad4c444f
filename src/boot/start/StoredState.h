// Lets the host's frames write what the game keeps on this device, and tells the player when that
// can't be read or written.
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
