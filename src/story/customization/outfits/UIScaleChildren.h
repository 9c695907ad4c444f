// Its children grow and shrink with it, as pictures do.
#pragma once
#include "engine/node/component.h"
#include "foundation/values/vector.h"

class UIScaleChildren final : public Component {
public:
    void Members(MemberList& m) override;
    void OnEndOfFrame() override;

private:
    Vector2 lastSize_;  // for which the children have their present scale
};
