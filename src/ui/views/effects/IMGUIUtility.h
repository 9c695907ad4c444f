// Lets developer panels draw without a component of their own, once a frame.
#pragma once
#include "engine/node/component.h"
#include "foundation/events/event.h"

class IMGUIUtility : public Component {
public:
    static IMGUIUtility& Instance();  // a new one, without handlers, where the last was destroyed

    void OnEndOfFrame() override { OnGUIHandler.Raise(); }

    Event<> OnGUIHandler;
};
