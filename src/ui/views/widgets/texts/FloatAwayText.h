// A short message that floats away and fades.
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

    // `content` is in English. Removes the last message, even that of another FloatAwayText,
    // because the two would overlap.
    void ShowMessage(std::string content);

private:
    Routine Fly(std::string content) const;

    Ref<Text> text_;
    Curve opacityCurve_, movementCurve_;
    Vector2 movement_;
    Colour startColor_;
    Vector3 startPos_;
};
