// Translates the text beside it when it is created. Templates hold English. Where names and what
// the player has typed come in, it is switched off.
#pragma once
#include "engine/node/component.h"

struct LocalizedText : Component {
    void OnCreated() override;
};
