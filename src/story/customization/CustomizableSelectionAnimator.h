// Stands in a place beside something that the player can choose.
#pragma once
#include "core/ICustomizableVisualizer.h"
#include "engine/node/component.h"

class CustomizableSelectionAnimator : public Component {
public:
    void Members(MemberList& m) override { m("prop", prop); }

    Ref<ICustomizableVisualizer> prop;
};
