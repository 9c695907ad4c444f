// Scales its children along with its own size, as if they were parts of a picture.
#pragma once
#include "engine/node/component.h"
#include "foundation/values/vector.h"

class UIScaleChildren final : public Component {
public:
    void Members(MemberList& m) override;
    void OnEndOfFrame() override;

private:
    Vector2 lastSize_;  // the size that fits the children's current scale
};
