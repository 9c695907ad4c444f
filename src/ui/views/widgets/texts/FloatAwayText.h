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

    // In English. One that still flies goes, also that of a neighbour: it would lie behind this
    // one.
    void ShowMessage(std::string content);

private:
    Routine Fly(std::string content) const;

    Ref<Text> text_;
    Curve opacityCurve_, movementCurve_;
    Vector2 movement_;
    Colour startColor_;
    Vector3 startPos_;
};
