// A few words that fly away and fade.
#pragma once
#include "foundation/values/colour.h"
#include "foundation/values/curve.h"
#include "foundation/values/vector.h"
#include "ui/views/widgets/AnimatedWidget.h"

class Text;

class FloatAwayText : public AnimatedWidget {
public:
    void Members(MemberList& m) override;
    void OnCreated() override;

    void ShowMessage(
        std::string content);  // in English; it takes the place of one that still flies

private:
    Routine Fly(std::string content) const;

    Ref<Text> text_;
    Curve opacityCurve_, movementCurve_;
    Vector2 movement_;
    Colour startColor_;
    Vector3 startPos_;
};
