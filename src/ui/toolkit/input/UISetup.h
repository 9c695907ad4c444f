// The animations of all toolkit buttons, from "UISetup" in content/.
#pragma once
#include "engine/node/templates.h"
#include "foundation/values/curve.h"

struct UISetup {
    static constexpr const char* path = "UISetup";

    Curve buttonWobblyScaleIn = Curve::Linear(0, 0, 1, 1);  // when a button appears
    Curve buttonWobblyPress = Curve::Linear(0, 0, 1, 1);    // when it's clicked

    void Members(MemberList& m) {
        m("buttonWobblyScaleIn", buttonWobblyScaleIn);
        m("buttonWobblyPress", buttonWobblyPress);
    }

    static const UISetup& Instance() {
        static const UISetup plain;
        const auto* const written = Templates::Current().FindData<UISetup>(path);
        return written ? *written : plain;
    }
};
