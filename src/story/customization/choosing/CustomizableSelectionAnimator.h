// Stands in a place beside something that the player can choose.
#pragma once
#include "engine/node/component.h"
#include "story/customization/core/ICustomizableVisualizer.h"

class CustomizableSelectionAnimator : public Component {
public:
    void Members(MemberList& m) override { m("prop", prop); }

    Ref<ICustomizableVisualizer> prop;
};
