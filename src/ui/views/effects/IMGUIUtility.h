// Lets developers' panels draw once a frame without a component of their own.
#pragma once
#include "engine/node/component.h"
#include "foundation/events/event.h"

class IMGUIUtility : public Component {
public:
    // If the last one was destroyed, this makes a new one without handlers.
    static IMGUIUtility& Instance();

    void OnEndOfFrame() override { OnGUIHandler.Raise(); }

    Event<> OnGUIHandler;
};
