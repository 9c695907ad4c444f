// Translates the text on its node when it's created. Templates contain the English texts. Switch it
// off for names and for texts that players have typed.
#pragma once
#include "engine/node/component.h"

struct LocalizedText : Component {
    void OnCreated() override;
};
